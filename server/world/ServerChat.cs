namespace Vorrelund.Server;

/// <summary>Chat in the lobby. The sender gets his own message too.</summary>
internal static class ServerChat
{
    [Answers(NetMessage.MSG_CHAT)]
    internal static void Say(Visitor visitor, Request request)
    {
        var channel = (ChatChannel)request.U16();
        string text = request.Text();
        if (text.Length is 0 or > Defines.MAX_CHAT_MESSAGE_WSTR) return;
        switch (channel)
        {
            case ChatChannel.CC_WORLD: Send(visitor.World.Visitors.Where(other => other.Account.Player != null)); break;
            case ChatChannel.CC_PARTY: Send(visitor.Party?.Members ?? [visitor]); break;
            case ChatChannel.CC_WHISPER: Whisper(visitor, text, request.U32()); break;
        }

        void Send(IEnumerable<Visitor> listeners)
        {
            foreach (var listener in listeners) listener.Send(Write(new ServerPacket(request.Message).U16((int)channel), visitor, text));
        }
    }

    private static void Whisper(Visitor visitor, string text, uint id)
    {
        var line = new ServerPacket(NetMessage.MSG_CHAT).U16((int)ChatChannel.CC_WHISPER);
        if (visitor.World.Find(id) is not { } listener)
        {
            visitor.Send(line.U16((int)NetErrorCode.ERR_PLAYER_OFFLINE));
            return;
        }
        Write(line.U16((int)NetErrorCode.ERR_SUCCESSED), visitor, text).U32(id);
        visitor.Send(line);
        if (listener != visitor) listener.Send(line);
    }

    private static ServerPacket Write(ServerPacket line, Visitor speaker, string text)
    {
        line.U32(speaker.Account.Id);
        Friends.WriteCard(line, speaker.Account);
        return line.Text(text);
    }
}
