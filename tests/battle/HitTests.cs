using static Vorrelund.Tests.BattleWire;
using static Vorrelund.Tests.FightWire;
using static Vorrelund.Tests.Wire;

namespace Vorrelund.Tests;

/// <summary>
/// The player shoots to the east. Before him stand his mate at 10 and an enemy at 20; a fence, a crate and a door stand in lanes of their own.
/// </summary>
public sealed class HitTests : IDisposable
{
    private const uint Mate = Other, Enemy = 503, Crate = 4, Doorway = 5, Leaf = 6;
    private const string Map = """
        <scene>
          <node position="5 0 10" box="1 6 2"><component class="ObstacleMarker" id="2"/>
            <component class="ObstacleGroupMarker" id="1" flags="OF_BULLET_THROUGH" health="9"/></node>
          <node position="12 0 10" box="2 6 2"><component class="ObstacleMarker" id="4"/>
            <component class="ObstacleGroupMarker" id="3" flags="OF_DESTROYABLE" health="50"/></node>
          <node><component class="DoorwayMarker" id="5" position="8 0 20" doors="Leaf"/>
            <node name="Leaf" position="8 0 20" box="0.2 4 4 0 2 0"><component class="ObstacleMarker" id="6"/>
              <component class="DoorMarker" id="7" health="50" closePosition="8 0 20" openPosition="10 0 22" openRotation="0 90 0"/></node>
          </node>
        </scene>
        """;

    private readonly SmallBattle mSmall = new([1, 1, 2]);

    public HitTests()
    {
        Template.Read("Map", Map, Bundle.None).Copy(Scene.World);
        Battle.SceneLoaded();
        Hear(Spawn(1, Gun(11, Wayfarer), Gun(12, Haymaker), Grenade(21, Frag), Gear(14, Vest)), Pick(Mine, 1, 0, Weapon, 0, 0, false),
            Pick(Mine, 1, 1, Weapon, 0, 1, false), Pick(Mine, 1, 2, Storage, 0, 0), Pick(Enemy, 1, 3, Equipment, 0, 2, false));
    }

    private Battle Battle => mSmall.Battle;
    private Unit Victim => Battle.GetUnit(Enemy)!;
    private PlayerBattleScore Score => Battle.GetLocalPlayer()!.GetBattleScore();

    public void Dispose() => mSmall.Dispose();

    private void Hear(params byte[][] packets) => mSmall.HearWhole(packets);

    /// <summary>Shoots a bullet. Returns the x at which its last step began; 99 if it flew its whole range.</summary>
    private float Shoot(float z)
    {
        Hear(Shot(Mine, 31, 0, z));
        var bullet = Battle.GetBullet(31)!;
        while (bullet.IsAlive()) mSmall.Frames(1, 0.2f / bullet.GetStats().mSpeed);
        return bullet.GetPosition().X > bullet.GetStats().mRange - 1 ? 99 : MathF.Round(bullet.GetLastPosition().X);
    }

    [Fact]
    public void ABulletPassesFriendsAndTheDead()
    {
        Assert.InRange(Shoot(0), 18, 20);
        Assert.Equal(Victim.GetMaxHealth(), Victim.GetHealth());
        Hear(Packet(NetMessage.MSG_UNIT_DIE, Enemy));
        Assert.Equal(99, Shoot(0));
    }

    [Fact]
    public void ABulletPassesFencesAndWhatIsBroken()
    {
        Assert.Equal(11, Shoot(10));
        Hear(Packet(NetMessage.MSG_BULLET_HIT_OBSTACLE, Mine, 0u, 0u, Crate, 11f, 2.5f, 10f, 30f));
        Assert.Equal(11, Shoot(10));
        Hear(Packet(NetMessage.MSG_THROWABLE_EXPLOSION_HIT_OBSTACLE, 999u, Crate, 9f, 0f, 10f, 7f, 30f));
        Assert.Equal(99, Shoot(10));
    }

