/*
 * Takes units through damage, being down, bleeding, revival, death and return. SmallBattle places
 * them 10 apart along X, in the order of their teams, and distances and walks are checked against
 * that. Whether a unit goes down or dies depends on the mode and on teammates still standing, so
 * the team list of each test decides what a deadly hit does. Time passes only through Frames, and
 * packets are used where the server has the last word.
 */
using static Vorrelund.Tests.Wire;

namespace Vorrelund.Tests;

public class UnitDeathTests
{
    /// <summary>A mode, the teams, and what becomes of the first unit when it loses all its health.</summary>
    [Theory]
    [InlineData(BattleMode.BM_STANDARD, new ushort[] { 1, 1, 2 }, Unit.DeathState.DOWN)]
    [InlineData(BattleMode.BM_STANDARD, new ushort[] { 1, 2, 2 }, Unit.DeathState.DEAD)]
    [InlineData(BattleMode.BM_DEATHMATCH, new ushort[] { 1, 1, 2 }, Unit.DeathState.DEAD)]
    public void WhoHasATeammateOnHisFeetOnlyGoesDown(BattleMode mode, ushort[] teams, Unit.DeathState state)
    {
        using var battle = new SmallBattle(teams, mode);
        var unit = battle.Units[0];
        unit.Move(0);
        // False as long as health is left, true for the hit that takes the last of it, and false
        // again for a hit on one who is already down or dead.
        Assert.False(unit.TakeDamage(unit.GetHealth() - 1, 0, false));
        Assert.True(unit.TakeDamage(1, 0, false));
        Assert.Equal(state, unit.GetDeathState());
        Assert.Equal(state == Unit.DeathState.DOWN ? unit.GetData().mMaxDownHealth : 0, unit.GetHealth());
        Assert.False(unit.TakeDamage(1, 0, false));

        // The walk began before the hit and goes on: one second at crawling speed for who is down,
        // none for the dead.
        battle.Frames(60);
        bool crawls = unit.IsDown();
        Assert.Equal(crawls ? unit.GetData().mDownSpeed * Defines.UNIT_SPEED_FACTOR : 0, unit.GetPosition().Z, 0.2f);
    }

    [Fact]
    public void TheShieldIsHitFirstAndHealthNeverLeavesItsBounds()
    {
        using var battle = new SmallBattle([1, 2]);
        var unit = battle.Units[0];
        unit.GetStats().mShield = 20;
        unit.TakeDamage(15, 0, false);
        Assert.Equal((100, 5), (unit.GetHealth(), unit.GetShield()));
        // The shield takes the 5 it has left and the other 25 come off the health.
        unit.TakeDamage(30, 0, false);
        Assert.Equal((75, 0), (unit.GetHealth(), unit.GetShield()));
        unit.Heal(10);
        Assert.Equal(85, unit.GetHealth());
        unit.Heal(1000);
        Assert.Equal(100, unit.GetHealth());
        // With the state locked, health falls to 0 and the unit neither goes down nor dies.
        Assert.False(unit.TakeDamage(1000, 0, lockDeathState: true));
        Assert.Equal((0, true), (unit.GetHealth(), unit.IsAlive()));
    }

    [Fact]
    public void WhoIsDownBleedsUntilSomebodyHelps()
    {
        using var battle = new SmallBattle([1, 1, 2]);
        var (unit, helper) = (battle.Units[0], battle.Units[1]);
        unit.TakeDamage(1000, 0, false);
        // One second of bleeding.
        battle.Frames(4, 0.25f);
        float health = unit.GetMaxDownHealth() - unit.GetData().mDownHealthLossSpeed;
        Assert.Equal(health, unit.GetHealth(), 0.001f);
        // The helper stands exactly 10 away, so the limit itself still counts.
        Assert.Equal([unit], helper.GetDownTeammatesNearby(10));
        Assert.Empty(helper.GetDownTeammatesNearby(9.9f));

        helper.ReviveBegin(unit);
        // In two seconds of help no health is lost, and both sides count the same time.
        battle.Frames(8, 0.25f);
        Assert.Equal((health, 2, 2), (unit.GetHealth(), unit.GetBeingRevivedDelta(), helper.GetRevivingDelta()));
        Assert.True(helper.IsOperatorBlocked() && helper.IsCasting());
        // Who is already being helped is not offered a second time.
        Assert.Empty(battle.Units[1].GetDownTeammatesNearby(10));
        helper.ReviveInterrupt();
        Assert.False(unit.IsBeingRevived() || helper.IsReviving() || helper.IsOperatorBlocked());

        // Fifty seconds after the help broke off, the health has run out, but the unit stays down
        // and does not die by itself. It can still be revived.
        battle.Frames(200, 0.25f);
        Assert.Equal((0, true), (unit.GetHealth(), unit.IsDown()));
        helper.ReviveBegin(unit);
        helper.ReviveEnd();
        Assert.Equal((unit.GetData().mReviveHealth, true), (unit.GetHealth(), unit.IsAlive()));
        Assert.False(unit.IsOperatorBlocked());
        // Another second shows that the bleeding has stopped for good.
        battle.Frames(4, 0.25f);
        Assert.Equal(unit.GetData().mReviveHealth, unit.GetHealth());
    }

