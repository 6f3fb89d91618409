namespace Vorrelund;

/// What the server tells that changes nothing in the battle, and is only shown.
public abstract partial class Battle
{
    private void HandleFirstBlood(NetReader br)
    {
        if (GetUnit(br.U32()) is { } unit) GUISystem.Instance.GetEntity<GUIEntityBattleAchievement>()?.HandleFirstBlood(unit);
    }

    private void HandleUnitAchieveKills(NetReader br)
    {
        var (unit, kills) = (GetUnit(br.U32()), br.U16());
        if (unit != null) GUISystem.Instance.GetEntity<GUIEntityBattleAchievement>()?.HandleUnitAchieveKills(unit, kills);
    }

    private void HandleBattleChat(NetReader br)
    {
        var (sender, channel, text) = (GetPlayer(new DUID(br)), (BattleChatChannel)br.U16(), br.Text());
        if (sender != null && Enum.IsDefined(channel))
            GUISystem.Instance.GetEntity<GUIEntityBattleMessage>()?.HandleBattleChat(sender, channel, text);
    }
}
