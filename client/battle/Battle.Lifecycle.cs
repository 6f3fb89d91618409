namespace Vorrelund;

// The course of the match, as its server announces it.
public abstract partial class Battle
{
    private const uint TextLoaded = 10165;
    private const InventorySlotFlags CarriedItems = InventorySlotFlags.ISF_ALL & ~InventorySlotFlags.ISF_EQUIPMENT_APPEARANCE;

    /// <summary>
    /// Takes in who takes part. The server may have been waiting for the players for some seconds. A repeated message changes nothing.
    /// </summary>
    private void HandlePlayersBattleInfo(NetReader br)
    {
        if (mState != State.PREPARING) return;
        SetState(State.PREPARED, br.Float());
        mPreparedTimeStamp = mStateTimeStamp;
        ReadInfo(br);
        LocalPlayer.Instance.GetBattleReportManager().CreateReport(this);
        GUISystem.Instance.GetEntity<GUIEntityLoading>()?.ShowCountdown(GetLoadingTimeLeft());
        ShowLoadedCombatants();
    }

    private void HandlePlayerLoadingProgress(NetReader br)
    {
        var player = GetPlayer(new DUID(br));
        float progress = br.Float();
        player?.SetLoadingProgress(progress);
        ShowLoadedCombatants();
        GUISystem.Instance.GetEntity<GUIEntityBattleScore>()?.Refresh();
    }

    internal void ShowLoadedCombatants()
        => GUISystem.Instance.GetEntity<GUIEntityLoading>()?.SetText(Utility.GetText(TextLoaded, GetNumLoadedCombatants(), GetNumCombatants()));

    protected virtual void HandleBattlePreloaded(NetReader br) => SetState(State.PRELOADED);

    /// <summary>
    /// Puts all units at their starts, with their first items. The battle goes on even if one of them has something unknown to this client.
    /// </summary>
    private void HandleBattleLoaded(NetReader br)
    {
        HandlePreLoaded();
        SetState(State.LOADED);
        try
        {
            for (int left = br.U16(); left > 0; left--) ReadStart(br);
        }
        finally
        {
            ShowStart();
            GUISystem.Instance.RemoveEntity<GUIEntityBattleCountdown>();
            OpenUdpLink();
        }
    }

    /// <summary>Called when all units stand at their starts.</summary>
    public virtual void ShowStart() { }

    /// <summary>Removes all that players have collected while they waited for the match.</summary>
    private void HandlePreLoaded()
    {
        foreach (var loot in mLoots.ToArray()) RemoveLoot(loot.GetID());
        foreach (var player in mPlayers) player.GetUnit()?.ClearItems(CarriedItems);
    }

    private void ReadStart(NetReader br)
    {
        if (GetUnit(br.U32()) is { } unit)
        {
            ReadStart(unit, br);
            return;
        }
        br.Skip(Unit.StatusSize);
        Unit.SkipItems(br, CarriedItems);
    }

    /// <summary>Puts a unit at its start at once, with its first items.</summary>
    private static void ReadStart(Unit unit, NetReader br)
    {
        unit.ReadStatus(br, true);
        unit.ReadItems(br, CarriedItems);
        unit.SwitchWeapon(true, Defines.INVALID_ID);
        unit.GetVisual().SyncImmediately();
    }

    private void HandleBattleBegin()
    {
        SetState(State.RUNNING);
        HandleBegin();
        GUISystem.Instance.GetEntity<GUIEntityBattleScore>()?.ShowCounters();
    }

    private void HandleBattleEnd()
    {
        foreach (var unit in mUnits) unit.HandleBattlePreEnd();
        HandlePreEnd();
        SetState(State.ENDED);
        ServerProxyManager.Instance.GetBattleTcpServerProxy()?.SetPingEnabled(false);
    }

    /// <summary>Returns to the hall. A player who still looks at the result leaves by closing it.</summary>
    private void HandleBattleClose()
    {
        SetState(State.CLOSED);
        ServerProxyManager.Instance.DisconnectWithBattleServer();
        if (GUISystem.Instance.GetEntity<GUIEntityBattleResult>() == null) StageManager.Instance.SetCurrentStage<StageHall>();
    }

    /// <summary>An empty datagram tells the server where to send its own. Without this link the battle goes on over the other.</summary>
    private static void OpenUdpLink()
    {
        var server = LocalPlayer.Instance.GetBattleServerInfo();
        if (!ServerProxyManager.Instance.ConnectToBattleUdpServer(server.mAddress, server.mUdpPort)) return;
        ServerProxyManager.Instance.GetBattleUdpServerProxy()?.Send(new BattleUdpPacket(NetMessage.MSG_NULL));
    }
}
