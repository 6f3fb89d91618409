namespace Vorrelund.Server;

/// <summary>A blade, or bare hands: a swing at once, and then one after each cooldown.</summary>
internal sealed class ServerOperatorMelee(ServerUnit owner, ItemMelee? blade) : ServerOperator(owner, GetData(blade).mEquipTime)
{
    private readonly MeleeData mData = GetData(blade);
    private float mCooldown;

    private static MeleeData GetData(ItemMelee? blade) => blade?.GetData() ?? MeleeDataManager.Instance.GetData(Defines.MELEE_PUNCH_KIND)!;

    /// <summary>The reach, from the attacker's centre to the victim's outline.</summary>
    public float Range => mData.mRange * (1 + (blade == null ? 0 : Owner.Perks.GetTalent(TalentKind.TK_MELEE, 1)));

    protected override void Work(float seconds)
    {
        mCooldown -= seconds;
        if (!IsWorking || mCooldown > 0) return;
        mCooldown = mData.mCooldown;
        WorkedAt ??= Battle.Time;

        float damage = (blade?.GetStats().mDamage ?? mData.mDamage)
            * Owner.Perks.GetDamageFactor(blade == null ? TalentKind.TK_NONE : TalentKind.TK_MELEE);
        var marksman = Owner.GetMarksman();
        foreach (var victim in Battle.WalkingEntities.Where(entity => entity.IsExposed && entity.IsEnemyOf(Owner) && IsInArc(entity, marksman))
            .ToArray())
            victim.TakeDamage(new Damage(DamageCause.Melee, Owner, damage) { Weapon = blade });
    }

    private bool IsInArc(ServerWalkingEntity victim, Marksman marksman)
        => marksman.MayHit(victim) && Enumerable.Range(0, marksman.LagTicks + 1).Any(ago =>
    {
        var position = victim.GetPosition(ago);
        float angle = Owner.GetBearing(position);
        return position.To(Owner.Ground) <= Range + victim.Radius && angle >= mData.mStartAngle && angle <= mData.mEndAngle
            && Battle.Field.IsFree(Owner.Ground, victim.Ground);
    });
}
