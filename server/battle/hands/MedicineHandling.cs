namespace Vorrelund.Server;

/// A bandage or a medkit. It takes its time; then he draws his last weapon again.
internal sealed class MedicineHandling(Fighter owner, ItemConsumable medicine) : Handling(owner, medicine.GetData().mEquipTime)
{
    public bool IsCasting => IsWorking;

    protected override void Work(float seconds)
    {
        if (!IsWorking) return;
        WorkedAt ??= Battle.Time;
        if (Battle.Time - WorkedAt < Owner.Perks.GetCastTime(medicine.GetData())) return;

        Owner.Hands.Stop(interrupted: false);
        var news = new Frame(NetMessage.MSG_USE).U32(Owner.Unit).U32(medicine.GetID()).U32(1);
        if (medicine.GetData().mStat is { mType: (int)ItemStat.IS_HEALTH } stat)
        {
            float healed = Math.Min(stat.mValue, Owner.MaxHealth - Owner.Health);
            news.F32(Owner.Health).F32(healed);
            Owner.Heal(healed);
            Owner.Score.Healed += healed;
        }
        Battle.Tell(news);
        Owner.Kit.Consume(medicine);
        Owner.Hands.ArmLast();
    }
}
