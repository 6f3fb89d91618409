namespace Vorrelund;

/// <summary>A badge's ability beside the one that the player has just paid to roll. He keeps one of the two.</summary>
public class GUIEntityBadgeReforge : GUIEntity, GUIEntityProfile.IPage
{
    private const uint TextCurrent = 15247, TextRolled = 15248;

    private Badge mBadge = null!;

    public static void RequestBadgeReforge(uint badge) => Send(new NetPacket(NetMessage.MSG_BADGE_REFORGE).Push(badge));
    public static void RequestBadgeReforgeConfirm(uint badge) => Send(new NetPacket(NetMessage.MSG_BADGE_REFORGE_CONFIRM).Push(badge));

    public override void Initialise()
    {
        Open("BadgeReforge");
        AddButton("Panel/Background/ButtonClose", Close);
        AddButton("Panel/ButtonRevert", Close);
        AddButton("Panel/ButtonApply", HandleButtonApplyClicked);
        FrameAnimator.AddBurst(mWindow.Get("Panel"));
    }

    public void SetData(Badge badge, uint ability)
    {
        mBadge = badge;
        var group = mWindow.Get("Panel/BadgeGroup");
        group.ShowHead(badge, badge.Stats.mRank, $"{badge.Stats.mLevel}");
        group.PlaceStarsAfterName();
        group.Get("AbilityGroup/Ability").ShowAbility(badge.Stats.mAbility, badge.Stats.mRank, Utility.GetText(TextCurrent));
        group.Get("AbilityGroup_New/Ability").ShowAbility(ability, badge.Stats.mRank, Utility.GetText(TextRolled));
    }

    private void HandleButtonApplyClicked()
    {
        RequestBadgeReforgeConfirm(mBadge.ID);
        Close();
    }
}
