namespace Vorrelund;

// Messages that are only shown, and change nothing in the battle.
public abstract partial class Battle
{
    private void HandleFirstBlood(NetReader br)
    {
        if (GetUnit(br.U32()) is { } unit) GUISystem.Instance.GetEntity<GUIEntityBattleAchievement>()?.HandleFirstBlood(unit);
    }

    private void HandleUnitAchieveKills(NetReader br)
    {
        var unit = GetUnit(br.U32());
        ushort kills = br.U16();
        if (unit != null) GUISystem.Instance.GetEntity<GUIEntityBattleAchievement>()?.HandleUnitAchieveKills(unit, kills);
    }

    private void HandleBattleChat(NetReader br)
    {
        var sender = GetPlayer(new DUID(br));
        var channel = (BattleChatChannel)br.U16();
        string text = br.Text();
        if (sender != null && Enum.IsDefined(channel))
            GUISystem.Instance.GetEntity<GUIEntityBattleMessage>()?.HandleBattleChat(sender, channel, text);
    }
}
