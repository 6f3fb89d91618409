namespace Vorrelund.Server;

/// <summary>A bandage or a medkit. It takes its time; then he draws his last weapon again.</summary>
internal sealed class ServerOperatorConsumable(ServerUnit owner, ItemConsumable consumable) : ServerOperator(owner, consumable.GetData().mEquipTime)
{
    public bool IsCasting => IsWorking;

    protected override void Work(float seconds)
    {
        if (!IsWorking) return;
        WorkedAt ??= Battle.Time;
        if (Battle.Time - WorkedAt < Owner.Perks.GetCastTime(consumable.GetData())) return;

        Owner.Operators.Stop(interrupted: false);
        var packet = new ServerPacket(NetMessage.MSG_USE).U32(Owner.UnitId).U32(consumable.GetID()).U32(1);
        if (consumable.GetData().mStat is { mType: (int)ItemStat.IS_HEALTH } stat)
        {
            float healed = Math.Min(stat.mValue, Owner.MaxHealth - Owner.Health);
            packet.F32(Owner.Health).F32(healed);
            Owner.Heal(healed);
            Owner.Score.Healed += healed;
        }
        Battle.Broadcast(packet);
        Owner.Inventory.Consume(consumable);
        Owner.Operators.ArmLast();
    }
}
