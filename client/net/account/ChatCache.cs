namespace Vorrelund;

public enum ChatChannel : ushort { CC_WORLD, CC_PARTY, CC_WHISPER }

/// <summary>What was said since the login, and to whom the player whispers.</summary>
public class ChatCache
{
    public record Chatter(uint mGUID, SocialStats mStats);

    /// <summary>mReceiver is null in a whisper that the player sent to somebody who is not in the cache, and in all other chats.</summary>
    public record Chat(DateTime mTime, ChatChannel mChannel, Chatter mSender, string mMessage, Chatter? mReceiver);

    /// <summary>The number of lines kept.</summary>
    public const int Most = 500;

    private readonly Dictionary<uint, Chatter> mChatters = [];
    private readonly List<Chat> mChats = [];

    /// <summary>Reads what somebody said, or why a whisper did not arrive.</summary>
    public NetErrorCode CacheChat(NetReader br)
    {
        var channel = (ChatChannel)br.U16();
        if (channel == ChatChannel.CC_WHISPER && (NetErrorCode)br.U16() is not NetErrorCode.ERR_SUCCESSED and var refusal) return refusal;
        var sender = new Chatter(br.U32(), new SocialStats(br));
        var message = br.Text();
        var receiver = channel == ChatChannel.CC_WHISPER ? FindReceiver(br.U32()) : null;
        if (mChats.Count >= Most) mChats.RemoveAt(0);
        mChats.Add(new Chat(DateTime.Now, channel, sender, message, receiver));
        return NetErrorCode.ERR_SUCCESSED;
    }

    public Chat? GetLastChat() => mChats.LastOrDefault();
    public IReadOnlyList<Chat> GetChats() => mChats;

    /// <summary>The name of a player known from the chat; "" for others.</summary>
    public string FindName(uint guid) => (mChats.FindLast(chat => chat.mSender.mGUID == guid)?.mSender ?? GetChatter(guid))?.mStats.mName ?? "";

    public Chatter? GetChatter(uint guid) => mChatters.GetValueOrDefault(guid);
    public void CacheChatter(uint guid, SocialStats stats) => mChatters[guid] = new Chatter(guid, stats);

    private Chatter? FindReceiver(uint guid)
    {
        if (guid != LocalPlayer.Instance.GetDUID().mSub) return GetChatter(guid);
        var stats = new SocialStats(NetReader.Nothing);
        LocalPlayer.Instance.PopulateSocialStats(stats);
        return new Chatter(guid, stats);
    }
}
