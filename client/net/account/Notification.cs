/*
 * Represents requests from other players that the local player accepts or declines. Each subclass
 * sends its answer to the world server through Answer and then calls the base method, which takes
 * the notification off the NotificationManager's list. Accepting first checks whether it is
 * possible at the moment; if not, the player only sees a message.
 */
namespace Vorrelund;

/// <summary>A friend request or party invitation that awaits an answer.</summary>
public abstract class Notification
{
    /// <summary>The time of arrival by the device's clock.</summary>
    public readonly DateTime mTime = DateTime.Now;

    /// <summary>
    /// Only removes the notification; telling the server is up to the overrides, which call this
    /// last.
    /// </summary>
    public virtual void Affirmative() => LocalPlayer.Instance.GetNotificationManager().RemoveNotification(this);
    public virtual void Negative() => LocalPlayer.Instance.GetNotificationManager().RemoveNotification(this);

    /// <summary>
    /// The packet holds just the id of the player who asked. Without a world server proxy nothing
    /// is sent.
    /// </summary>
    protected static void Answer(NetMessage message, uint player)
        => ServerProxyManager.Instance.GetWorldServerProxy()?.Send(new NetPacket(message).Push(player));
}

public class NotificationFriendApply(uint playerID, string playerName) : Notification
{
    private const uint TextFriendsFull = 10230, TextAlreadyFriends = 10228;

    public readonly uint mPlayerID = playerID;
    public readonly string mPlayerName = playerName;

    /// <summary>The request stays if there is no room for one more friend.</summary>
    public override void Affirmative()
    {
        var social = LocalPlayer.Instance.GetSocial();
        // Neither refusal reaches base.Affirmative, so the request stays in the list and can be
        // answered again.
        if (social.GetNumFriends() >= Defines.MAX_FRIEND_PER_PLAYER) GUIEntitySystemMessage.Notify(Utility.GetText(TextFriendsFull));
        else if (social.IsFriend(mPlayerID)) GUIEntitySystemMessage.Notify(Utility.GetText(TextAlreadyFriends));
        else
        {
            Answer(NetMessage.MSG_FRIEND_APPLY_APPROVE, mPlayerID);
            base.Affirmative();
        }
    }

    /// <summary>
    /// Declining has no conditions, so it works with a full friend list too.
    /// </summary>
    public override void Negative()
    {
        Answer(NetMessage.MSG_FRIEND_APPLY_REJECT, mPlayerID);
        base.Negative();
    }
}

public class NotificationPartyInvite(uint playerID, SocialStats playerStats) : Notification
{
    private const uint TextAlreadyInParty = 10233;

    public readonly uint mPlayerID = playerID;
    public readonly SocialStats mPlayerStats = playerStats;

    /// <summary>The invitation stays while the player is in another party, or waits for a battle.</summary>
    public override void Affirmative()
    {
        // Being in a party is tested before the queue, so a player to whom both apply is told of
        // the party.
        bool isAlone = LocalPlayer.Instance.GetParty().IsEmpty();
        if (!isAlone) GUIEntitySystemMessage.Notify(Utility.GetText(TextAlreadyInParty));
        else if (GUIEntityBattleQueue.IsOpen) GUIEntitySystemMessage.Notify(Utility.GetText(TextDefines.TEXT_LEAVE_QUEUE_FIRST));
        else
        {
            Answer(NetMessage.MSG_PARTY_ACCEPT, mPlayerID);
            base.Affirmative();
        }
    }

    public override void Negative()
    {
        Answer(NetMessage.MSG_PARTY_REJECT, mPlayerID);
        base.Negative();
    }
}