    [Fact]
    public void ADoorBlocksWhileItIsClosedAndWhole()
    {
        var doorway = Battle.GetDoorway(Doorway)!;
        Hear(Packet(NetMessage.MSG_OPEN_DOOR, 999u, Doorway));
        Assert.Equal((false, 8), (doorway.IsOpen(), Shoot(20)));
        Hear(Packet(NetMessage.MSG_OPEN_DOOR, Mine, Doorway));
        Assert.Equal((true, 99), (doorway.IsOpen(), Shoot(20)));
        Hear(Packet(NetMessage.MSG_CLOSE_DOOR, Mate, Doorway));
        Assert.Equal(8, Shoot(20));

        // The shot that breaks it pushes it over, and nobody hangs it up again.
        var leaf = doorway.GetDoors()[0].GetMarker().Node;
        Hear(Packet(NetMessage.MSG_BULLET_HIT_OBSTACLE, Mine, 0u, 0u, Leaf, 7.9f, 2.5f, 20f, 50f), Packet(NetMessage.MSG_OPEN_DOOR, Mine, Doorway));
        Assert.Equal((false, 20, 99), (doorway.IsAlive(), leaf.Position.Z, Shoot(20)));
        mSmall.Frames(60);
        Assert.True(leaf.Position.X > 8.5f);
    }

    [Fact]
    public void AHitTellsTheHealthBeforeItAndWearsTheArmour()
    {
        var vest = (ItemArmor)Battle.GetItem(14)!;
        Hear(BulletHit(Mine, Enemy, health: 60, damage: 15, reduction: 4));
        Assert.Equal((45, vest.GetMaxDurability() - 4, 15), (Victim.GetHealth(), vest.GetDurability(), Score.mDamage));
        Hear(BulletHit(Mine, Mate, health: 5, damage: 15), BulletHit(Mine, 999, health: 5, damage: 15));
        Assert.Equal((true, 15), (Battle.GetUnit(Mate)!.IsDown(), Score.mDamage));
    }

    /// <summary>What the game has not seen fly kills all the same, but nobody gets the credit.</summary>
    [Theory]
    [InlineData(NetMessage.MSG_MELEE_HIT_UNIT, Mine, true), InlineData(NetMessage.MSG_BULLET_HIT_UNIT, Mine, true),
        InlineData(NetMessage.MSG_BULLET_EXPLOSION_HIT_UNIT, 31, true), InlineData(NetMessage.MSG_THROWABLE_EXPLOSION_HIT_UNIT, 41, true),
        InlineData(NetMessage.MSG_THROWABLE_INCENDIARY_HIT_UNIT, 41, true)]
    [InlineData(NetMessage.MSG_MELEE_HIT_UNIT, 999, false), InlineData(NetMessage.MSG_BULLET_HIT_UNIT, 999, false),
        InlineData(NetMessage.MSG_BULLET_EXPLOSION_HIT_UNIT, 999, false), InlineData(NetMessage.MSG_THROWABLE_EXPLOSION_HIT_UNIT, 999, false),
        InlineData(NetMessage.MSG_THROWABLE_INCENDIARY_HIT_UNIT, 999, false)]
    public void EveryKindOfHitKills(NetMessage message, uint source, bool known)
    {
        Hear(Packet(NetMessage.MSG_SWITCH_WEAPON, Mine, 12u), Shot(Mine, 31, 0), Packet(NetMessage.MSG_BULLET_EXPLODE, 31u, 20f, 0f, 0f));
        Hear(Packet(NetMessage.MSG_SWITCH_WEAPON, Mine, 21u), Throw(Mine, 41, 0), Packet(NetMessage.MSG_THROWABLE_EXPLODE, 41u, 20f, 0f, 0f));
        mSmall.Frames(30);
        Hear(message switch
        {
            NetMessage.MSG_MELEE_HIT_UNIT => Packet(NetMessage.MSG_MELEE_HIT_UNIT, source, 0u, 0u, Machete, 0u, Enemy, 10f, 12f),
            NetMessage.MSG_BULLET_HIT_UNIT => BulletHit(source, Enemy, 10, 12),
            _ => Packet(message, source, Enemy, 10f, 12f),
        });
        Assert.Equal((true, known, known), (Victim.IsDead(), Victim.GetKiller() == Battle.GetLocalUnit(), Score.mKills == 1));
    }
}
