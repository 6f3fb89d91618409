/*
 * Checks what a unit does with weapons, bandages, ammunition, hits and kills, mostly by calling
 * its methods directly and sometimes by a packet. Arm puts the same set of items into the bag, and
 * the tests find them again by the fixed ids. The Handle methods are told of a hit or kill and
 * change the score, the magazine or the auras. Where time matters, the test runs frames of a known
 * length.
 */
using static Vorrelund.Tests.Wire;

namespace Vorrelund.Tests;

public class UnitActionTests
{
    /// <summary>
    /// These are kinds, each looked up in the table of its own type, so the same number can stand
    /// for different things. The ids of the single items follow below.
    /// </summary>
    private const uint Machete = 2, Wayfarer = 7, Heron = 9, Bandage = 1, Ammo = 1;
    private const uint Gun = 11, Blade = 12, Healing = 13, Bullets = 14;

    /// <summary>Everybody has a gun, a blade, three bandages and ammunition.</summary>
    private static Unit Arm(SmallBattle battle, uint gun = Wayfarer)
    {
        foreach (var one in battle.Units)
        {
            var bag = one.GetInventory();
            // Guns and blades have fixed weapon positions. The storage is filled from position 4
            // on, which leaves the first ones free for a test's own stacks.
            bag.GetWeaponSlot(0)!.SetItem(battle.Battle.AddItem(Gun, ItemType.IT_GUN, gun));
            bag.GetWeaponSlot(3)!.SetItem(battle.Battle.AddItem(Blade, ItemType.IT_MELEE, Machete));
            bag.GetStorageSlot(4)!.SetItem(battle.Battle.AddItem(Healing, ItemType.IT_CONSUMABLE, Bandage));
            bag.GetStorageSlot(5)!.SetItem(battle.Battle.AddItem(Bullets, ItemType.IT_AMMUNITION, Ammo));
            bag.GetItem(Healing)!.SetCount(3);
        }
        return battle.Units[0];
    }

    [Fact]
    public void ItTakesItsFirstWeaponAndGoesBackToItAfterABandage()
    {
        using var battle = new SmallBattle([1]);
        var unit = Arm(battle);
        // With nothing in hand, the fists decide the reach.
        Assert.Equal((null, Punch.mRange), (unit.GetWeapon(), unit.GetAttackRange()));
        unit.SwitchWeapon(autoPick: true, Defines.INVALID_ID);
        Assert.Equal(Gun, unit.GetWeapon()!.GetID());
        Assert.IsType<OperatorGun>(unit.GetOperator());
        var stats = ((ItemGun)unit.GetWeapon()!).GetStats();
        Assert.Equal(stats.mRange - 0.035f * stats.mBulletSpeed, unit.GetAttackRange(), 0.001f);
        // The gun is already in hand and bullets cannot be held, so both are refused. Id 99, which
        // is not in the bag, is let through.
        Assert.Equal([false, true, true, false, true], new[] { Gun, Blade, Healing, Bullets, 99u }.Select(unit.IsWeaponSwitchable));

        unit.SwitchWeapon(autoPick: false, Blade);
        unit.SwitchWeapon(autoPick: false, Healing);
        battle.Frames(60);
        unit.Operate();
        // The unit is told to walk, but the bandage being applied holds it in place, so Z stays 0.
        unit.Move(0);
        battle.Frames(30);
        Assert.True(unit.IsCasting());
        Assert.Equal(0, unit.GetPosition().Z);

        // Two at once, 30 each, at 50 of 100.
        Assert.True(unit.Use(Healing, 2, new NetReader(Packet(NetMessage.MSG_NULL, 50f, 30f))));
        // 50 and twice 30 make 110, which is cut to 100, while the score counts the full 60.
        Assert.Equal((100, 60), (unit.GetHealth(), unit.GetCombatant()!.GetBattleScore().mHeal));
        // After the bandage the blade is back in hand, as it was held before, not the gun.
        Assert.Equal((1u, Blade), (unit.GetInventory().GetItem(Healing)!.GetCount(), unit.GetWeapon()!.GetID()));
        // Only one bandage is left, so two are refused.
        Assert.False(unit.Use(Healing, 2, new NetReader(Packet(NetMessage.MSG_NULL))));
        Assert.True(unit.Use(Healing, 1, new NetReader(Packet(NetMessage.MSG_NULL, 50f, 30f))));
        // With the last one used, the item leaves both the bag and the battle.
        Assert.Null(unit.GetInventory().GetItem(Healing));
        Assert.Null(battle.Battle.GetItem(Healing));

        // What cannot be held leaves the hands empty.
        unit.SwitchWeapon(autoPick: false, Bullets);
        Assert.Null(unit.GetWeapon());
    }

