namespace Vorrelund;

/// What the players say. There is nothing to see yet.
public class GUIEntityChat : GUIEntity, GUIEntitySystemBar.IFrame
{
    /// The target is who is whispered to.
    public static void RequestChat(ChatChannel channel, string msg, ChatCache.Chatter? target)
    {
        var request = new NetPacket(NetMessage.MSG_CHAT).Push((ushort)channel).Push(msg);
        Send(channel == ChatChannel.CC_WHISPER ? request.Push(target!.mGUID) : request);
    }
}
