namespace Vorrelund;

/// What the server tells of blows, shots, explosions and fire. A hit names the victim's health before it, and the damage that armour has left.
/// It counts also if its source is not known here, or the victim would live on in this game alone.
public abstract partial class Battle
{
    private static GUIEntityNameBoard? NameBoard => GUISystem.Instance.GetEntity<GUIEntityNameBoard>();

    // ---------- blows

    private void HandleMeleeHitUnit(NetReader br)
    {
        var attack = new Attack(ReadAttacker(br), SkinApplicableType.SAT_MELEE, br.U32(), SkinDataManager.Instance.GetData(br.U32()));
        var (victim, health, damage) = (GetUnit(br.U32()), br.Float(), br.Float());
        if (victim == null) return;
        if (attack.Attacker is { } attacker) victim.GetVisual().HandleHitByMelee(attacker);
        HitUnit(attack, victim, health, damage, 0);
        NameBoard?.HandleHitUnit(attack.Attacker, victim, damage);
    }

    private void HandleMeleeHitCreature(NetReader br)
    {
        var attacker = ReadAttacker(br);
        br.Skip(3 * sizeof(uint));
        var (creature, damage) = (GetCreature(br.U32()), br.Float());
        if (creature == null) return;
        if (attacker != null) creature.GetVisual().HandleHitByMelee(attacker);
        HitCreature(attacker, creature, damage);
    }

    /// Two numbers follow him that the game has no use for.
    private Unit? ReadAttacker(NetReader br)
    {
        var attacker = GetUnit(br.U32());
        br.Skip(2 * sizeof(uint));
        return attacker;
    }

    // ---------- bullets

    private void HandleFireBullets(NetReader br) => GetUnit(br.U32())?.Fire(br);

    private void HandleBulletHitObstacle(NetReader br)
    {
        var (attacker, thing, point, damage) = (ReadAttacker(br), GetObstacle(br.U32())?.GetDestroyable(), br.Vector3(), br.Float());
        thing?.TakeDamage(damage);
        if (attacker != null) thing?.HitByBullet(attacker, point);
    }

    /// The point is as seen from the victim.
    private void HandleBulletHitUnit(NetReader br)
    {
        var (attacker, gunID) = (ReadAttacker(br), br.U32());
        var attack = new Attack(attacker, SkinApplicableType.SAT_GUN, br.U32(), SkinDataManager.Instance.GetData(br.U32()));
        var (victim, health, point) = (GetUnit(br.U32()), br.Float(), br.Vector3());
        var (flags, damage, reduction) = ((DamageFlags)br.U32(), br.Float(), br.Float());
        if (victim == null) return;

        if (attacker != null) victim.GetVisual().HandleHitByBullet(attacker, point);
        bool fell = HitUnit(attack, victim, health, damage, reduction);
        NameBoard?.HandleBulletHitUnit(attacker, attack.WeaponKind, victim, flags, damage);
        if (attacker?.IsHostile(victim) == true) RewardBulletHit(attacker, gunID, flags, fell);
    }

    /// Some abilities answer to it.
    private static void RewardBulletHit(Unit attacker, uint gunID, DamageFlags flags, bool fell)
    {
        attacker.HandleHitWithBullet(gunID);
        if (flags.HasFlag(DamageFlags.DF_CRITICAL)) attacker.HandleCriticalHitWithBullet(gunID);
        if (fell) attacker.HandleKillWithBullet(gunID);
    }

    private void HandleBulletHitVehicle(NetReader br) => ReadVehicleHit(ReadAttacker(br), br);

    private void HandleBulletHitCreature(NetReader br)
    {
        var (attacker, gunID, gunKind) = (ReadAttacker(br), br.U32(), br.U32());
        br.Skip(2 * sizeof(uint));
        var (creature, point, flags, damage) = (GetCreature(br.U32()), br.Vector3(), (DamageFlags)br.U32(), br.Float());
        if (creature == null) return;

        if (attacker != null) creature.GetVisual().HandleHitByBullet(attacker, point);
        bool died = HandleCreatureDamaged(attacker, creature, damage);
        CreatureBoards?.HandleBulletHitCreature(attacker, gunKind, creature, flags, damage);
        if (attacker != null) RewardBulletHit(attacker, gunID, flags, died);
    }

