using static Vorrelund.Tests.BattleWire;
using static Vorrelund.Tests.Wire;

namespace Vorrelund.Tests;

/// <summary>What a battle's server says of items and fights, written from the description of the wire.</summary>
internal static class FightWire
{
    // Types of slots.
    public const ushort Storage = 2, Weapon = 3, Equipment = 4, Attachment = 5;

    // Kinds in the tables.
    public const uint Wren = 1, Gadfly = 3, Ploughman = 5, Wayfarer = 7, Haymaker = 11, Machete = 2;
    public const uint Brake = 1, Suppressor = 2, RedDot = 6, FieldScope = 7, QuickMagazine = 10, LongMagazine = 11;
    public const uint SmallBag = 1, LargeBag = 3, Helmet = 5, Vest = 7, Hat = 10, ShortAmmo = 1, LongAmmo = 2, Bandage = 1;
    public const uint Frag = 1, Incendiary = 2, Smoke = 3, Flash = 4;

    // ---------- items without skins

    public static byte[] Blade(uint id) => Body(id, (ushort)1, Machete, 1u, false);
    public static byte[] Gun(uint id, uint kind, uint ammo = 30) => Body(id, (ushort)2, kind, 1u, false, false, ammo);
    public static byte[] Gear(uint id, uint kind) => Body(id, (ushort)3, kind, 1u, false, (ushort)0);
    public static byte[] Grenade(uint id, uint kind) => Body(id, (ushort)4, kind, 1u, false);
    public static byte[] Bandages(uint id, uint count = 1) => Body(id, (ushort)5, Bandage, count, false);
    public static byte[] Part(uint id, uint kind) => Body(id, (ushort)6, kind, 1u);
    public static byte[] Ammo(uint id, uint count, uint kind = LongAmmo) => Body(id, (ushort)7, kind, count);

    // ---------- loot

    /// <summary>A loot's id, its type and where it lies.</summary>
    public static byte[] Place(uint loot, float x = 0, ushort type = 0) => Body(loot, type, x, 0f, 0f, 1f, 0f, 0f, 0f);
    public static byte[] Spawn(uint loot, params byte[][] items) => Packet(NetMessage.MSG_LOOT_SPAWN, [Place(loot), (ushort)items.Length, .. items]);

    public static byte[] Pick(uint unit, uint loot, int slot, ushort type, int host, int position, params object[] tail)
        => Packet(NetMessage.MSG_LOOT, [unit, loot, (ushort)slot, type, (ushort)host, (ushort)position, .. tail]);

    public static byte[] Drop(uint unit, ushort type, int host, int position, uint count, params object[] tail)
        => Packet(NetMessage.MSG_DROP, [unit, type, (ushort)host, (ushort)position, count, .. tail]);

    public static byte[] Move(uint unit, (ushort Type, int Host, int Position) from, (ushort Type, int Host, int Position) to, uint count = 1,
        params object[] tail) => Packet(NetMessage.MSG_MOVE_ITEM,
            [unit, from.Type, (ushort)from.Host, (ushort)from.Position, to.Type, (ushort)to.Host, (ushort)to.Position, count, .. tail]);

    // ---------- shots and throws, all to the east

    public static byte[] Pull(uint unit) => Packet(NetMessage.MSG_OPERATE, unit, false);
    public static byte[] Release(uint unit, bool interrupted = false) => Packet(NetMessage.MSG_OPERATE_STOP, interrupted, unit, false);
    public static byte[] Shot(uint unit, uint bullet, float x, float z = 0)
        => Packet(NetMessage.MSG_BULLETS_FIRE, unit, (ushort)1, bullet, x, 2.5f, z, 3f, 0f, 0f);
    public static byte[] Throw(uint unit, uint grenade, float x) => Packet(NetMessage.MSG_THROW, unit, grenade, Flight(x));
    public static byte[] Flight(float x) => Body(x, 3f, 0f, 8f, 4f, 0f, 1f, 0f, 0f, 0f, 0f, 0f, 5f);

    public static byte[] BulletHit(uint attacker, uint victim, float health, float damage, float reduction = 0)
        => Packet(NetMessage.MSG_BULLET_HIT_UNIT, attacker, 0u, 0u, 11u, Wayfarer, 0u, victim, health, 0f, 2.5f, 0.5f, 1u, damage, reduction);

    // ---------- all of it

    /// <summary>
    /// Each message of loot, items, doors and hits, in an order that makes sense. The first unit stands at that x; in the end it is dead and
    /// has dropped everything. It may be told again and again.
    /// </summary>
    public static byte[][] WholeFight(Battle battle, uint one, uint other, float x)
    {
        var doorway = battle.GetDoorways().Values.First();
        return WholeFight(one, other, x, doorway.GetID(), doorway.GetDoors()[0].GetObstacle().GetID());
    }

