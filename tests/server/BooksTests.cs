using System.Text.Json;
using Vorrelund.Server;

namespace Vorrelund.Tests;

/// What the game believes to own after each answer is what the servers have written down: the next login brings the same.
public sealed class BooksTests : IDisposable
{
    private static readonly JsonSerializerOptions sFields = new() { IncludeFields = true };

    private readonly string mServersFolder = Directory.CreateTempSubdirectory("Servers").FullName;
    private readonly string mPlayerFolder = Directory.CreateTempSubdirectory("Player").FullName;

    public void Dispose()
    {
        Directory.Delete(mServersFolder, recursive: true);
        Directory.Delete(mPlayerFolder, recursive: true);
    }

    private static LocalPlayer Player => LocalPlayer.Instance;
    private static Depot Depot => Player.GetDepot();
    private static long Silver => Player.GetMoney(CurrencyType.CRT_SILVER);
    private static long Gold => Player.GetMoney(CurrencyType.CRT_GOLD);

    /// A rich player, who is asked after for what he owns when he has left.
    private void Play(Action<Account> prepare, Action<Visit> play)
    {
        using (var visit = new Visit(mServersFolder, mPlayerFolder)) visit.ChooseName("Maya");
        var accounts = new Accounts(mServersFolder);
        prepare(accounts.FindPlayer("Maya")!);
        accounts.Save();

        string[] owned;
        using (var visit = new Visit(mServersFolder, mPlayerFolder))
        {
            visit.Until(() => Visit.IsLoaded);
            play(visit);
            owned = Owned();
        }
        using (var visit = new Visit(mServersFolder, mPlayerFolder))
        {
            visit.Until(() => Visit.IsLoaded);
            Assert.Equal(owned, Owned());
        }
    }

    private static string[] Owned()
    {
        var info = Player.GetPlayerInfo();
        info.mOnlineTimeDaily = 0;
        return [.. new object[]
        {
            info, Gold, Player.GetAccountInfo().mFirstRechargeStatus, Depot.GetChests(), Depot.GetChips(), Depot.GetBadges(), Depot.GetSkins(),
            Depot.GetWarehouseItems(), Player.GetCharacterManager().GetCharacters(), Player.GetCharacterSkinManager().GetSkins(),
            Player.GetSkinApplyManager().GetSkins(), Player.GetQuestManager().GetQuests(), Player.GetMailManager().GetMails(),
        }.Select(one => JsonSerializer.Serialize(one is IEnumerable<object> all ? all.Select(Instance) : one, sFields))];

        static object Instance(object owned) => owned.GetType().GetMethod("GetInstance")?.Invoke(owned, null) ?? owned;
    }

    private static NetPacket Buy(uint chest, int batch) => new NetPacket(NetMessage.MSG_CHEST_PURCHASE).Push(chest).Push((ushort)batch);

    [Fact]
    public void ChestsCostWhatTheGameSaysAndGiveWhatTheyShow() => Play(account =>
    {
        account.Gold = 1000 + 100 + 12 * 60;
        account.Player!.Money[0] = 0;
        account.Player.Chests.Clear();
    }, visit =>
    {
        visit.Ask(new NetPacket(NetMessage.MSG_CURRENCY_EXCHANGE).Push((ushort)4));
        visit.Ask(new NetPacket(NetMessage.MSG_CURRENCY_EXCHANGE).Push((ushort)5));
        Assert.Equal((240000, 820), (Silver, Gold));

        var tin = ChestDataManager.Instance.GetData(10001)!;
        for (int i = 0; i < 3; i++)
        {
            var (silver, price) = (Silver, Player.GetChestPrice(tin).Item2);
            visit.Ask(Buy(10001, 0));
            Assert.Equal(silver - price, Silver);
        }
        Assert.Equal((1389, 3), (Player.GetChestPrice(tin).Item2, Depot.GetChests().Count));

        visit.Ask(Buy(20001, 1));
        visit.Ask(Buy(20001, 1));                       // there is no gold for ten more
        visit.Ask(Buy(20001, 2));
        visit.Ask(Buy(10004, 0));                       // not for sale
        visit.Ask(Buy(9, 0));
        Assert.Equal((220, 11, 60), (Gold, Depot.GetNumChests(20001), Player.GetMoney(CurrencyType.CRT_NORMAL_5) - 20));

        while (Depot.GetChests() is [var chest, ..])
        {
            var (skins, count) = (Depot.GetSkins().Count, Depot.GetChests().Count);
            visit.Ask(new NetPacket(NetMessage.MSG_CHEST_OPEN).Push(chest.GetInstance().mID));
            Assert.Equal(count - 1, Depot.GetChests().Count);
            if (Player.GetPlayerInfo().mChestPremiumOpenTimes[0] == 10 && skins < Depot.GetSkins().Count)
                Assert.Equal(4, SkinDataManager.Instance.GetData(Depot.GetSkins()[^1].GetInstance().mStats.mKind)!.mQuality);
        }
        Assert.Equal(11u, Player.GetPlayerInfo().mChestPremiumOpenTimes[0]);
        visit.Ask(new NetPacket(NetMessage.MSG_CHEST_OPEN).Push(1u));
        Assert.Empty(Log.Problems);
    });
}
