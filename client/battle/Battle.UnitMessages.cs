namespace Vorrelund;

// Messages about single units: their health, place and actions. If the unit is not known here, the rest of its message is left unread.
public abstract partial class Battle
{
    // ---------- health and auras

    private void HandleUnitRecover(NetReader br)
    {
        if (GetUnit(br.U32()) is not { } unit) return;
        unit.SetHealth(br.Float());
        float health = br.Float();
        unit.Heal(health);
        GUISystem.Instance.GetEntity<GUIEntityNameBoard>()?.HandleUnitRecover(unit, health);
    }

    private void HandleUnitShieldRecover(NetReader br)
    {
        if (GetUnit(br.U32()) is not { } unit) return;
        float shield = br.Float();
        unit.RecoverShield(shield);
        GUISystem.Instance.GetEntity<GUIEntityNameBoard>()?.HandleUnitShieldRecover(unit, shield);
    }

    /// <summary>Kills a unit without an attacker: it has bled to death, or it was still standing when its player left.</summary>
    private void HandleUnitDie(NetReader br)
    {
        if (GetUnit(br.U32()) is not { } unit) return;
        if (unit.IsAlive() && unit.GetCombatant() is Player)
        {
            mLeaver = unit;
            GUIEntityBattleReporter.Show(window => window.HandlePlayerLeave(unit));
        }
        TakeAllHealth(unit);
    }

    /// <summary>Damage from jumping out of a fast vehicle.</summary>
    private void HandleUnitFall(NetReader br)
    {
        if (GetUnit(br.U32()) is not { } unit) return;
        unit.SetHealth(br.Float());
        float damage = br.Float();
        if (TakeDamage(unit, damage))
            GUIEntityBattleReporter.Show(unit, window => window.HandleFallDownUnit(unit), window => window.HandleFallKillUnit(unit));
        GUISystem.Instance.GetEntity<GUIEntityNameBoard>()?.HandleUnitFall(unit, damage);
    }

    private void HandleUnitRespawn(NetReader br)
    {
        if (GetUnit(br.U32()) is not { } unit) return;
        unit.Respawn();
        unit.GetVisual().HandleRespawn();
        unit.ClearItems(CarriedItems);
        ReadStart(unit, br);
        if (unit != GetLocalUnit()) return;
        GUISystem.Instance.RemoveEntity<GUIEntityRespawn>();
        GUISystem.Instance.GetEntity<GUIEntityGamepad>()?.HandlePlayerRespawned();
    }

    private void HandleAddAura(NetReader br)
    {
        var unit = GetUnit(br.U32());
        var aura = new Aura(br);
        if (Enum.IsDefined(aura.GetAuraType())) unit?.InsertAura(aura);
        else Log.Once("A unit has an aura of an unknown type.");
    }

    private void HandleRemoveAura(NetReader br) => GetUnit(br.U32())?.RemoveAura((AuraType)br.U32());

    // ---------- where they are

    /// <summary>Moves a unit back to where the server has it, also the player's own.</summary>
    private void HandleUnitCheatFix(NetReader br) => GetUnit(br.U32())?.ReadStatus(br, true);

    /// <summary>Reads where units are. The ids are those of the players, not of their units.</summary>
    private void HandlePlayersStatus(NetReader br)
    {
        for (int left = br.U16(); left > 0; left--) ReadStatus(GetPlayer(br.U32())?.GetUnit(), br);
    }

    private static void ReadStatus(Unit? unit, NetReader br)
    {
        if (unit == null) br.Skip(Unit.StatusSize);
        else unit.ReadStatus(br, false);
    }

    /// <summary>Reads where a unit acts, if the message tells it.</summary>
    private static void ReadSentStatus(Unit unit, NetReader br)
    {
        if (br.Flag()) unit.ReadStatus(br, false);
    }

    private void HandleMove(NetReader br)
    {
        if (GetUnit(br.U32()) is not { } unit) return;
        float yaw = br.Float();
        ReadSentStatus(unit, br);
        if (unit.GetSyncMode() == Unit.SyncMode.Remote) unit.Move(yaw);
    }

    private void HandleStopMove(NetReader br)
    {
        if (GetUnit(br.U32()) is not { } unit) return;
        ReadSentStatus(unit, br);
        if (unit.GetSyncMode() == Unit.SyncMode.Remote) unit.StopMove();
    }

    // ---------- what they do with the item in their hand

    private void HandleSwitchWeapon(NetReader br)
    {
        if (GetUnit(br.U32()) is not { } unit) return;
        uint id = br.U32();
        unit.SwitchWeapon(false, id);
        if (unit == GetLocalUnit()) Utility.GetLocalController()?.HandleWeaponSwitched(id);
    }

    private void HandleOperate(NetReader br)
    {
        if (GetUnit(br.U32()) is not { } unit) return;
        ReadSentStatus(unit, br);
        unit.Operate();
    }

    private void HandleStopOperate(NetReader br)
    {
        bool interrupted = br.Flag();
        if (GetUnit(br.U32()) is not { } unit) return;
        ReadSentStatus(unit, br);
        unit.StopOperate(interrupted);
    }

    private void HandleSpecialOperate(NetReader br) => GetUnit(br.U32())?.SpecialOperate();
    private void HandleReload(NetReader br) => GetUnit(br.U32())?.Reload();
    private void HandleStopReload(NetReader br) => GetUnit(br.U32())?.StopReload();
    private void HandleReloaded(NetReader br) => GetUnit(br.U32())?.Reloaded(br);
    private void HandleGunAmmo(NetReader br) => (GetItem(br.U32()) as ItemGun)?.SetAmmo(br.U32());
    private void HandleUse(NetReader br)
    {
        if (GetUnit(br.U32()) is not { } unit) return;
        uint item = br.U32();
        uint count = br.U32();
        unit.Use(item, count, br);
    }

    private void HandleThrow(NetReader br)
    {
        if (GetUnit(br.U32()) is not { } thrower || AddThrowable(thrower, br.U32()) is not { } throwable) return;
        throwable.Load();
        throwable.GetVisual().Load();
        throwable.ReadStatus(br);
        thrower.Toss(throwable);
    }

    // ---------- what they do for one another

    private void HandleReviveBegin(NetReader br)
    {
        var reviver = GetUnit(br.U32());
        var revived = GetUnit(br.U32());
        if (revived != null) reviver?.ReviveBegin(revived);
    }

    private void HandleReviveInterrupt(NetReader br) => GetUnit(br.U32())?.ReviveInterrupt();
    private void HandleReviveCancel(NetReader br) => GetUnit(br.U32())?.ReviveCancel();
    private void HandleReviveEnd(NetReader br) => GetUnit(br.U32())?.ReviveEnd();
    private void HandleOverseeBegin(NetReader br) => GetUnit(br.U32())?.Oversee();
    private void HandleOverseeEnd(NetReader br) => GetUnit(br.U32())?.StopOversee();

    /// <summary>Lets a player watch another unit, mostly because the player's own is dead.</summary>
    private void HandleSpectate(NetReader br)
    {
        var player = GetPlayer(new DUID(br));
        if (GetUnit(br.U32()) is not { } unit || player == null) return;
        player.SetSpectate(unit);
        if (player == GetLocalPlayer()) GUISystem.Instance.GetEntity<GUIEntitySpectate>()?.Refresh();
    }
}
