namespace Vorrelund;

/// <summary>Asks before a badge is taken apart. The window consists of a message box only.</summary>
public class GUIEntityBadgeSalvage : GUIEntity, GUIEntityProfile.IPage
{
    private const uint TextQuestion = 15249;

    public static void RequestBadgeSalvage(uint badge) => Send(new NetPacket(NetMessage.MSG_BADGE_SALVAGE).Push(badge));

    public void SetBadge(Badge badge)
        => MessageboxManager.Instance.Show(Utility.GetText(TextQuestion), Messagebox.Buttons.OKCancel).HandleResult += (result, _) =>
        {
            if (result == Messagebox.Result.OK) RequestBadgeSalvage(badge.ID);
            GUISystem.Instance.RemoveEntity<GUIEntityBadgeSalvage>();
        };
}
