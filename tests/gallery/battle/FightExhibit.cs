/*
 * Stages an endless fight by handing the battle the messages a server would send. Begin places the
 * units, lays loot about and starts one Shoot script per shooter and one Throw script per grenade
 * target, all on the mScript node. The scripts loop forever and yield the seconds to wait until
 * their next step, while Say passes on each packet they build. They share mRandom and the counter
 * mLastId, and OnStopped ends them by destroying their node.
 */
namespace Vorrelund.Gallery;

/// <summary>
/// A fight that never ends, told as a server would tell it: all shoot in bursts at their nearest enemy, some hit, nobody dies.
/// Grenades burst, burn and smoke, and loot lies about.
/// </summary>
public class FightExhibit : BattleExhibit
{
    private const uint Frag = 1, Incendiary = 2, Smoke = 3;
    /// <summary>
    /// Burst, Pause and Flight are seconds. Stray is in degrees to either side of the aim.
    /// </summary>
    private const float Burst = 1.2f, Pause = 0.3f, Stray = 7, Flight = 0.8f;

    /// <summary>Where the first units stand, as the picture shows it: the player, his partner, then their enemies.</summary>
    private static readonly Vector2[] sPositions = [new(0, 0), new(-7, -3), new(13, 8), new(8, 15), new(-6, 14), new(19, 2), new(-15, 9), new(1, 19)];
    private static readonly Vector2[] sClouds = [new(-22, -3), new(20, 17), new(4, -17)];

    /// <summary>The guns in the fight: of all classes but launchers, mostly automatic ones.</summary>
    private static readonly uint[] sGuns = [7, 3, 10, 16, 14, 4, 12, 19, 9, 13];

    /// <summary>
    /// The fixed seed gives the same row of numbers in each run, but a draw added anywhere shifts
    /// all later ones.
    /// </summary>
    private readonly Random mRandom = new(1);
    private Node? mScript;
    /// <summary>
    /// Raised before each use, so the first id given is 20,001. Guns, bullets and grenades draw
    /// from it alike, which keeps their ids apart.
    /// </summary>
    private uint mLastId = 20_000;

    public FightExhibit() => At = new Vector3(46, 0, 326);

    public uint People { get; init; } = 8;
    public int Shooters { get; init; } = int.MaxValue;
    public int Clouds { get; init; } = 1;
    protected override uint Fighters => People;
    protected override uint Map => Ember;

    protected override void Begin(Battle battle)
    {
        var units = battle.GetUnits();
        mScript = new Node("Script", Node);
        // Zip stops at the shorter list, so units after the eighth stay where they spawned.
        foreach (var (unit, position) in units.Zip(sPositions)) Put(unit, Seen(position), 45);
        foreach (var unit in units.Take(Shooters)) mScript.Run(Shoot(unit));

        var things = LootExhibit.Everything;
        for (int i = 0; i < People; i++)
        {
            // Steps of seven through the list mix the types: entries 0, 7, 14 and so on, wrapping
            // at the end.
            var (type, kind) = things[i * 7 % things.Length];
            // Each item is turned 137.5 degrees from the last and lies 6 to 17 away: 6, 11, 16,
            // then 9, as 15 % 12 is 3.
            SayLoot(At + Vector3.Transform(new Vector3(0, 0, 6 + i * 5 % 12), Quaternion.FromAngles(0, i * 137.5f, 0)), i * 50, type, kind);
        }
        foreach (var cloud in sClouds.Take(Clouds)) mScript.Run(Throw(units[1], Smoke, Seen(cloud), every: 17));
        // Units 2 and 3 are read by index, so the battle needs at least four units even when
        // Clouds is 0.
        mScript.Run(Throw(units[2], Incendiary, Seen(new(15, -9)), every: 8));
        mScript.Run(Throw(units[3], Frag, Seen(new(-19, 18)), every: 4));
    }

    protected override void OnStopped() => mScript?.Destroy();

    /// <summary>
    /// Turns a place in the picture into one in the world: Y becomes Z, then the offset is turned
    /// by 45 degrees. So (0, 10) lands about 7.07 along both X and Z from At.
    /// </summary>
    private Vector3 Seen(Vector2 position) => At + Vector3.Transform(new Vector3(position.X, 0, position.Y), Quaternion.FromAngles(0, 45, 0));

    private static void Put(Unit unit, Vector3 position, float yaw)
        => Say(Push(new NetPacket(NetMessage.MSG_UNIT_CHEAT_FIX).Push(unit.GetID()), position).Push(yaw).Push(10f));

