using Vorrelund.Server;

namespace Vorrelund.Tests;

public class BookingTests
{
    [Fact]
    public void ScoresAreAddedToCardsAndBoardsOfPlayersAndBots()
    {
        using var match = new Match(BattleMode.BM_SURVIVAL_SQUAD, seed: 1, prepare: player =>
        {
            player.Squad = new() { Kills = 10, MostKills = 4, Damage = 900, MostDamage = 100, Healed = 5 };
            player.Ranking.Month.Counts = [0, 0, 0, 0, 0, 0, 2, 4, 10];
        });
        var bot = match.Truth.Bots[0];
        match.AtServer(battle =>
        {
            var score = battle.Players[0].Score;
            (score.Kills, score.Damage, score.Healed, bot.Score.Kills, bot.Score.Damage) = (3, 250, 40, 7, 600);
            battle.Settle();
        });
        match.Wait(0.1f);

        match.AtWorld(world =>
        {
            var player = world.Visitors.Single().Player;
            var other = BotAccounts.Get(world, bot.Identity).Player!;
            var squad = player.Squad;
            Assert.Equal((13u, 4u, 1150f, 250f, 45f), (squad.Kills, squad.MostKills, squad.Damage, squad.MostDamage, squad.Healed));
            Assert.Equal([0, 0, 0, 0, 0, 0, 0, 3, 3], player.Ranking.Day.Counts);
            Assert.Equal([0, 0, 0, 0, 0, 0, 2, 4, 13], player.Ranking.Month.Counts);
            Assert.Equal((1u, 7u, 600f, 7u), (other.Squad.Battles, other.Squad.Kills, other.Squad.Damage, other.Ranking.Day.Counts[7]));
        });
    }
}
