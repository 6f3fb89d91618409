/*
 * Lets the player pick a battle mode from a menu and ask for a battle, or, as a follower in a
 * party, switch his readiness. Initialise builds the window and the menu rows before it fills in
 * the texts; afterwards account events and clicks refresh them. Labels, menu clicks and requests
 * all depend on Decides, which is worked out anew from the party at each use. RequestBattle is
 * static and needs no open window: it either toggles readiness, shows a refusal or sends a packet.
 */
namespace Vorrelund;

/// <summary>The choice of a battle and the way into it.</summary>
public class GUIEntityBattleBar : GUIEntity, GUIEntitySystemBar.IFrame
{
    private const uint TextStart = 10116, TextNotReady = 10224, TextReady = 10223, TextModeClosed = 10318, TextDailyLimit = 10308;
    private const uint TextNotForParties = 10226, TextPartyTooLarge = 10319, TextPartyNotReady = 10227, TextLeaderChooses = 19370;
    private const float ItemHeight = 81, Gap = 1, Margin = 2;

    private static readonly BattleMode[] sModes = [BattleMode.BM_ZOMBIE, BattleMode.BM_SURVIVAL_SOLO, BattleMode.BM_SURVIVAL_DUO];

    private Button mButtonBattle = null!;
    private Text mButtonBattleText = null!, mMode = null!;
    private Node mModeMenu = null!;

    private static Party Party => LocalPlayer.Instance.GetParty();
    private static uint LocalGUID => LocalPlayer.Instance.GetDUID().mSub;
    /// <summary>
    /// A player without a party decides for himself; within one, only its leader does.
    /// </summary>
    private static bool Decides => Party.IsEmpty() || Party.IsLeader(LocalGUID);

    public override void Initialise()
    {
        Open("BattleBar");
        mButtonBattle = AddButton("ButtonBattle", HandleButtonBattleClicked);
        mButtonBattleText = mButtonBattle.Node.Get<Text>("Text");
        mMode = mWindow.Get<Text>("Mode/Group/Mode");
        AddButton("Mode/Group", HandleButtonModeMenuClicked);
        AddButton("Mode/Group/ButtonModeMenu", HandleButtonModeMenuClicked);

        mModeMenu = mWindow.Get("ModeMenu");
        new Rows<BattleMode>(mModeMenu, "BattleBarModeMenuItem", FillModeMenuItem)
        {
            // Each step is 81 + 1 = 82, so the last row already brings a gap of 1; a foot of 2 - 1
            // = 1 fills that up to the margin of 2.
            Start = new(0, -Margin), Step = new(0, ItemHeight + Gap), Foot = Margin - Gap,
        }.Show(sModes);
        ShowModeMenu(false);
        RefreshMode();
        RefreshOperation();
    }

    /// <summary>
    /// Checked on each update, so the button follows the queue window without any event from it.
    /// </summary>
    public override void Update(float deltaTime) => mButtonBattle.Usable = !GUIEntityBattleQueue.IsOpen;

    public override void HandleAccountEvent(AccountEvent accountEvent)
    {
        // A party change can turn Decides over, which affects both the mode label and the button;
        // a new preference affects only the label.
        if (accountEvent is PreferedBattleModeChanged or PartyChanged) RefreshMode();
        if (accountEvent is PartyChanged) RefreshOperation();
    }

    public void RefreshMode() => mMode.Content = Decides ? NameOf(LocalPlayer.Instance.GetPreferedBattleMode()) : Utility.GetText(TextLeaderChooses);

    public void RefreshOperation()
    {
        // The button names what a click will do, not the present state: a member who is ready
        // reads TextNotReady. If the party has no entry for the local player, the old text stays.
        if (Decides) mButtonBattleText.Content = Utility.GetText(TextStart);
        else if (Party.GetMember(LocalGUID) is { } member)
            mButtonBattleText.Content = Utility.GetText(member.mStatus == PartyMemberStatus.PMS_READY ? TextNotReady : TextReady);
    }

    private void FillModeMenuItem(Node item, BattleMode mode)
    {
        item.AddButton("", () => HandleModeMenuItemClicked(mode));
        item.SetText("Text", NameOf(mode));

        var description = Utility.GetText(Utility.GetBattleModeDescription(mode));
        if (mode == BattleMode.BM_ZOMBIE) description += Utility.GetText(TextDefines.TEXT_NEW_LINE) + Utility.GetBattleZombieTimesDaily();
        TooltipTrigger.AddText(item, description);
    }

