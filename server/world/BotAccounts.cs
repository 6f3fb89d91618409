namespace Vorrelund.Server;

/// <summary>
/// Bots keep their results as players do, in accounts that nobody logs in to. So they stand on the leaderboards, have a card and can be friends.
/// </summary>
internal static class BotAccounts
{
    /// <summary>The ids of bots lie below those of players.</summary>
    private const uint FirstId = 60000;

    /// <summary>A bot's account, which is created when it is first needed.</summary>
    internal static Account Get(WorldServer world, BotData bot)
    {
        if (world.Accounts.Find(FirstId + bot.mKind) is not { } account)
        {
            long now = world.Calendar.Now;
            account = new Account { Id = FirstId + bot.mKind, IsBot = true, Created = now, Player = new PlayerRecord { Created = now } };
            world.Accounts.Add(account);
            new Goods(account).Give(RewardType.RT_CHARACTER, account.Player.SelectedCharacter, 1);
            Rankings.Renew(account.Player.Ranking, world.Calendar);
        }
        account.Player!.Name = Utility.GetText(bot.mName);       // the servers may speak another language by now
        return account;
    }

    /// <summary>The bot with this name, or one that looks like it; null if there is none.</summary>
    internal static BotData? FindByName(string name)
    {
        string look = PlayerNameRules.GetLook(name);
        return BotDataManager.Instance.GetDataList().Values.FirstOrDefault(bot => PlayerNameRules.GetLook(Utility.GetText(bot.mName)) == look);
    }
}
