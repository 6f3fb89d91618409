/*
 * Gives the servers a past for windows about other players. Prepare gathers the bots and one
 * player with a long name, lets Invent make up figures for them and for the account, and then adds
 * friends and yesterday's ranks. The ranks are sorted from invented counts, so they must come
 * last. The random numbers have a fixed seed; a draw added or moved changes those after it.
 */
using Vorrelund.Server;

namespace Vorrelund.Gallery;

/// <summary>A window about other players, at servers where the player and all bots have been fighting for some weeks.</summary>
public abstract class CompanyExhibit : OnlineExhibit
{
    protected const string LongestName = "MaximilianTheFox";

    private protected override void Prepare(Account account, WorldServer world)
    {
        var random = new Random(7);
        var bots = BotDataManager.Instance.GetDataList().Values.Select(bot => BotAccounts.Get(world, bot));
        Account[] others = [AddPlayer(world, LongestName), .. bots];
        foreach (var one in others.Prepend(account)) Invent(one, world.Calendar, random);
        account.Player!.Friends.AddRange(others.Take(12).Select(friend => friend.Id));

        // Sorts by the first count of mode 0, highest first, so index 0 becomes rank 1. The sort
        // is stable: on a tie the account itself, which is prepended, stays ahead.
        var ranked = others.Prepend(account).OrderByDescending(one => one.Player!.Ranking.FormerDay.Counts[0]);
        foreach (var (index, one) in ranked.Index()) one.Player!.Ranking.FormerRanks[(int)LeaderboardType.LT_WINS_SOLO_DAILY] = (ushort)(index + 1);
        account.Player.Ranking.FormerRanks[(int)LeaderboardType.LT_WEALTH] = 37;
    }

    private static void Invent(Account account, Calendar calendar, Random random)
    {
        var player = account.Player!;
        new Goods(account).AddExperience(random.Next(8000, 30000));
        Rankings.Renew(player.Ranking, calendar);
        foreach (var (period, days) in new[] { (player.Ranking.Day, 1u), (player.Ranking.FormerDay, 1u), (player.Ranking.Month, 20u) })
            for (int mode = 0; mode < period.Battles.Length; mode++)
            {
                period.Battles[mode] = 12 * days;
                // Three counts per mode lie side by side, so mode 2 fills Counts[6] to Counts[8].
                // The middle one is not scaled by days; the first reaches at most 8 * 20 = 160 for
                // the month.
                new[] { Any(0, 9) * days, Any(2, 12), Any(12, 60) * days }.CopyTo(period.Counts, mode * 3);
            }
        player.Solo = InventRecord();
        player.Squad = InventRecord();
        (player.Characters[0].SoloBattles, player.Characters[0].SoloWins) = (player.Solo.Battles, player.Solo.Wins);
        foreach (var ladder in new[] { player.SoloLadder, player.SquadLadder })
        {
            // The points are raised first, as the rank is looked up from them.
            ladder.Points += Any(1000, 9000);
            ladder.Rank = ladder.BestRank = LadderDataManager.Instance.GetRank(ladder.Points);
        }

        // The upper bound is left out: Any(9, 30) gives 9 to 29.
        uint Any(int least, int most) => (uint)random.Next(least, most);
        // The ranges keep the record plausible: at most 29 wins, 40 to 69 top places and at least
        // 180 battles.
        BattleRecord InventRecord() => new()
        {
            Battles = Any(180, 240), Wins = Any(9, 30), TopPlaces = Any(40, 70), Rating = Any(9000, 16000), Kills = Any(300, 700), MostKills = 11,
            Damage = 61250, MostDamage = 1340, SecondsSurvived = 71000, MostSecondsSurvived = 640,
            Travelled = 293000, MostTravelled = 3120, Healed = 18400,
        };
    }
}
