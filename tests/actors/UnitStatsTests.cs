using static Vorrelund.Tests.Wire;

namespace Vorrelund.Tests;

public class UnitStatsTests
{
    private const uint Hedgehog = 1, Otter = 2;

    [Fact]
    public void AurasChangeTheSpeedAsLongAsTheyLast()
    {
        using var battle = new SmallBattle([1]);
        var unit = battle.Units[0];
        float speed = unit.GetSpeed();

        unit.InsertAura(new Aura(AuraType.ART_SPEED_UP, 5, 0.2f));
        unit.InsertAura(new Aura(AuraType.ART_SPEED_DOWN, 0, 0.1f));
        Assert.Equal(speed * 1.1f, unit.GetSpeed(), 0.001f);
        unit.InsertAura(new Aura(AuraType.ART_SPEED_UP, 5, 0.3f));
        Assert.Equal(speed * 1.2f, unit.GetSpeed(), 0.001f);

        // Its time ends exactly on 0.
        battle.Frames(19, 0.25f);
        Assert.True(unit.HasAura(AuraType.ART_SPEED_UP));
        battle.Frames(1, 0.25f);
        Assert.False(unit.HasAura(AuraType.ART_SPEED_UP));
        Assert.Equal(speed * 0.9f, unit.GetSpeed(), 0.001f);
        unit.RemoveAura(AuraType.ART_SPEED_DOWN);
        Assert.Equal(speed, unit.GetSpeed(), 0.001f);
    }

    [Fact]
    public void AnAuraGrowsUpToItsLimit()
    {
        using var battle = new SmallBattle([1]);
        foreach (float amount in new[] { 0.1f, 0.2f, 0.3f, 0.3f })
        {
            battle.Units[0].StackAura(new Aura(AuraType.ART_RIFLE_DAMAGE, 4, 0.1f), 0.3f);
            Assert.Equal(amount, battle.Units[0].GetAura(AuraType.ART_RIFLE_DAMAGE)!.GetMisc(), 0.0001f);
        }
    }

    [Fact]
    public void TheAuraRecordByteByByte()
    {
        var aura
            = new Aura(new NetReader(Packet(NetMessage.MSG_AURA_ADD, new byte[] { 3, 0, 0, 0, 0, 0, 0xA0, 0x40, 0, 0, 0x20, 0x40, 0, 0, 0, 0x3F })));
        Assert.Equal((AuraType.ART_SPEED_AFTER_KILL, 5, 2.5f, 0.5f), (aura.GetAuraType(), aura.GetMaxDuration(), aura.GetDuration(), aura.GetMisc()));
    }

    [Fact]
    public void TalentsAndBadgesMakeItStrongerAndWhatWasFullStaysFull()
    {
        using var battle = new SmallBattle([1, 2]);
        var (unit, wounded) = (battle.Units[0], battle.Units[1]);
        wounded.SetHealth(50);
        float speed = unit.GetSpeed();
        foreach (var one in battle.Units)
        {
            foreach (var talent in new[] { TalentKind.TK_HEALTH, TalentKind.TK_STORAGE, TalentKind.TK_SPEED, TalentKind.TK_NONE })
                one.AddTalent(talent);
            one.SetBadges([Badge(Otter), Badge(Otter), Badge(Hedgehog)]);
            one.ApplyStats();
        }
        // Hale has 100; the talent adds 8 of a hundred, each badge of level 12 ten times 0.4 and twice 0.5.
        Assert.Equal(123, unit.GetMaxHealth(), 0.001f);
        Assert.Equal(unit.GetMaxHealth(), unit.GetHealth());
        Assert.Equal(50, wounded.GetHealth());
        Assert.Equal(speed * 1.04f, unit.GetSpeed(), 0.001f);
        Assert.Equal(17, unit.GetInventory().GetStorageBaseCapacity());
        Assert.Null(unit.GetBadgeSet());
    }

    [Fact]
    public void BadgesWithOneAbilityAddUpAndAnUnknownRankIsWorthNothing()
    {
        using var battle = new SmallBattle([1]);
        var unit = battle.Units[0];
        unit.SetBadges([Badge(Otter, rank: 1), Badge(Otter, rank: 3), Badge(Otter, rank: 60000)]);
        var (ability, value) = unit.HasBadgeAbility(BadgeAbilityKind.BAK_GRENADE_DURATION);
        Assert.Equal((13u, 0.55f), (ability!.mKind, value));
        Assert.Null(unit.HasBadgeAbility(BadgeAbilityKind.BAK_ARMOR_DURABILITY).Item1);
        Assert.Equal(2u, unit.GetBadgeSet()!.mKind);
    }

    /// <summary>A badge of a set, with health and the ability to make smoke last.</summary>
    private static BadgeStats Badge(uint set, ushort rank = 1)
    {
        uint kind = BadgeDataManager.Instance.GetDataList().Values.First(badge => badge.mSet == set).mKind;
        return new BadgeStats(
            new NetReader(Packet(NetMessage.MSG_NULL, kind, rank, (ushort)12, 0L, (ushort)BadgeStat.BS_HEALTH, (ushort)0, (ushort)0, 13u)));
    }

    [Fact]
    public void OverseeingEndsByItselfAndNeedsARest()
    {
        using var battle = new SmallBattle([1]);
        var unit = battle.Units[0];
        Assert.True(unit.Oversee());
        Assert.False(unit.Oversee());
        battle.Frames(20, 0.25f);
        Assert.True(unit.IsOverseeing());
        battle.Frames(1, 0.25f);
        Assert.False(unit.IsOverseeing());
        battle.Frames(119, 0.25f);
        Assert.False(unit.Oversee());
        battle.Frames(1, 0.25f);
        Assert.True(unit.Oversee());
    }

    [Theory]
    [InlineData(59, 100, true)]
    [InlineData(61, 100, false)]
    [InlineData(0, 100.1f, false)]
    [InlineData(180, 1, false)]
    public void WhatAUnitSees(float angle, float distance, bool seen)
    {
        using var battle = new SmallBattle([1, 2]);
        var (unit, enemy) = (battle.Units[0], battle.Units[1]);
        unit.GetVisual().GetEntity().SetRotation(Quaternion.FromAngles(0, 30, 0));
        enemy.GetVisual().GetEntity().SetPosition(Vector3.Transform(Vector3.UnitZ * distance, Quaternion.FromAngles(0, 30 + angle, 0)));
        Assert.Equal(seen, enemy.IsInfrontOf(unit, false));
        Assert.Equal(seen, unit.IsEnemyInTeamVision(enemy));
    }
}