    // ---------- rockets

    private void HandleBulletExplode(NetReader br)
    {
        var (bullet, point) = (GetBullet(br.U32()), br.Vector3());
        bullet?.Explode(point);
    }

    private void HandleBulletExplosionHitUnit(NetReader br)
    {
        var bullet = GetBullet(br.U32());
        if (ReadUnitHit(Attack.Of(bullet), br) is { } fallen && bullet?.GetShooter().IsHostile(fallen) == true)
            bullet.GetShooter().HandleKillWithBullet(bullet.GetGunID());
    }

    private void HandleBulletExplosionHitVehicle(NetReader br) => ReadVehicleHit(GetBullet(br.U32())?.GetShooter(), br);

    private void HandleBulletExplosionHitCreature(NetReader br)
    {
        var bullet = GetBullet(br.U32());
        if (ReadCreatureHit(bullet?.GetShooter(), br)) bullet?.GetShooter().HandleKillWithBullet(bullet.GetGunID());
    }

    // ---------- grenades: their fire hits as their blast does

    private void HandleThrowableStatus(NetReader br) => GetThrowable(br.U32())?.ReadStatus(br);

    private void HandleThrowableExplode(NetReader br)
    {
        var (throwable, point) = (GetThrowable(br.U32()), br.Vector3());
        throwable?.Explode(point);
    }

    private void HandleThrowableHitUnit(NetReader br) => ReadUnitHit(Attack.Of(GetThrowable(br.U32())), br);
    private void HandleThrowableHitVehicle(NetReader br) => ReadVehicleHit(GetThrowable(br.U32())?.GetThrower(), br);
    private void HandleThrowableHitCreature(NetReader br) => ReadCreatureHit(GetThrowable(br.U32())?.GetThrower(), br);

    // ---------- what all of them have in common

    /// Things of the map do not care what has exploded.
    private void HandleExplosionHitObstacle(NetReader br)
    {
        br.Skip(sizeof(uint));
        var (thing, point, range, damage) = (GetObstacle(br.U32())?.GetDestroyable(), br.Vector3(), br.Float(), br.Float());
        thing?.TakeDamage(damage);
        thing?.HitByExplosion(point, range);
    }

    /// The victim, if it went down or died of it.
    private Unit? ReadUnitHit(Attack attack, NetReader br)
    {
        var (victim, health, damage) = (GetUnit(br.U32()), br.Float(), br.Float());
        if (victim == null) return null;
        bool fell = HitUnit(attack, victim, health, damage, 0);
        NameBoard?.HandleHitUnit(attack.Attacker, victim, damage);
        return fell ? victim : null;
    }

    /// True if the victim went down or died of it.
    private bool HitUnit(Attack attack, Unit victim, float health, float damage, float damageReduction)
    {
        victim.SetHealth(health);
        bool deathStateChanged = victim.TakeDamage(damage, damageReduction, lockDeathState: false);
        HandleUnitDamaged(attack.Attacker, victim, damage, deathStateChanged);
        if (deathStateChanged) GUIEntityBattleReporter.Tell(window => window.HandleAttack(attack, victim));
        return deathStateChanged;
    }

    private void ReadVehicleHit(Unit? attacker, NetReader br)
    {
        var (vehicle, damage) = (GetVehicle(br.U32()), br.Float());
        if (vehicle != null) HandleVehicleDamaged(attacker, vehicle, damage);
    }

    /// True if the creature died of it.
    private bool ReadCreatureHit(Unit? attacker, NetReader br)
    {
        var (creature, damage) = (GetCreature(br.U32()), br.Float());
        return creature != null && HitCreature(attacker, creature, damage);
    }

    private static bool HitCreature(Unit? attacker, Creature creature, float damage)
    {
        CreatureBoards?.HandleHitCreature(attacker, creature, damage);
        return HandleCreatureDamaged(attacker, creature, damage);
    }
}
