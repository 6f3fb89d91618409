using static Vorrelund.NetMessage;

namespace Vorrelund.Tests;

public sealed class ZombieBattleTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoBeatsTheLastWaveWins(bool badLine)
    {
        using var match = new Match(BattleMode.BM_ZOMBIE, seed: 6);
        if (badLine) match.SpoilLine();
        match.PlayToTheEnd();
        match.Guest.AssertHeard(
            MSG_ZOMBIE_WAVE_COUNTDOWN, MSG_LOOT_SPAWN, MSG_CREATURE_SPAWN, MSG_CREATURE_PATH, MSG_CREATURES_STATUS, MSG_CREATURE_TARGET,
            MSG_BULLET_HIT_CREATURE, MSG_CREATURE_EXPIRE);

        var (player, account) = (match.Guest.Player, match.Guest.Player.Player);
        Assert.Equal(((BattleZombie)match.Guest.Battle).GetMaxWave(), player.Score.Rank!.Value);
        Assert.Equal((1u, 1u, (uint)player.Score.Kills), (account.ZombieBattlesOfDay, account.Zombie.Wins, account.Zombie.Kills));
    }

    [Fact]
    public void WhoFallsInTheFirstWaveHasWonNoPlace()
    {
        using var match = new Match(BattleMode.BM_ZOMBIE, seed: 7);
        match.AtServer(battle => battle.Bots.ForEach(bot => bot.Dazzle(9999)));
        match.Until(() => match.Guest.Battle.GetState() == Battle.State.ENDED, "the creatures win", seconds: 200);
        match.Check();
        match.Guest.AssertHeard(MSG_CREATURE_MELEE, MSG_CREATURE_MELEE_HIT_UNIT);

        var account = match.Guest.Player.Player;
        Assert.Equal((0, 1u, 0u), (match.Guest.Player.Score.Rank, account.Zombie.Battles, account.Zombie.Wins));
        match.AtWorld(_ => Assert.All(account.Quests,
            quest => Assert.Equal(QuestDataManager.Instance.GetData(quest.Kind)!.mObjective.mData >= 50, quest.Progress == 1)));
    }
}
