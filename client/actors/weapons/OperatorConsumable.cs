namespace Vorrelund;

/// <summary>Shows the unit bandaging itself. The server says when that is done, and what it has healed.</summary>
public class OperatorConsumable : Operator
{
    private readonly ItemConsumable? mConsumable;

    public OperatorConsumable(Unit unit, float transition) : base(unit, transition)
    {
        mConsumable = unit.GetWeapon() as ItemConsumable;
        SetOperationInheritEnabled(true);
    }

    public ItemConsumable? GetConsumable() => mConsumable;

    /// <summary>How many seconds it takes.</summary>
    public float GetCastTime()
    {
        if (mConsumable == null) return 0;
        float saved = mConsumable.GetSubType() == (int)ConsumableType.CT_BANDAGE ? GetUnit().GetStats().mMedic : 0;
        float hurry = GetUnit().GetTalent(TalentKind.TK_CONSUMABLES) + GetUnit().GetBadgeAbility(BadgeAbilityKind.BAK_CONSUMABLES);
        return mConsumable.GetData().mCastTime * (1 - saved) / (1 + hurry);
    }

    protected override void HandleOperateBegin()
    {
        GetUnit().GetVisual().HandleCast();
        if (GetUnit().IsLocal()) GUISystem.Instance.OpenEntity<GUIEntityCastingBar>().Start(this);
    }

    protected override void HandleOperateEnd(bool interrupted) => StopCasting();
    protected override void HandleLeft() => StopCasting();

    private void StopCasting()
    {
        GetUnit().GetVisual().HandleCastStop();
        if (GetUnit().IsLocal()) GUISystem.Instance.RemoveEntity<GUIEntityCastingBar>();
    }
}
