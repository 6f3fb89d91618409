using static Vorrelund.NetMessage;

namespace Vorrelund.Tests;

/// Whole battles, played with keys and mouse. Every five seconds the game and the server must agree on everything.
public sealed class WholeBattleTests
{
    /// Without these a battle in which nothing happens would pass.
    private static readonly NetMessage[] sOfEveryBattle =
    [
        MSG_LOOTS_SPAWN, MSG_LOOT, MSG_DROP_ALL, MSG_OPEN_DOOR, MSG_SWITCH_WEAPON, MSG_BULLETS_FIRE, MSG_BULLET_HIT_UNIT, MSG_RELOADED, MSG_USE,
        MSG_FIRST_BLOOD, MSG_BATTLE_END,
    ];

    [Theory]
    [InlineData(BattleMode.BM_SURVIVAL_SOLO, 1, false, new[] { MSG_UNITS_POISION, MSG_AIRDROP_LANDED, MSG_LOOT_SPAWN })]
    [InlineData(BattleMode.BM_SURVIVAL_DUO, 2, false, new[] { MSG_REVIVE_BEGIN })]
    [InlineData(BattleMode.BM_SURVIVAL_SQUAD, 3, true, new[] { MSG_REVIVE_BEGIN })]
    [InlineData(BattleMode.BM_STANDARD, 4, false, new[] { MSG_VEHICLES_SPAWN })]
    public void GameAndServerAgreeToTheEnd(BattleMode mode, int seed, bool badLine, NetMessage[] expected)
    {
        using var match = new Match(mode, seed);
        if (badLine) match.SpoilLine();
        Play(match);
        match.Guest.AssertHeard([.. sOfEveryBattle, .. expected]);
        Assert.DoesNotContain(MSG_UNIT_CHEAT_FIX, match.Guest.Heard.Keys);
    }

    private static void Play(Match match)
    {
        match.Script = match.Guest.Autopilot();
        match.Until(() => match.Guest.Battle.GetState() == Battle.State.ENDED, "the battle ends", seconds: 200);
        match.Check();
    }

    [Fact]
    public void ADeathmatchGoesToItsGoalAndTheDeadComeBack()
    {
        using var match = new Match(BattleMode.BM_DEATHMATCH, seed: 5);
        match.AtServer(battle => battle.Harm.Kill(match.Guest.Player));
        match.Until(() => match.Guest.Unit.IsDead(), "he dies");
        match.Until(() => match.Guest.Unit.GetWeapon() is ItemGun && match.Guest.Unit.IsAlive(), "he is back with a gun", seconds: 6);
        Play(match);
        match.Guest.AssertHeard(MSG_UNIT_RESPAWN, MSG_LOOT_SPAWN, MSG_BULLET_HIT_UNIT, MSG_VEHICLES_SPAWN);

        var (battle, team) = ((BattleDeathmatch)match.Guest.Battle, match.Guest.Unit.GetTeam());
        Assert.Equal(battle.GetGoal(), Math.Max(battle.GetScore(team), battle.GetOppositeScore(team)));
        match.Guest.Do(_ => Assert.Equal(battle.GetOppositeScore(team).ToText(),
            Scene.Canvas.Search("BattleDeathmatch")!.Get<Text>("Score_1").Content));
        var record = match.Guest.Player.Player.Deathmatch;
        Assert.Equal((1u, battle.GetScore(team) == battle.GetGoal() ? 1u : 0), (record.Battles, record.Wins));
    }

    [Fact]
    public void TheClockEndsADeathmatchAndATieGoesToTheFirstTeam()
    {
        using var match = new Match(BattleMode.BM_DEATHMATCH, seed: 5, pace: 3);
        match.AtServer(battle =>
        {
            foreach (var bot in battle.Bots) bot.Dazzle(9999);
            battle.Harm.Kill(battle.Bots[0]);
            battle.Harm.Kill(battle.Bots[^1]);
        });
        match.Until(() => match.Guest.Battle.GetState() == Battle.State.ENDED, "the time is up", seconds: 95);
        match.Check();
        Assert.Equal(1, match.Guest.Player.Score.Rank);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoBeatsTheLastWaveWins(bool badLine)
    {
        using var match = new Match(BattleMode.BM_ZOMBIE, seed: 6);
        if (badLine) match.SpoilLine();
        Play(match);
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
