namespace Vorrelund;

/// <summary>One entry of the lobby's chat, as marked-up pieces. A piece with a link is a player's name.</summary>
public record ChatLine(params (string Text, ChatCache.Chatter? Link)[] Pieces)
{
    public override string ToString() => string.Concat(Pieces.Select(piece => piece.Text));

    public static ChatLine OfSystem(string message) => Colored(Defines.SystemMessageNormal, (message, null));

    /// <summary>Null for a channel that the lobby does not show.</summary>
    public static ChatLine? Of(ChatCache.Chat chat)
    {
        var words = Utility.GetText(TextDefines.TEXT_COLON) + Neutralise(BlockedTextDataManager.Instance.Filter(chat.mMessage));
        var channel = Utility.GetText(TextDefines.TEXT_CHAT_CHANNEL_FORMAT, Utility.GetText(Utility.GetChatChannelName(ChatChannel.CC_PARTY)));
        return chat.mChannel switch
        {
            ChatChannel.CC_PARTY => Colored(Defines.ColorParty, (channel, null), Name(chat.mSender), (words, null)),
            ChatChannel.CC_WHISPER when chat.mReceiver?.mGUID == LocalPlayer.Instance.GetDUID().mSub
                => Colored(Defines.ColorWhisper, Name(chat.mSender), (Utility.GetText(TextDefines.TEXT_WHISPER_TO_LOCAL), null), (words, null)),
            ChatChannel.CC_WHISPER
                => Colored(Defines.ColorWhisper, (Utility.GetText(TextDefines.TEXT_WHISPER_TO), null), Name(chat.mReceiver), (words, null)),
            _ => null,
        };
    }

    /// <summary>A player's words without markup and line breaks, so that they cannot look like somebody else's line.</summary>
    public static string Neutralise(string text) => Text.Escape(text.ReplaceLineEndings(" "));

    private static (string, ChatCache.Chatter?) Name(ChatCache.Chatter? player) => (Utility.GetText(TextDefines.TEXT_CHAT_NAME_FORMAT,
        player == null ? Utility.GetText(TextDefines.TEXT_NAN) : Neutralise(player.mStats.mName)), player);

    private static ChatLine Colored(Color color, params (string Text, ChatCache.Chatter? Link)[] pieces)
        => new([.. pieces.Select(piece => (Utility.GetColoredText(color, piece.Text), piece.Link))]);
}