    /// <summary>The list and the friends take the same place: what opens last lies on top.</summary>
    public void ShowModeMenu(bool visible)
    {
        // The list and its button take the same flag, so they cannot disagree about whether the
        // menu is open.
        mModeMenu.Active = visible;
        mWindow.Get<Button>("Mode/Group/ButtonModeMenu").Closes = visible;
        if (visible) mWindow.ToFront();
    }

    private void HandleButtonModeMenuClicked() => ShowModeMenu(!mModeMenu.Active);

    private void HandleModeMenuItemClicked(BattleMode mode)
    {
        ShowModeMenu(false);
        // Followers can open the menu too, so the right to choose is checked at the click. For
        // them the preference stays and only a notice appears.
        if (Decides)
        {
            LocalPlayer.Instance.SetPreferedBattleMode(mode);
            RefreshMode();
        }
        else GUIEntitySystemMessage.Notify(Utility.GetText(TextDefines.TEXT_PARTY_LEADER_ONLY));
    }

    private void HandleButtonBattleClicked()
    {
        ShowModeMenu(false);
        RequestBattle(LocalPlayer.Instance.GetPreferedBattleMode());
    }

    // ---------- asking for a battle

    /// <summary>Asks for a battle. A party member who follows a leader only says whether he is ready.</summary>
    public static void RequestBattle(BattleMode mode)
    {
        // This comes before the refusal checks, so a follower can change his readiness whatever
        // the mode is; the mode is ignored for him.
        if (!Decides) TogglePartyMemberStatus();
        else if (GetRefusal(mode) is { } refusal) GUIEntitySystemMessage.Notify(refusal);
        else Request(Party.IsEmpty() ? NetMessage.MSG_PLAYER_JOIN_BATTLE_QUEUE : NetMessage.MSG_PARTY_JOIN_BATTLE_QUEUE, (ushort)mode);
    }

    private static void TogglePartyMemberStatus()
    {
        // Without an entry there is no status to turn over, so nothing is sent.
        if (Party.GetMember(LocalGUID) is not { } member) return;
        var status = member.mStatus == PartyMemberStatus.PMS_READY ? PartyMemberStatus.PMS_UNREADY : PartyMemberStatus.PMS_READY;
        // Only the request goes out; the member's status is not changed here. The button text
        // follows when a PartyChanged event leads to RefreshOperation.
        Request(NetMessage.MSG_PARTY_MEMBER_STATUS, (ushort)status);
    }

    /// <summary>Why this battle cannot be asked for now; null if it can.</summary>
    private static string? GetRefusal(BattleMode mode)
    {
        // The order decides which reason is shown when several apply. The mode and the daily limit
        // count for everybody, the checks further down only for parties.
        if (!Utility.IsAvailableBattleMode(mode)) return Utility.GetText(TextModeClosed, NameOf(mode));
        // Reaching the limit is enough to refuse: the last battle allowed is the one asked for at
        // one below it.
        if (mode == BattleMode.BM_ZOMBIE && LocalPlayer.Instance.GetBattleZombieTimesDaily() >= Defines.BATTLE_ZOMBIE_TIMES_LIMIT_DAILY)
            return Utility.GetText(TextDailyLimit);
        if (Party.IsEmpty()) return null;

        ushort places = Utility.GetBattleModePartySize(mode);
        if (!Utility.IsPartyableBattleMode(mode)) return Utility.GetText(TextNotForParties, NameOf(mode));
        // A full party passes: with 2 places, 2 members go on to the ready check and 3 are
        // refused.
        if (Party.GetSize() > places) return Utility.GetText(TextPartyTooLarge, NameOf(mode), places);
        return Party.CheckReady() ? null : Utility.GetText(TextPartyNotReady);
    }

    private static string NameOf(BattleMode mode) => Utility.GetText(Utility.GetBattleModeName(mode));

    /// <summary>
    /// Modes and member statuses both travel as a single ushort, so callers cast their enum first.
    /// </summary>
    private static void Request(NetMessage message, ushort value) => Send(new NetPacket(message).Push(value));
}
