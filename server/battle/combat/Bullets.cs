namespace Vorrelund.Server;

/// <summary>All bullets and rockets in the air. They fly level, at the height of the gun.</summary>
internal sealed class Bullets(ServerBattle battle)
{
    private readonly List<Shot> mShots = [];
    private readonly Dictionary<ITarget, Damage> mHits = [];

    /// <summary>What leaves a gun at once: one bullet, or the pellets of a shotgun.</summary>
    private sealed record Shot(ServerUnit Shooter, ItemGun Gun, Damage Damage, Vector2 From, List<Pellet> Pellets)
    {
        public GunStats Stats { get; } = Gun.GetStats();
        public float Range { get; } = Shooter.Perks.GetRange(Gun);
        public Marksman Marksman { get; } = Shooter.GetMarksman();
        public float Flown { get; set; }
    }

    private readonly record struct Pellet(uint Id, Vector2 Direction);

    /// <summary>Fires a gun once. The clients show the shots of most players' guns by themselves, and have to be told of all others.</summary>
    public void Fire(ServerUnit shooter, ItemGun gun, float spread, float damageFactor, bool announce)
    {
        float aim = shooter.TakeAim();
        List<Pellet> pellets = [];
        for (int i = 0; i < gun.GetStats().mShotSize; i++) pellets.Add(new Pellet(battle.MakeId(), Flat.Direction(aim + Stray(spread))));
        var damage = new Damage(DamageCause.Bullet, shooter, gun.GetStats().mDamage * damageFactor)
        {
            Weapon = gun,
            Penetration = gun.GetStats().mArmorPenetration,
        };
        mShots.Add(new Shot(shooter, gun, damage, shooter.Ground, pellets));
        foreach (var bot in battle.Bots) bot.Hear(shooter);
        if (!announce) return;

        var packet = new ServerPacket(NetMessage.MSG_BULLETS_FIRE).U32(shooter.UnitId).U16(pellets.Count);
        foreach (var pellet in pellets) packet.U32(pellet.Id).Vector(shooter.Muzzle).Vector(pellet.Direction.At(0));
        battle.Broadcast(packet);
    }

    /// <summary>Clients spread shots within a cone; this is that cone projected onto the ground.</summary>
    private float Stray(float spread) => battle.Random.Between(0, spread) * Flat.Direction(battle.Random.Between(0, 360)).X;

    public void Step(float seconds)
    {
        foreach (var shot in mShots) Fly(shot, Math.Min(shot.Stats.mBulletSpeed * seconds, shot.Range - shot.Flown));
        mShots.RemoveAll(shot => shot.Pellets.Count == 0);
    }

    private void Fly(Shot shot, float way)
    {
        bool isSpent = shot.Flown + way >= shot.Range - 0.01f;
        for (int i = shot.Pellets.Count - 1; i >= 0; i--)
        {
            var pellet = shot.Pellets[i];
            var (distance, target) = Trace(shot, shot.From + pellet.Direction * shot.Flown, pellet.Direction, way);
            if (distance == null && !isSpent) continue;
            shot.Pellets.RemoveAt(i);
            float flown = shot.Flown + (distance ?? way);
            if (shot.Gun.GetData().mExplosive) Explode(shot, pellet, flown);
            else if (target != null) Hit(shot, pellet, flown, target);
        }
        shot.Flown += way;

        foreach (var (target, damage) in mHits)
            target.TakeDamage(target is ServerWalkingEntity entity ? shot.Shooter.Perks.ApplyCriticalHit(damage, entity) : damage);
        mHits.Clear();
    }

    /// <summary>How far a pellet gets, if something stops it; and what that is, if it can be hurt.</summary>
    private (float? Distance, ITarget? Target) Trace(Shot shot, Vector2 from, Vector2 direction, float way)
    {
        var wall = battle.Field.Cast(from, direction, way);
        var (nearest, target) = (wall?.Distance, wall?.Collider.Owner as ITarget);
        foreach (var entity in battle.WalkingEntities)
        {
            if (!entity.IsExposed || !entity.IsEnemyOf(shot.Shooter) || !shot.Marksman.MayHit(entity)) continue;
            for (int ago = 0; ago <= shot.Marksman.GetLag(entity); ago++)
            {
                var body = new Circle(entity.GetPosition(ago), entity.Radius + shot.Marksman.Slack);
                if (body.Enter(from, direction) is { } distance && distance < (nearest ?? way)) (nearest, target) = (distance, entity);
            }
        }
        return (nearest, target);
    }

    /// <summary>Full damage within the gun's effective range, then falling off. Pellets that hit together count as one hit.</summary>
    private void Hit(Shot shot, Pellet pellet, float flown, ITarget target)
    {
        float reach = shot.Stats.mEffectiveRange, beyond = flown <= reach ? 0 : (flown - reach) / (shot.Range - reach);
        float damage = shot.Damage.Amount * float.Lerp(1, FightData.Rules.mFade, beyond);
        var point = target is ServerWalkingEntity entity ? entity.Ground - pellet.Direction * entity.Radius / 2
            : shot.From + pellet.Direction * flown;
        mHits[target] = shot.Damage with
        {
            Amount = damage + (mHits.GetValueOrDefault(target)?.Amount ?? 0),
            Point = point.At(shot.Shooter.Muzzle.Y),
        };
    }

    /// <summary>
    /// Explodes a rocket a little short of the impact, or the thing that was hit would shield everything on this side from the blast.
    /// </summary>
    private void Explode(Shot shot, Pellet pellet, float flown)
    {
        var point = (shot.From + pellet.Direction * Math.Max(0, flown - 0.3f)).At(shot.Shooter.Muzzle.Y);
        battle.Broadcast(new ServerPacket(NetMessage.MSG_BULLET_EXPLODE).U32(pellet.Id).Vector(point));
        battle.DamageSystem.Blast(
            shot.Damage with { Cause = DamageCause.Rocket, Source = pellet.Id, Point = point, Range = shot.Gun.GetData().mExplodeRange });
    }
}

/// <summary>How a shooter's bullets find their victims.</summary>
/// <param name="LagTicks">How far back on its track a body can be hit: a player aims at what he saw a moment ago.</param>
/// <param name="Slack">By how much a body counts as wider than it is.</param>
/// <param name="MayHit">Whom the bullets can hit. They fly through all others.</param>
internal sealed record Marksman(int LagTicks, float Slack, Func<ServerWalkingEntity, bool> MayHit)
{
    /// <summary>How many ticks back this victim can be hit. Bots have no lag, since they look at no screen.</summary>
    public int GetLag(ServerWalkingEntity victim) => LagTicks == 0 ? 0 : LagTicks + victim.TicksBehind;
}
