/*
 * Keeps the lobby's chat lines and sends what the player writes. Events bring in messages and
 * refusals; ChatLine turns them into coloured pieces, and Append stores them in mLines and marks
 * the log as out of date. LateUpdate redraws the log while the panel is open. SubmitChat writes to
 * the channel in mChannel, which SetChannel changes together with the input header. Whisper sets
 * the target before it switches the channel.
 */
namespace Vorrelund;

/// <summary>The lobby's chat: a strip with the newest line, or the whole log with a field to write to the party or to one player.</summary>
public class GUIEntityChat : GUIEntity, GUIEntitySystemBar.IFrame
{
    private const float LineHeight = 30, LineGap = 4, InputInset = 15;
    private const uint TextNoParty = 10289;

    private readonly List<ChatLine> mLines = [];
    private Rows<ChatLine> mLog = null!;
    private Node mPanel = null!, mSocialMenu = null!;
    private TextField mInput = null!;
    private ChatChannel mChannel;
    /// <summary>
    /// Must be set before the channel becomes whisper, because SetChannel and RequestChat use it
    /// then without a null check.
    /// </summary>
    private ChatCache.Chatter? mWhisperTarget;

    /// <summary>True if the log shows all of mLines. It catches up at most once a frame, and only while it is visible.</summary>
    private bool mLogCurrent;

    public override void Initialise()
    {
        Open("Chat");
        mPanel = mWindow.Get("Panel");
        mSocialMenu = mWindow.Get("Panel/SocialMenu");
        mLog = new(mPanel.Get("Scroll View/Viewport/Content"), "ChatMessage", FillLine) { Step = new(0, LineHeight), Gap = LineGap };
        mInput = mPanel.Get<TextField>("InputPanel/InputField");
        mInput.Limit = Defines.MAX_CHAT_MESSAGE_WSTR;
        mInput.Submitted += SubmitChat;
        mPanel.AddButton("InputPanel/ButtonSend", () => SubmitChat(mInput.Content));
        mPanel.AddButton("InputPanel/InputHeader/ButtonClose", HandleButtonInputHeaderCloseClicked);
        mPanel.AddButton("ButtonFold", () => SetMinimized(true));
        AddButton("MiniPanel", () => SetMinimized(false));
        AddButton("MiniPanel/ButtonUnfold", () => SetMinimized(false));

        // Replays the cached messages, so the log and the strip start with what was said before
        // this window opened.
        foreach (var chat in LocalPlayer.Instance.GetChatCache().GetChats()) HandleChat(chat);
        SetMinimized(true);
        SetChannel(ChatChannel.CC_PARTY);
    }

    public override void HandleAccountEvent(AccountEvent accountEvent)
    {
        if (accountEvent is ChatArrived arrived) HandleChat(arrived.Chat);
        if (accountEvent is ChatRefused refused) HandleSystemMessage(refused.Reason);
    }

    public override void LateUpdate(float deltaTime)
    {
        // A hidden panel leaves the flag false, so the first frame after unfolding draws
        // everything that gathered meanwhile. Ten lines within one frame cost one redraw.
        if (mLogCurrent || !mPanel.Active) return;
        mLogCurrent = true;
        mLog.Show(mLines);
        mLog.ScrollToEnd();
        mPanel.Get("Notice").Active = mLines.Count == 0;
    }

    /// <summary>
    /// Folding and unfolding both close the player menu, and only unfolding puts the cursor into
    /// the text field.
    /// </summary>
    private void SetMinimized(bool minimize)
    {
        (mPanel.Active, mSocialMenu.Active) = (!minimize, false);
        mWindow.Get("MiniPanel").Active = minimize;
        if (!minimize) mInput.Focused = true;
    }

    // ---------- reading

    public void HandleChat(ChatCache.Chat chat)
    {
        // A channel that the lobby does not show changes neither the log nor the strip.
        if (ChatLine.Of(chat) is not { } line) return;
        Append(line);
        SetText("MiniPanel/Message", line.ToString());
        mWindow.Get("MiniPanel/Placeholder").Active = false;
    }

    /// <summary>
    /// Goes to the log alone; the strip keeps the last chat line.
    /// </summary>
    public void HandleSystemMessage(string msg) => Append(ChatLine.OfSystem(msg));

    private void Append(ChatLine line)
    {
        // The oldest line goes before the new one comes, so the list stays within ChatCache.Most.
        if (mLines.Count >= ChatCache.Most) mLines.RemoveAt(0);
        mLines.Add(line);
        mLogCurrent = false;
    }