    private static void Arm(Unit unit, uint item) => Say(new NetPacket(NetMessage.MSG_SWITCH_WEAPON).Push(unit.GetID()).Push(item));
    private static NetPacket Push(NetPacket packet, Vector3 vector) => packet.Push(vector.X).Push(vector.Y).Push(vector.Z);

    // ---------- guns

    private IEnumerable<float> Shoot(Unit unit)
    {
        uint kind = sGuns[(unit.GetID() - FirstUnit) % sGuns.Length];
        var gun = (ItemGun)GamepadExhibit.Give(unit, unit.GetInventory().GetWeaponSlot(0), ++mLastId, ItemType.IT_GUN, kind);
        Arm(unit, gun.GetID());
        yield return mRandom.NextSingle();
        for (float recovery = gun.GetStats().mFireRecoveryTime; ;)
        {
            // The target is chosen anew for each burst. Without any hostile unit MinBy gives null
            // and the next line throws.
            var target = unit.GetBattle().GetUnits().Where(unit.IsHostile).MinBy(other => Vector3.Distance(other.GetPosition(), unit.GetPosition()))!;
            var way = target.GetPosition() - unit.GetPosition();
            // X comes before Z because yaw counts from the Z axis: a target straight along X gives
            // 90 degrees.
            float yaw = float.RadiansToDegrees(MathF.Atan2(way.X, way.Z));
            Put(unit, unit.GetPosition(), yaw);
            // A recovery of 0.5 gives three shots, at 0, 0.5 and 1. It must be above zero, or the
            // burst would never end.
            for (float time = 0; time < Burst; time += recovery)
            {
                Fire(unit, gun, yaw);
                if (mRandom.Next(4) == 0) Hit(unit, gun, target);
                yield return recovery;
            }
            yield return Pause;
        }
    }

    private void Fire(Unit unit, ItemGun gun, float yaw)
    {
        int pellets = (GunType)gun.GetSubType() == GunType.GT_SHOTGUN ? 7 : 1;
        // The count goes ahead of the bullets, so it must equal the number of turns of the loop
        // below.
        var packet = new NetPacket(NetMessage.MSG_BULLETS_FIRE).Push(unit.GetID()).Push((ushort)pellets);
        for (int i = 0; i < pellets; i++)
        {
            var direction = Vector3.Transform(Vector3.UnitZ, Quaternion.FromAngles(0, yaw + Stray * (mRandom.NextSingle() * 2 - 1), 0));
            Push(Push(packet.Push(++mLastId), unit.GetFirePosition()), direction);
        }
        Say(packet);
    }

    private void Hit(Unit unit, ItemGun gun, Unit victim)
    {
        var packet = new NetPacket(NetMessage.MSG_BULLET_HIT_UNIT).Push(unit.GetID()).Push(0u).Push(0u).Push(gun.GetID()).Push(gun.GetData().mKind);
        // The factor 1f turns the whole number into a float, and so decides which type is written
        // to the packet.
        packet.Push(0u).Push(victim.GetID()).Push(mRandom.Next(50, 100) * 1f);
        Say(Push(packet, new Vector3(0, 2.5f, 0.6f)).Push(mRandom.Next(8) == 0 ? 1u : 0u).Push(mRandom.Next(9, 30) * 1f).Push(0f));
    }

    // ---------- grenades

    private IEnumerable<float> Throw(Unit unit, uint kind, Vector3 goal, float every)
    {
        for (; ; )
        {
            uint grenade = ++mLastId;
            Arm(unit, GamepadExhibit.Give(unit, unit.GetInventory().GetStorageSlot(0), ++mLastId, ItemType.IT_THROWABLE, kind).GetID());
            var hand = unit.GetFirePosition();
            var packet = Push(new NetPacket(NetMessage.MSG_THROW).Push(unit.GetID()).Push(grenade), hand);
            // The upward speed makes up for gravity: 9.81 * 0.8 / 2 is 3.924, which brings the
            // grenade back to the height of the hand plus the rise to the goal after 0.8 seconds.
            Push(packet, (goal - hand) / Flight + new Vector3(0, 9.81f * Flight / 2, 0)).Push(1f).Push(0f).Push(0f).Push(0f);
            Say(Push(packet, new Vector3(5, 0, 0)));
            Arm(unit, unit.GetInventory().PickWeapon()!.GetID());
            yield return Flight;
            Say(Push(new NetPacket(NetMessage.MSG_THROWABLE_EXPLODE).Push(grenade), goal));
            // The flight has used part of the interval, so throws start every seconds apart: for
            // 4, the wait here is 3.2.
            yield return every - Flight;
        }
    }
}
