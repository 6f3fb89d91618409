namespace Vorrelund;

// Bullets in flight, and where they stop. That only decides what is seen and heard: all damage comes from the server.
public abstract partial class Battle
{
    public const string HitObstacleSound = "VL_Sound_Bullet_Hit_Obstacle", HitVehicleSound = "VL_Sound_Bullet_Hit_Vehicle";

    private const uint BulletTargets
        = CollideLayer.CL_TERRAIN | CollideLayer.CL_OBSTACLE | CollideLayer.CL_UNIT | CollideLayer.CL_VEHICLE | CollideLayer.CL_CREATURE;

    /// <summary>All bullets in flight. Those that were fired before the server knew of them have no id.</summary>
    private readonly List<Bullet> mBullets = [];

    public IReadOnlyList<Bullet> GetBullets() => mBullets;

    public Bullet? GetBullet(uint id) => id == Defines.INVALID_ID ? null : mBullets.FindLast(bullet => bullet.GetID() == id);

    /// <summary>Fires a bullet from the unit's gun; null if it holds none.</summary>
    public Bullet? AddBullet(Unit shooter, uint id)
    {
        if (shooter.GetWeapon() is not ItemGun gun) return null;
        mBullets.Add(new Bullet(shooter, id, gun));
        return mBullets[^1];
    }

    /// <summary>Moves all bullets, and stops those that hit. Rockets explode where the server says.</summary>
    private void UpdateBullets(float deltaTime)
    {
        foreach (var bullet in mBullets)
            if (!bullet.IsAlive()) bullet.Destroy();
        mBullets.RemoveAll(bullet => !bullet.IsAlive());

        foreach (var bullet in mBullets)
        {
            bullet.Update(deltaTime);
            if (bullet.IsAlive() && !bullet.GetData().mExplosive) UpdateBulletCollision(bullet);
        }
    }

    private void DestroyBullets()
    {
        foreach (var bullet in mBullets) bullet.Destroy();
        mBullets.Clear();
    }

    // ---------- where bullets stop

    /// <summary>Stops a bullet at the nearest target; of two that are equally near, at the one that HitType names first.</summary>
    private void UpdateBulletCollision(Bullet bullet)
    {
        var (from, direction, length) = bullet.CalcTrajectory();
        (HitInfo Target, Hit Hit)? nearest = null;
        foreach (var hit in Physics.Cast(from, direction, length, BulletTargets))
        {
            if (hit.Distance > nearest?.Hit.Distance) break;
            var target = GetBulletTarget(bullet.GetShooter(), hit.Collider);
            if (target.mType != HitType.HT_NONE && (nearest == null || target.mType < nearest.Value.Target.mType)) nearest = (target, hit);
        }
        if (nearest is not var (what, where)) return;
        bullet.SetDeath();
        ShowImpact(what, where.Point, where.Normal);
    }

    /// <summary>What the bullet hits. HT_NONE for what it passes: the shooter's own team, the dead, fences and debris.</summary>
    private HitInfo GetBulletTarget(Unit shooter, Collider collider) => collider.Owner switch
    {
        Unit unit when !unit.IsDead() && shooter.IsHostile(unit) => new HitInfo(HitType.HT_UNIT, unit),
        Vehicle vehicle => new HitInfo(HitType.HT_VEHICLE, vehicle),
        Creature creature when creature.IsAlive() && creature.IsHostile(shooter) => new HitInfo(HitType.HT_CREATURE, creature),
        _ when GetObstacle(collider) is { } obstacle && obstacle.StopsBullets() => new HitInfo(HitType.HT_OBSTACLE, obstacle),
        _ when collider.Node.Layer == CollideLayer.CL_TERRAIN => new HitInfo(HitType.HT_TERRAIN, null),
        _ => default,
    };

    /// <summary>Shows a hit on a thing. Units and creatures show theirs when the server confirms it.</summary>
    private void ShowImpact(HitInfo target, Vector3 point, Vector3 normal)
    {
        if (target.mType is HitType.HT_UNIT or HitType.HT_CREATURE) return;
        PlaySound(target.mType == HitType.HT_VEHICLE ? HitVehicleSound : HitObstacleSound, point);
        if (CreateBulletMark(point, normal) is not { } mark) return;
        if (target.mObject is Obstacle obstacle) mark.AttachInPlace(obstacle.GetVisual().GetmAttachmentNode());
        if (target.mObject is Vehicle vehicle) vehicle.GetVisual().Attach(mark);
    }

    /// <summary>Leaves a mark that faces out of the surface, turned at random. Null if it is too far away to be seen.</summary>
    private Node? CreateBulletMark(Vector3 position, Vector3 normal)
        => SpawnEffect(EffectNames.BulletMark, position, Quaternion.Towards(normal) * Quaternion.FromAngles(0, 0, Game.Random.NextSingle() * 360));
}