    private static byte[][] WholeFight(uint one, uint other, float x, uint doorway, uint obstacle) =>
    [
        Packet(NetMessage.MSG_BATTLE_BEGIN), Packet(NetMessage.MSG_UNIT_RESPAWN, one, Status(x), new byte[6]),
        Packet(NetMessage.MSG_UNIT_RESPAWN, other, Status(x + 10), new byte[6]),
        Packet(NetMessage.MSG_LOOTS_SPAWN, 0u, 1u, Place(1, x), (ushort)6, Gun(11, Wayfarer), Gun(12, Haymaker), Blade(13), Gear(14, Vest),
            Part(15, Brake), Ammo(16, 45)),
        Packet(NetMessage.MSG_LOOT_SPAWN, Place(2, x), (ushort)5, Grenade(21, Frag), Grenade(22, Incendiary), Grenade(23, Smoke), Grenade(24, Flash),
            Bandages(25)),
        Pick(one, 1, 0, Weapon, 0, 0, false), Pick(one, 1, 1, Weapon, 0, 1, false), Pick(one, 1, 2, Weapon, 0, 3, false),
        Pick(other, 1, 3, Equipment, 0, 2, false), Pick(one, 1, 4, Attachment, 0, 0), Pick(one, 1, 5, Storage, 0, 0, 17u),
        .. Enumerable.Range(0, 5).Select(slot => Pick(one, 2, slot, Storage, 0, 0)),
        Move(one, (Attachment, 0, 0), (Storage, 0, 8)), Move(one, (Storage, 0, 0), (Storage, 0, 9), 5, 18u),
        Drop(one, Storage, 0, 0, 5, 19u, Place(3, x)), Packet(NetMessage.MSG_LOOT_EXPIRE, 3u), Packet(NetMessage.MSG_OPEN_DOOR, one, doorway),
        Packet(NetMessage.MSG_CLOSE_DOOR, one, doorway),

        Pull(one), Shot(one, 31, x), BulletHit(one, other, 100, 10, 3),
        Packet(NetMessage.MSG_BULLET_HIT_OBSTACLE, one, 0u, 0u, obstacle, x, 1f, 0f, 25f),
        Packet(NetMessage.MSG_BULLET_HIT_VEHICLE, one, 0u, 0u, 1u, 5f),
        Packet(NetMessage.MSG_BULLET_HIT_CREATURE, one, 0u, 0u, 11u, Wayfarer, 0u, 0u, 1u, 0f, 1f, 0f, 0u, 5f), Release(one),
        Packet(NetMessage.MSG_RELOAD, one), Packet(NetMessage.MSG_RELOADED, one, 2u, 30u),
        Packet(NetMessage.MSG_SWITCH_WEAPON, one, 13u), Pull(one), Packet(NetMessage.MSG_MELEE_HIT_UNIT, one, 0u, 0u, Machete, 0u, other, 90f, 10f),
        Packet(NetMessage.MSG_MELEE_HIT_CREATURE, one, new byte[20], 1u, 5f), Release(one),
        Packet(NetMessage.MSG_SWITCH_WEAPON, one, 12u), Shot(one, 32, x), Packet(NetMessage.MSG_BULLET_EXPLODE, 32u, x + 8, 2f, 0f),
        Packet(NetMessage.MSG_BULLET_EXPLOSION_HIT_OBSTACLE, 32u, obstacle, x + 8, 2f, 0f, 7f, 50f),
        Packet(NetMessage.MSG_BULLET_EXPLOSION_HIT_UNIT, 32u, other, 80f, 10f), Packet(NetMessage.MSG_BULLET_EXPLOSION_HIT_VEHICLE, 32u, 1u, 5f),
        Packet(NetMessage.MSG_BULLET_EXPLOSION_HIT_CREATURE, 32u, 1u, 5f),
        .. new uint[] { 21, 22, 23, 24 }.SelectMany(id => new[]
        {
            Packet(NetMessage.MSG_SWITCH_WEAPON, one, id), Pull(one), Release(one), Throw(one, id, x),
            Packet(NetMessage.MSG_THROWABLE_STATUS, id, Flight(x + 4)), Packet(NetMessage.MSG_THROWABLE_EXPLODE, id, x + 8, 0f, 0f),
        }),
        Packet(NetMessage.MSG_THROWABLE_EXPLOSION_HIT_OBSTACLE, 21u, obstacle, x + 8, 0f, 0f, 7f, 50f),
        Packet(NetMessage.MSG_THROWABLE_EXPLOSION_HIT_UNIT, 21u, other, 70f, 10f), Packet(
            NetMessage.MSG_THROWABLE_EXPLOSION_HIT_VEHICLE, 21u, 1u, 5f), Packet(NetMessage.MSG_THROWABLE_EXPLOSION_HIT_CREATURE, 21u, 1u, 5f),
        Packet(NetMessage.MSG_THROWABLE_INCENDIARY_HIT_UNIT, 22u, other, 60f, 10f), Packet(
            NetMessage.MSG_THROWABLE_INCENDIARY_HIT_VEHICLE, 22u, 1u, 5f), Packet(NetMessage.MSG_THROWABLE_INCENDIARY_HIT_CREATURE, 22u, 1u, 5f),
        Packet(NetMessage.MSG_SWITCH_WEAPON, one, 25u), Pull(one), Release(one), Packet(NetMessage.MSG_USE, one, 25u, 1u, 50f, 20f),
        BulletHit(other, one, 70, 70), Packet(NetMessage.MSG_UNIT_DIE, one),
        Packet(NetMessage.MSG_DROP_ALL, one, Place(4, x), (ushort)3, 11u, 15u, 16u),
        Packet(NetMessage.MSG_FIRST_BLOOD, other), Packet(NetMessage.MSG_UNIT_ACHIEVE_KILLS, other, (ushort)3),
        Packet(NetMessage.MSG_BATTLE_CHAT, (ushort)3, one, (ushort)1, "gg"),
    ];