    /// <summary>The last of two stacks of 30 goes first. What is not there cannot be taken.</summary>
    [Fact]
    public void AMagazineIsFilledFromTheBag()
    {
        using var battle = new SmallBattle([1]);
        var unit = Arm(battle);
        unit.SwitchWeapon(autoPick: true, Defines.INVALID_ID);
        var gun = (ItemGun)unit.GetWeapon()!;
        var stacks = new uint[] { 21, 22 }.Select(id => battle.Battle.AddItem(id, ItemType.IT_AMMUNITION, gun.GetData().mAmmunition)!).ToArray();
        for (ushort i = 0; i < 2; i++)
        {
            stacks[i].SetCount(30);
            unit.GetInventory().GetStorageSlot(i)!.SetItem(stacks[i]);
        }

        battle.Hear(Packet(NetMessage.MSG_RELOAD, BattleWire.Mine));
        Assert.True(((OperatorGun)unit.GetOperator()!).IsReloading());
        // The packet gives the rounds taken from the bag and then what is in the magazine. Of the
        // 40, stack 22 gives all its 30 and is gone, and stack 21 gives 10 and keeps 20.
        battle.Hear(Packet(NetMessage.MSG_RELOADED, BattleWire.Mine, 40u, 35u));
        Assert.False(((OperatorGun)unit.GetOperator()!).IsReloading());
        Assert.Equal((35u, 20u, null), (gun.GetAmmo(), stacks[0].GetCount(), battle.Battle.GetItem(22)));
        // The bag has only 20 of the 40, so nothing is taken from it, but the magazine is still
        // set to 12.
        battle.Hear(Packet(NetMessage.MSG_RELOADED, BattleWire.Mine, 40u, 12u));
        Assert.Equal((12u, 20u), (gun.GetAmmo(), stacks[0].GetCount()));
    }

    private static MeleeData Punch => MeleeDataManager.Instance.GetData(Defines.MELEE_PUNCH_KIND)!;

    /// <summary>Character 6 can, character 1 cannot.</summary>
    [Theory]
    [InlineData(6, Heron, 7)]
    [InlineData(6, Wayfarer, 5)]
    [InlineData(1, Heron, 5)]
    public void AKillWithASniperRifleGivesAmmunitionToThoseWhoCan(uint character, uint gun, uint ammo)
    {
        using var battle = new SmallBattle([1]);
        // The character has to be in place before Arm, which arms the units it finds.
        battle.Battle.AddUnit(BattleWire.Mine, character, 0);
        var unit = Arm(battle, gun);
        var weapon = (ItemGun)unit.GetInventory().GetItem(Gun)!;
        weapon.SetAmmo(5);
        // The kill and the critical hit together bring 5 to 7 with the right character and rifle.
        // The blade and the unknown id add nothing.
        unit.HandleKillWithBullet(Gun);
        unit.HandleCriticalHitWithBullet(Gun);
        unit.HandleKillWithBullet(Blade);
        unit.HandleKillWithBullet(99);
        Assert.Equal(ammo, weapon.GetAmmo());
    }

    /// <summary>Character 2 finds her rhythm: five steps at most, and only with a rifle.</summary>
    [Fact]
    public void HitsWithARifleAddUpForWhoHasTheRhythm()
    {
        using var battle = new SmallBattle([1]);
        battle.Battle.AddUnit(BattleWire.Mine, 2, 0);
        var unit = Arm(battle);
        unit.HandleHitWithBullet(Blade);
        Assert.False(unit.HasAura(AuraType.ART_RIFLE_DAMAGE));
        // Seven hits count as five steps. No frame has run since the last one, so the aura still
        // has its whole duration.
        for (int hit = 0; hit < 7; hit++) unit.HandleHitWithBullet(Gun);
        var data = unit.GetAbility()!.mData;
        Assert.Equal(data[0] * 5, unit.GetAura(AuraType.ART_RIFLE_DAMAGE)!.GetMisc(), 0.0001f);
        Assert.Equal(data[2], unit.GetAura(AuraType.ART_RIFLE_DAMAGE)!.GetDuration());
    }

    [Fact]
    public void OnlyHarmToOthersCountsAndAKillMayMakeFaster()
    {
        using var battle = new SmallBattle([1, 1, 2]);
        var unit = battle.Units[0];
        unit.AddTalent(TalentKind.TK_SPEED_AFTER_KILL);
        float speed = unit.GetSpeed();
        // The victims are the unit itself, a teammate and an enemy, 10 each. With the obstacle
        // that makes 40, and only the enemy's 10 count.
        foreach (var victim in battle.Units) unit.HandleDamage(new HitInfo(HitType.HT_UNIT, victim), 10);
        unit.HandleDamage(new HitInfo(HitType.HT_OBSTACLE, null), 10);
        Assert.Equal(10, unit.GetCombatant()!.GetBattleScore().mDamage);

        // A creature is no kill that makes faster; a unit gives 15 percent more speed.
        unit.HandleKill(new HitInfo(HitType.HT_CREATURE, null));
        Assert.Equal(speed, unit.GetSpeed());
        unit.HandleKill(new HitInfo(HitType.HT_UNIT, battle.Units[2]));
        Assert.Equal(speed * 1.15f, unit.GetSpeed(), 0.001f);
        // Four seconds, after which the extra speed is gone.
        battle.Frames(16, 0.25f);
        Assert.Equal(speed, unit.GetSpeed(), 0.001f);

        // His grenade goes off after his own death.
        battle.Hear(Packet(NetMessage.MSG_UNIT_DIE, unit.GetID()));
        // A kill still arrives after his death, but the dead must get no aura from it.
        unit.HandleKill(new HitInfo(HitType.HT_UNIT, battle.Units[2]));
        Assert.Empty(unit.GetAuras());
    }

    /// <summary>
    /// The second harm after 5 seconds starts the time anew. At 10 seconds after it he is still
    /// fighting, one frame later no longer. Counted from the first harm, it would have ended
    /// halfway.
    /// </summary>
    [Fact]
    public void WhoFightsComesToRestTenSecondsAfterTheLastHarm()
    {
        using var battle = new SmallBattle([1]);
        var unit = battle.Units[0];
        unit.HandleDamaged(null);
        battle.Frames(20, 0.25f);
        unit.HandleDamaged(null);
        battle.Frames(40, 0.25f);
        Assert.True(unit.IsCombating());
        battle.Frames(1, 0.25f);
        Assert.False(unit.IsCombating());
    }
}
