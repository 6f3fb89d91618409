namespace Vorrelund.Server;

internal static class Friends
{
    private enum Status { Offline, Online }

    internal static void SendAll(Visitor visitor)
    {
        var world = visitor.World;
        visitor.Send(new Frame(NetMessage.MSG_FRIENDS_GET).List(Players(world, visitor.Player.Friends), (frame, friend) =>
        {
            frame.U32(friend.Id);
            WriteCard(frame, friend);
            frame.U16((int)(world.Visitors.Any(other => other.Account == friend) ? Status.Online : Status.Offline));
        }));
        visitor.Send(Frame.InParts(NetMessage.MSG_FRIEND_APPLIES_GET, Players(world, visitor.Player.FriendApplies),
            (frame, other) => frame.U32(other.Id).Text(other.Player!.Name, Defines.MAX_PLAYER_NAME_WSTR)));
    }

    /// How others see somebody in all lists.
    internal static void WriteCard(Frame frame, Account account)
    {
        frame.Text(account.Player!.Name, Defines.MAX_PLAYER_NAME_WSTR);
        account.Blue.Write(frame);
        account.Yellow.Write(frame);
    }

    private static List<Account> Players(WorldServer world, List<uint> ids)
        => [.. ids.Select(world.Accounts.Find).OfType<Account>().Where(account => account.Player != null)];
}