    /// <summary>
    /// Each message of vehicles and creatures: the first unit drives a car into everything, a truck bursts, and in the end all of them are gone.
    /// </summary>
    public static byte[][] WholeChase(Battle battle, uint one, uint other, float x)
    {
        const uint Car = 1, Truck = 2, Husk = 1, Runner = 2;        // their kinds, and their ids
        uint obstacle = battle.GetDoorways().Values.First().GetDoors()[0].GetObstacle().GetID();
        byte[] point = Body(x + 4, 0f, 0f), push = Body(20f, 0f, 0f, 0.3f);
        static byte[] Pose(float x, float z) => Body(x, 0f, z, 1f, 0f, 0f, 0f);
        return
        [
            Packet(NetMessage.MSG_BATTLE_BEGIN), Packet(NetMessage.MSG_UNIT_RESPAWN, one, Status(x), new byte[6]),
            Packet(NetMessage.MSG_UNIT_RESPAWN, other, Status(x + 10), new byte[6]),
            Packet(NetMessage.MSG_VEHICLES_SPAWN, 0u, 1u, Car, Car, false, Pose(x, 3), 0f),
            Packet(NetMessage.MSG_VEHICLE_SPAWN, Truck, Truck, false, Pose(x + 10, 3), 0f),
            Packet(NetMessage.MSG_CREATURE_SPAWN, Husk, Husk, 50f, Pose(x, 12), one),
            Packet(NetMessage.MSG_CREATURE_SPAWN, Runner, Runner, 50f, Pose(x + 3, 12), other),
            Packet(NetMessage.MSG_CREATURE_PATH, Husk, x, 0f, 12f, point), Packet(NetMessage.MSG_CREATURES_STATUS, (ushort)2, Husk, x, 0f, 11f, 1,
                Runner, x + 3, 0f, 11f, -1), Packet(NetMessage.MSG_CREATURE_TARGET, Husk, other),
            Packet(NetMessage.MSG_CREATURE_MELEE, Husk), Packet(NetMessage.MSG_CREATURE_MELEE_HIT_UNIT, Husk, 0u, 0u, other, 100f, 10f, 0f),

            Packet(NetMessage.MSG_MOUNT_VEHICLE, one, Car, (ushort)0, false), Packet(NetMessage.MSG_MOUNT_VEHICLE, other, Truck, (ushort)1, false),
            .. Enumerable.Range(145, 8).Select(control => Packet((ushort)control, Car)),
            Packet(NetMessage.MSG_VEHICLES_STATUS, (ushort)1, Car, Pose(x + 2, 3), 12f),
            Packet(NetMessage.MSG_VEHICLE_HIT_VEHICLE, Car, Truck, point, 30f), Packet(NetMessage.MSG_VEHICLE_RECOVER, Car, 10f),
            Packet(NetMessage.MSG_UNMOUNT_VEHICLE, other), Packet(NetMessage.MSG_VEHICLE_HIT_OBSTACLE, Car, obstacle, point, 25f),
            Packet(NetMessage.MSG_VEHICLE_HIT_UNIT, Car, other, 90f, point, 10f, push),
            Packet(NetMessage.MSG_VEHICLE_HIT_CREATURE, Car, Husk, point, 60f, push),

            Packet(NetMessage.MSG_BULLET_HIT_VEHICLE, one, 0u, 0u, Truck, 5000f), Packet(NetMessage.MSG_VEHICLE_EXPLODE, Truck),
            Packet(NetMessage.MSG_VEHICLE_EXPLOSION_HIT_OBSTACLE, Truck, obstacle, point, 7f, 50f),
            Packet(NetMessage.MSG_VEHICLE_EXPLOSION_HIT_UNIT, Truck, other, 80f, 10f),
            Packet(NetMessage.MSG_VEHICLE_EXPLOSION_HIT_VEHICLE, Truck, Car, 5000f),
            Packet(NetMessage.MSG_VEHICLE_EXPLOSION_HIT_CREATURE, Truck, Runner, 60f), Packet(NetMessage.MSG_VEHICLE_EXPLODE, Car),
            Packet(NetMessage.MSG_VEHICLE_EXPIRE, Car), Packet(NetMessage.MSG_VEHICLE_EXPIRE, Truck), Packet(NetMessage.MSG_CREATURE_EXPIRE, Husk),
            Packet(NetMessage.MSG_CREATURE_EXPIRE, Runner),
        ];
    }
}
