/*
 * Keeps the friends, the requests made to the player and the requests made by the player in three
 * separate collections. The first two are keyed by GUID, while the last is a list because its
 * entries are found by GUID or by name. No method moves an entry from one collection to another:
 * after a request is accepted, the caller has to add the friend and remove the request itself.
 */
namespace Vorrelund;

/// <summary>
/// The wire carries these as numbers that are cast unchecked, so the order of the names matters: 0
/// is offline and 3 is in battle.
/// </summary>
public enum SocialStatusType : ushort { SST_OFFLINE, SST_ONLINE, SST_BATTLE_QUEUE, SST_BATTLE }

public class SocialStatus(NetReader br)
{
    public readonly SocialStatusType mStatus = (SocialStatusType)br.U16();
}

public class FriendInfo(NetReader br)
{
    public readonly uint mGUID = br.U32();
    public readonly SocialStats mStats = new(br);
    /// <summary>
    /// Can be replaced, unlike the fields above, so a change of status needs no new FriendInfo.
    /// </summary>
    public SocialStatus mStatus = new(br);
}

/// <summary>A friend request to the player.</summary>
public class FriendApply(NetReader br)
{
    public readonly uint mGUID = br.U32();
    public readonly string mName = br.Text(Defines.MAX_PLAYER_NAME_WSTR);
}

/// <summary>The player's friends and friend requests. Players are known by the sub part of their DUID.</summary>
public class Social
{
    /// <summary>A friend request from the player that has not been answered yet.</summary>
    public record FriendApplied(uint mGUID, string mName);

    private readonly OrderedDictionary<uint, FriendInfo> mFriendList = [];
    /// <summary>
    /// A second request from the same GUID replaces the first and keeps its place in the order.
    /// </summary>
    private readonly OrderedDictionary<uint, FriendApply> mFriendApplyList = [];
    private readonly List<FriendApplied> mFriendAppliedList = [];

    // ---------- friends

    public FriendInfo? GetFriend(uint guid) => mFriendList.GetValueOrDefault(guid);
    public bool IsFriend(uint guid) => mFriendList.ContainsKey(guid);
    /// <summary>
    /// Goes through all friends, as only the GUID is a key.
    /// </summary>
    public bool IsFriend(string name) => mFriendList.Values.Any(friend => IsSame(friend.mStats.mName, name));
    public void AddFriend(FriendInfo friend) => mFriendList[friend.mGUID] = friend;
    public void RemoveFriend(uint guid) => mFriendList.Remove(guid);
    /// <summary>
    /// A live view of the dictionary: adding or removing friends while looping over it makes the
    /// loop throw.
    /// </summary>
    public IReadOnlyCollection<FriendInfo> GetFriends() => mFriendList.Values;
    public int GetNumFriends() => mFriendList.Count;
    /// <summary>
    /// Whatever is not offline counts, so friends in a queue or in a battle are included.
    /// </summary>
    public int GetNumFriendsOnline() => mFriendList.Values.Count(friend => friend.mStatus.mStatus != SocialStatusType.SST_OFFLINE);
    public void ClearFriends() => mFriendList.Clear();

    /// <summary>The name of a friend; "" for anybody else.</summary>
    public string GetPlayerNameFromCache(uint guid) => GetFriend(guid)?.mStats.mName ?? "";

    // ---------- requests to the player

    public bool HasFriendApply(uint guid) => mFriendApplyList.ContainsKey(guid);
    public void AddFriendApply(FriendApply apply) => mFriendApplyList[apply.mGUID] = apply;
    public void RemoveFriendApply(uint guid) => mFriendApplyList.Remove(guid);
    public IReadOnlyCollection<FriendApply> GetFriendApplies() => mFriendApplyList.Values;
    public void ClearFriendApplies() => mFriendApplyList.Clear();

    // ---------- requests from the player

    public bool IsFriendApplied(uint guid) => mFriendAppliedList.Exists(applied => applied.mGUID == guid);
    public bool IsFriendApplied(string name) => mFriendAppliedList.Exists(applied => IsSame(applied.mName, name));

    /// <summary>
    /// Both removals are needed to keep GUIDs and names unique in the list, since each may match a
    /// different entry. With (7, "Ann") and (9, "Bob") stored, adding (7, "bob") drops both and
    /// leaves only (7, "bob").
    /// </summary>
    public void AddFriendApplied(uint guid, string name)
    {
        RemoveFriendApplied(guid);
        RemoveFriendApplied(name);
        mFriendAppliedList.Add(new FriendApplied(guid, name));
    }

    public void RemoveFriendApplied(uint guid) => mFriendAppliedList.RemoveAll(applied => applied.mGUID == guid);
    public void RemoveFriendApplied(string name) => mFriendAppliedList.RemoveAll(applied => IsSame(applied.mName, name));

    /// <summary>
    /// Ignores case without regard to the system's language, so "Ann" and "ANN" are the same player
    /// everywhere.
    /// </summary>
    private static bool IsSame(string name, string other) => name.Equals(other, StringComparison.OrdinalIgnoreCase);
}
