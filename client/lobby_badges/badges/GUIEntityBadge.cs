namespace Vorrelund;

/// <summary>The three badges that the player's character wears, what each of them gives, and what they give together.</summary>
public class GUIEntityBadge : GUIEntity, GUIEntityProfile.IPage
{
    private const uint TextNoneForSlot = 15319, TextHelpTitle = 15332, TextHelp = 15333;
    private const float HelpWidth = 500;
    private const ushort Slots = (ushort)BadgeSlot.BST_COUNT;

    private static readonly Color sInactiveSet = Color.White with { A = 128 };

    private CharacterInstance? mCharacter;

    private static Depot Depot => LocalPlayer.Instance.GetDepot();

    public override void Initialise()
    {
        Open("Badge");
        TooltipTrigger.AddStandard(mWindow.Get("Panel_Badges/ButtonTooltip"), Utility.GetText(TextHelpTitle), Utility.GetText(TextHelp))
            .userData[StandardTooltip.DataMaxWidth] = HelpWidth;
        foreach (ushort slot in Enumerable.Range(0, Slots)) AddButton($"Panel_Badges/Badge_{slot}", () => HandleItemBadgeClicked(slot));
        mCharacter = LocalPlayer.Instance.GetCharacterManager().GetCharacter(LocalPlayer.Instance.GetPlayerInfo().mCharacter);
        RefreshCharacter();
        Refresh();
    }

    public override void HandleAccountEvent(AccountEvent accountEvent)
    {
        if (accountEvent is BadgesChanged or BadgeSalvaged) Refresh();
    }

    public void SetVisible(bool visible) => mWindow.Active = visible;

    public void RefreshCharacter() => SetText("Name", mCharacter == null ? "" : UnitDataManager.Instance.GetData(mCharacter.mKind)?.mName ?? "");

    public void Refresh()
    {
        Badge?[] worn = mCharacter == null ? new Badge?[Slots] : [.. mCharacter.mBadges.Select(Depot.GetBadge)];
        foreach (var (slot, badge) in worn.Index()) ShowSlot(slot, badge);

        var set = worn.Select(badge => badge?.Set).OfType<BadgeSetData>().CountBy(set => set)
            .FirstOrDefault(count => count.Value >= Defines.BADGE_NUM_PER_SET).Key;
        var line = mWindow.Get<Text>("Panel_Set/Text");
        line.Content = Utility.GetText(TextDefines.TEXT_BADGE_SET) + (set?.mDescription ?? Utility.GetText(TextDefines.TEXT_NOT_ACTIVE));
        line.Color = set == null ? sInactiveSet : Color.White;
    }

    public void HandleItemBadgeClicked(ushort slot)
    {
        if (Depot.GetBadgesBySlot(slot).Count == 0) GUIEntitySystemMessage.Notify(Utility.GetText(TextNoneForSlot));
        else GUISystem.Instance.OpenEntity<GUIEntityBadgeSelect>().SetSlot(slot);
    }

    private void ShowSlot(int slot, Badge? badge)
    {
        var frame = mWindow.Get($"Panel_Badges/Badge_{slot}/Frame");
        var ability = mWindow.Get($"Panel_Stat/Ability_{slot}");
        frame.Active = ability.Active = badge != null;
        mWindow.Get($"Panel_Badges/Badge_{slot}/Empty").Active = mWindow.Get($"Panel_Stat/Empty_{slot}").Active = badge == null;
        SetText($"Panel_Stat/Name_{slot}", badge?.Data?.mName ?? "");
        mWindow.Get($"Panel_Stat/StatGroup_{slot}").ShowStats(badge);
        if (badge == null) return;
        frame.ShowTile(badge);
        ability.ShowAbility(badge.Stats.mAbility, badge.Stats.mRank, Utility.GetText(TextDefines.TEXT_BADGE_ABILITY, slot + 1));
    }
}
