using static Vorrelund.Tests.Wire;

namespace Vorrelund.Tests;

public class KillTests
{
    /// <summary>
    /// Five units are in the teams 1, 1, 2, 2 and 3. The first attacker knocks unit 1 down, the second finishes it; 0 is an open wound.
    /// Then come the unit that has the kill, and whether the kill counts against it.
    /// </summary>
    [Theory]
    [InlineData(new[] { 3, 0 }, 3, false)]
    [InlineData(new[] { 3, 4 }, 3, false)]
    [InlineData(new[] { 3, 5 }, 5, false)]
    [InlineData(new[] { 2, 0 }, 2, true)]
    [InlineData(new[] { 1, 0 }, 1, true)]
    [InlineData(new[] { 0, 5 }, 5, false)]
    [InlineData(new[] { 0, 0 }, 0, false)]
    public void TheKillBelongsToWhomHeOwesIt(int[] attackers, int killer, bool ally)
    {
        using var battle = new SmallBattle([1, 1, 2, 2, 3]);
        var victim = battle.Units[0];
        foreach (int attacker in attackers)
        {
            float damage = victim.GetHealth();
            battle.Battle.HandleUnitDamaged(Unit(attacker), victim, damage, victim.TakeDamage(damage, 0, false));
        }
        Assert.True(victim.IsDead());
        Assert.Same(Unit(killer), victim.GetKiller());
        foreach (var unit in battle.Units)
        {
            var score = unit.GetCombatant()!.GetBattleScore();
            Assert.Equal((unit == Unit(killer) && !ally ? 1 : 0, unit == Unit(killer) && ally ? 1 : 0), (score.mKills, score.mAlliesKills));
        }

        Unit? Unit(int number) => number == 0 ? null : battle.Units[number - 1];
    }

    /// <summary>The last who stood takes those with him whom nobody can help any more. They go to whoever knocked them down.</summary>
    [Fact]
    public void NobodyLiesAloneForLong()
    {
        using var battle = new SmallBattle([1, 1, 1, 2, 3]);
        var units = battle.Units;
        foreach (var (victim, attacker) in new[] { (0, 3), (1, 4) })
            battle.Battle.HandleUnitDamaged(units[attacker], units[victim], 100, units[victim].TakeDamage(100, 0, false));
        Assert.Equal(2, units.Count(unit => unit.IsDown()));

        battle.Hear(Packet(NetMessage.MSG_UNIT_DIE, 503u));
        Assert.Equal([true, true, true, false, false], units.Select(unit => unit.IsDead()));
        Assert.Equal([units[3], units[4], null], units.Take(3).Select(unit => unit.GetKiller()));
        Assert.Equal([1, 1], units.Skip(3).Select(unit => (int)unit.GetCombatant()!.GetBattleScore().mKills));
    }
}