    /// <summary>Units 1 and 2 are one team, 3 is another; 0 is nobody.</summary>
    [Theory]
    [InlineData(0, 1, 1)]
    [InlineData(0, 0, 0)]
    [InlineData(1, 0, 1)]
    [InlineData(1, 2, 1)]
    [InlineData(1, 3, 3)]
    public void TheCreditForAKill(int knockdown, int attacker, int killer)
    {
        using var battle = new SmallBattle([1, 2, 2, 3]);
        battle.Units[0].SetKnockdown(Who(knockdown));
        Assert.Equal(Who(killer), battle.Units[0].CalcKiller(Who(attacker)));

        Unit? Who(int index) => index == 0 ? null : battle.Units[index];
    }

    [Fact]
    public void TheNearestEnemyStands()
    {
        using var battle = new SmallBattle([1, 1, 2, 2, 3]);
        var unit = battle.Units[0];
        // The teammate at 10 does not count, so the nearest enemy is at 20, and a reach of 19
        // finds none.
        Assert.Equal(battle.Units[2], unit.GetNearstEnemy(20));
        Assert.Null(unit.GetNearstEnemy(19));
        // He has a teammate standing and only goes down, but that is enough to be passed over for
        // the next one, at 30.
        battle.Units[2].TakeDamage(1000, 0, false);
        Assert.Equal(battle.Units[3], unit.GetNearstEnemy(100));
    }

    [Fact]
    public void WhoDiesLeavesTheWayFreeAndComesBackWhole()
    {
        using var battle = new SmallBattle([1, 2]);
        var (unit, other) = (battle.Units[0], battle.Units[1]);
        unit.SetKnockdown(other);
        battle.Frames(60);
        // There is no teammate, so this is death, and the time survived stops at the one second
        // played.
        unit.TakeDamage(1000, 0, false);
        Assert.Equal(1, unit.GetCombatant()!.GetBattleScore().mTimeSurvived, 0.001f);
        unit.GetUnitSceneObj()!.Destroy();      // as when the map is loaded after his death
        unit.Load();
        other.Move(-90);
        battle.Frames(120);
        // The other starts at 10 and has walked through the body without moving it.
        Assert.True(other.GetPosition().X < -1);
        Assert.Equal(0, unit.GetPosition().X);

        unit.Respawn();
        Assert.Equal((100, true, true), (unit.GetHealth(), unit.IsAlive(), unit.GetKnockdown() == null));
        other.Move(90);
        // On the way back he pushes the unit along, since its body blocks again.
        battle.Frames(120);
        Assert.True(unit.GetPosition().X > 1, "Who has come back is in the way again.");
    }

    [Fact]
    public void InADeathmatchThePlayerWaitsForHisReturn()
    {
        using var battle = new SmallBattle([1, 2], BattleMode.BM_DEATHMATCH);
        // In this mode death opens the screen for the return, not the one that ends the match, and
        // the return closes it.
        battle.Hear(Packet(NetMessage.MSG_UNIT_DIE, BattleWire.Mine));
        Assert.Null(GUISystem.Instance.GetEntity<GUIEntityPostmortem>());
        Assert.NotNull(GUISystem.Instance.GetEntity<GUIEntityRespawn>());
        battle.Hear(Packet(NetMessage.MSG_UNIT_RESPAWN, BattleWire.Mine, BattleWire.Status(80), new byte[6]));
        Assert.Null(GUISystem.Instance.GetEntity<GUIEntityRespawn>());
    }

    /// <summary>A unit dies by the server's word, whatever its health and shield come to in sum.</summary>
    [Fact]
    public void WhomTheServerDeclaresDeadIsDead()
    {
        using var battle = new SmallBattle([1, 2]);
        var unit = battle.Units[0];
        // Fractions such as 0.37 and 4.3 are not exact as floats, so a sum taken off again might
        // leave a tiny rest. The many pairs try this, some of them without a shield. Respawn
        // brings the unit back to life for the next round.
        for (int i = 1; i < 200; i++)
        {
            unit.GetStats().mHealth = i * 0.37f;
            unit.GetStats().mShield = i % 7 * 4.3f;
            battle.Hear(Packet(NetMessage.MSG_UNIT_DIE, unit.GetID()));
            Assert.True(unit.IsDead());
            unit.Respawn();
        }
    }

    [Fact]
    public void BeforeTheBeginNobodyIsHurt()
    {
        // The battle is not running yet, so even 1000 damage leaves the health at 100.
        using var battle = new SmallBattle([1], running: false);
        Assert.False(battle.Units[0].TakeDamage(1000, 0, false));
        Assert.Equal(100, battle.Units[0].GetHealth());
    }
}