    private void FillLine(Node row, ChatLine line)
    {
        var message = row.Add(new TextEx());
        foreach (var (text, link) in line.Pieces) message.Append(text, link);
        // The cast holds because the links appended above come from ChatLine pieces, which carry a
        // Chatter.
        message.onLinkClick += (pointer, link) => ShowMenu((ChatCache.Chatter)link, pointer.Position);
        // Read after the last piece is appended, since the height depends on the whole text.
        row.Height = row.Get<Text>().PreferredHeight;
    }

    /// <summary>Opens the menu beside the pointer, and never below the screen.</summary>
    private void ShowMenu(ChatCache.Chatter player, Vector2 position)
    {
        PlayerMenu.Show(mSocialMenu, () => mSocialMenu.Active = false, PlayerMenu.Stats(player.mGUID),
            PlayerMenu.Invite(() => GUIEntitySocial.PartyInvite(player.mGUID)), PlayerMenu.Whisper(() => Whisper(player)));
        // The lower limit comes from the panel's bounds. With its lower edge at 20 and a menu 120
        // high, a click at 90 places the menu at 140, while a click at 300 stays at 300.
        mSocialMenu.ScreenPosition = new Vector2(position.X + 1, MathF.Max(position.Y, mPanel.Bounds.Min.Y + mSocialMenu.Height));
    }

    // ---------- writing

    /// <summary>Sends a line to the server. Only a whisper needs a target.</summary>
    public static void RequestChat(ChatChannel channel, string msg, ChatCache.Chatter? target)
    {
        var request = new NetPacket(NetMessage.MSG_CHAT).Push((ushort)channel).Push(msg);
        // The player's number follows the message only in a whisper, so the packet's length
        // depends on the channel. A whisper without a target throws here.
        Send(channel == ChatChannel.CC_WHISPER ? request.Push(target!.mGUID) : request);
    }

    public void Whisper(ChatCache.Chatter target)
    {
        mWhisperTarget = target;
        LocalPlayer.Instance.GetChatCache().CacheChatter(target.mGUID, target.mStats);      // the server's echo carries only the number of the player
        SetMinimized(false);
        SetChannel(ChatChannel.CC_WHISPER);
    }

    private void HandleButtonInputHeaderCloseClicked()
    {
        // The whisper target keeps its value, but RequestChat leaves it out for the party.
        SetChannel(ChatChannel.CC_PARTY);
        mInput.Focused = true;
    }

    /// <summary>Chooses the channel. The text field begins where the header ends.</summary>
    private void SetChannel(ChatChannel channel)
    {
        mChannel = channel;
        var header = mPanel.Get("InputPanel/InputHeader");
        header.Active = channel == ChatChannel.CC_WHISPER;
        // This becomes the field's new left edge, while its right edge stays where it is. A field
        // at 15 with width 300 ends at 315; if left is 95, it gets width 220 at 95. The tuple at
        // the end works out both values before it assigns either, so the new width still uses the
        // old place.
        float left = header.X + InputInset;
        if (header.Active)
        {
            var title = header.Get<Text>("Title");
            // The name is neutralised as in the log, so that markup in it is not applied to the
            // title.
            title.Content = Utility.GetText(TextDefines.TEXT_WHISPER_INPUT_PREFIX) + ChatLine.Neutralise(mWhisperTarget!.mStats.mName)
                + Utility.GetText(TextDefines.TEXT_COLON);
            title.Color = Defines.ColorWhisper;
            left = header.X + title.Node.X + title.PreferredWidth;
        }
        (mInput.Node.Width, mInput.Node.X) = (mInput.Node.X + mInput.Node.Width - left, left);
    }

    /// <summary>The line shows when the server's echo comes.</summary>
    private void SubmitChat(string text)
    {
        // Empty input is dropped before the field is touched. Any other text clears the field
        // first, so it is gone from there even if no request follows.
        if (text == "") return;
        (mInput.Content, mInput.Focused) = ("", true);
        // Without a party the player gets a line in the log and nothing is sent. A whisper skips
        // this test.
        if (mChannel == ChatChannel.CC_PARTY && LocalPlayer.Instance.GetParty().IsEmpty()) HandleSystemMessage(Utility.GetText(TextNoParty));
        else RequestChat(mChannel, text, mWhisperTarget);
    }
}
