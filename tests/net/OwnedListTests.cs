/*
 * Sends each list of the table through one link and counts what the player then holds. The packets
 * are built from the row: its message, the bytes of a record and a way to count. A list must come
 * together from parts, give way to a later whole one, outlast a packet that is too short, and
 * become empty.
 */
namespace Vorrelund.Tests;

/// <summary>The lists that follow the login.</summary>
public class OwnedListTests
{
    private static LocalPlayer Player => LocalPlayer.Instance;

    /// <summary>
    /// Size is the bytes of one record. Count is a function so that it looks again after each
    /// message.
    /// </summary>
    private record List(ushort ID, int Size, Func<int> Count, bool InParts = true);

    private static readonly List[] sLists =
    [
        new(181, 36, () => Player.GetCharacterManager().GetCharacters().Count, InParts: false),
        new(184, 4, () => Player.GetCharacterSkinManager().GetSkins().Count, InParts: false),
        new(188, 8, () => Player.GetDepot().GetChests().Count),
        new(192, 12, () => Player.GetDepot().GetChips().Count),
        new(196, 30, () => Player.GetDepot().GetBadges().Count),
        new(204, 40, () => Player.GetDepot().GetSkins().Count),
        new(210, 8, () => Player.GetSkinApplyManager().GetSkins().Count, InParts: false),
        new(213, 50, () => Player.GetSocial().GetNumFriends(), InParts: false),
        new(215, 38, () => Player.GetSocial().GetFriendApplies().Count),
        new(241, 17, () => Player.GetQuestManager().GetQuests().Count, InParts: false),
        new(247, 711, () => Player.GetMailManager().GetNumMails()),
        new(253, 16, () => Player.GetRechargeManager().GetRecharges().Count),
        new(275, 12, () => Player.GetDepot().GetWarehouseItems().Count),
    ];

    [Fact]
    public void EachListIsReadWholeAndReplacesTheFormerOne()
    {
        using var account = new AccountLink();
        foreach (var list in sLists)
        {
            if (list.InParts)
            {
                // For a list in parts the first number is 1 for the first part, 0 for one between,
                // 2 for the last and 3 for a part that is both. Here 2, 1 and 1 records make 4.
                account.Hear(list.ID, 1u, 2u, Records(list, 1, 2));
                account.Hear(list.ID, 0u, 1u, Records(list, 3));
                account.Hear(list.ID, 2u, 1u, Records(list, 4));
                Assert.Equal((list, 4), (list, list.Count()));
            }
            object[] head = list.InParts ? [3u, 2u] : [2u];
            account.Hear(list.ID, [.. head, Records(list, 5, 6)]);
            Assert.Equal((list, 2), (list, list.Count()));

            // One byte is missing: for records of 36 bytes, 71 come where 72 are announced. The
            // link ends, and the two records from before stay.
            account.Hear(list.ID, [.. head, Records(list, 7, 8)[1..]]);
            Assert.True(AccountLink.IsLost, $"{list} was shorter than its records");
            Assert.Equal(2, list.Count());
            account.Connect(Wire.Noon);

            account.Hear(list.ID, list.InParts ? [3u, 0u] : [0u]);
            Assert.Equal((list, 0), (list, list.Count()));
        }
    }

    /// <summary>So many records of a list, each of which begins with its id.</summary>
    private static byte[] Records(List list, params byte[] ids) => [.. ids.SelectMany(id => new byte[list.Size - 1].Prepend(id))];
}
