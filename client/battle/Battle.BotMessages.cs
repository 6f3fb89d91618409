namespace Vorrelund;

// Messages about the server's bots, by their ids as combatants.
public abstract partial class Battle
{
    private void HandleBotsStatus(NetReader br)
    {
        for (int left = br.U16(); left > 0; left--)
        {
            var bot = GetBot(br.U32());
            ReadStatus(bot?.GetUnit(), br);
            int corner = br.Int32();
            bot?.SetPathCorner(corner);
        }
    }

    /// <summary>Adds a bot that joins later than the others.</summary>
    private void HandleBotSpawn(NetReader br)
    {
        var unit = ReadUnit(br);
        unit.Load();
        unit.GetVisual().Load();
        unit.SwitchWeapon(true, Defines.INVALID_ID);
        var bot = ReadBot(br);
        bot.SetUnit(unit);
        GUISystem.Instance.GetEntity<GUIEntityNameBoard>()?.HandleBotSpawn(bot);
        GUISystem.Instance.GetEntity<GUIEntityTeamPanel>()?.HandleBotSpawn(bot);
        GUISystem.Instance.GetEntity<GUIEntityMinimap>()?.HandleBotSpawn(bot);
        GUISystem.Instance.GetEntity<GUIEntityBattleScore>()?.Refresh();
    }

    private void HandleBotTeleport(NetReader br)
    {
        if (GetBot(br.U32()) is not { } bot) return;
        bot.GetUnit()?.ReadStatus(br, true);
        bot.GetUnit()?.GetVisual().SyncImmediately();
        bot.Teleport();
    }

    private void HandleBotPath(NetReader br)
    {
        if (GetBot(br.U32()) is not { } bot) return;
        ReadStatus(bot.GetUnit(), br);
        bot.SetPath(br.Vector3());
    }

    private void HandleBotTarget(NetReader br) => GetBot(br.U32())?.SetTarget(GetUnit(br.U32()));
    private void HandleBotOperate(NetReader br) => GetBot(br.U32())?.GetUnit()?.Operate();
    private void HandleBotStopOperate(NetReader br) => GetBot(br.U32())?.GetUnit()?.StopOperate(false);
}
