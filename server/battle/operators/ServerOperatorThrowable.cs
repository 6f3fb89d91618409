namespace Vorrelund.Server;

/// <summary>A grenade: he pulls the pin when he presses, and throws when he lets go.</summary>
internal sealed class ServerOperatorThrowable(ServerUnit owner, ItemThrowable grenade) : ServerOperator(owner, grenade.GetData().mEquipTime)
{
    /// <summary>The clients aim no farther.</summary>
    public const float FarthestAim = 16;

    private Sequence? mThrow;
    private bool mIsThrown;

    private ThrowableData Data => grenade.GetData();

    /// <summary>A click while he still draws it throws as soon as he can.</summary>
    public override bool MayRelease(float waited) => IsDrawn ? base.MayRelease(waited) : !IsPulled;

    public override void Release(Aim? aim)
    {
        if (aim != null && WorkedAt is { } pulled) mThrow ??= new Sequence(Throw(aim.Value, Battle.Time - pulled));
        base.Release(aim);
    }

    public override void Block()
    {
        base.Block();
        mThrow = null;
        if (mIsThrown) DrawWeapon();
    }

    protected override void Work(float seconds)
    {
        if (IsWorking) WorkedAt ??= Battle.Time;
        mThrow?.Advance(seconds);
    }

    private IEnumerable<float> Throw(Aim aim, float prepared)
    {
        yield return Math.Max(0, Data.mThrowPrepareTime - prepared) + Data.mThrowTossTime - ServerBattle.TickTime;

        // A strong arm only shows in the longest throw: all others land where they are aimed.
        float distance = aim.Distance < FarthestAim - 0.1f ? Math.Max(0, aim.Distance) : FarthestAim * Owner.Perks.ThrowFactor;
        var thrown = new Grenade(Owner, Data, aim with { Distance = distance });
        Battle.Grenades.Add(thrown);
        Battle.Broadcast(thrown.WriteStatus(new ServerPacket(NetMessage.MSG_THROW).U32(Owner.UnitId)));
        Owner.Inventory.Consume(grenade);
        Owner.Operators.Empty();
        mIsThrown = true;

        yield return Data.mThrowCompleteTime - 2 * ServerBattle.TickTime;
        DrawWeapon();
    }

    /// <summary>
    /// Draws his next weapon. The clients would do this by themselves a moment later, each by its own clock: then a weapon that he picks up meanwhile
    /// would be in his hand in one client, and on his back in another.
    /// </summary>
    private void DrawWeapon()
    {
        if (Owner.IsDead) Owner.Operators.ArmFirst();
        else Owner.Operators.Switch(Owner.Inventory.Slots.PickWeapon()?.GetID() ?? Defines.INVALID_ID);
    }
}
