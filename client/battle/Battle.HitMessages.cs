namespace Vorrelund;

// Messages about melee hits, shots, explosions and fire. A hit names the victim's health before it, and the damage that armour has left.
// Hits count even if their source is not known here. Else the victim would live on in this client alone.
public abstract partial class Battle
{
    private static GUIEntityNameBoard? NameBoard => GUISystem.Instance.GetEntity<GUIEntityNameBoard>();

    // ---------- melee hits

    private void HandleMeleeHitUnit(NetReader br)
    {
        var attacker = ReadAttacker(br);
        uint weaponKind = br.U32();
        var skin = SkinDataManager.Instance.GetData(br.U32());
        var victim = GetUnit(br.U32());
        float health = br.Float();
        float damage = br.Float();
        if (victim == null) return;
        if (attacker != null) victim.GetVisual().HandleHitByMelee(attacker);
        HitUnit(new Attack(attacker, SkinApplicableType.SAT_MELEE, weaponKind, skin), victim, health, damage, 0);
        NameBoard?.HandleHitUnit(attacker, victim, damage);
    }

    private void HandleMeleeHitCreature(NetReader br)
    {
        var attacker = ReadAttacker(br);
        br.Skip(3 * sizeof(uint));
        var creature = GetCreature(br.U32());
        float damage = br.Float();
        if (creature == null) return;
        if (attacker != null) creature.GetVisual().HandleHitByMelee(attacker);
        HitCreature(attacker, creature, damage);
    }

    /// <summary>Reads the attacker, and skips two numbers that the client does not use.</summary>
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
        var attacker = ReadAttacker(br);
        var thing = GetObstacle(br.U32())?.GetDestroyable();
        var point = br.Vector3();
        float damage = br.Float();
        thing?.TakeDamage(damage);
        if (attacker != null) thing?.HitByBullet(attacker, point);
    }

    /// <summary>Applies a bullet's hit. Its point is in the victim's own space.</summary>
    private void HandleBulletHitUnit(NetReader br)
    {
        var attacker = ReadAttacker(br);
        uint gunID = br.U32();
        uint gunKind = br.U32();
        var skin = SkinDataManager.Instance.GetData(br.U32());
        var victim = GetUnit(br.U32());
        float health = br.Float();
        var point = br.Vector3();
        var flags = (DamageFlags)br.U32();
        float damage = br.Float();
        float reduction = br.Float();
        if (victim == null) return;

        if (attacker != null) victim.GetVisual().HandleHitByBullet(attacker, point);
        bool fell = HitUnit(new Attack(attacker, SkinApplicableType.SAT_GUN, gunKind, skin), victim, health, damage, reduction);
        NameBoard?.HandleBulletHitUnit(attacker, gunKind, victim, flags, damage);
        if (attacker?.IsHostile(victim) == true) RewardBulletHit(attacker, gunID, flags, fell);
    }

    /// <summary>Tells the attacker of a hit, to which some abilities respond.</summary>
    private static void RewardBulletHit(Unit attacker, uint gunID, DamageFlags flags, bool fell)
    {
        attacker.HandleHitWithBullet(gunID);
        if (flags.HasFlag(DamageFlags.DF_CRITICAL)) attacker.HandleCriticalHitWithBullet(gunID);
        if (fell) attacker.HandleKillWithBullet(gunID);
    }

    private void HandleBulletHitVehicle(NetReader br) => ReadVehicleHit(ReadAttacker(br), br);

    private void HandleBulletHitCreature(NetReader br)
    {
        var attacker = ReadAttacker(br);
        uint gunID = br.U32();
        uint gunKind = br.U32();
        br.Skip(2 * sizeof(uint));
        var creature = GetCreature(br.U32());
        var point = br.Vector3();
        var flags = (DamageFlags)br.U32();
        float damage = br.Float();
        if (creature == null) return;

        if (attacker != null) creature.GetVisual().HandleHitByBullet(attacker, point);
        bool died = HandleCreatureDamaged(attacker, creature, damage);
        CreatureBoards?.HandleBulletHitCreature(attacker, gunKind, creature, flags, damage);
        if (attacker != null) RewardBulletHit(attacker, gunID, flags, died);
    }

    // ---------- rockets

    private void HandleBulletExplode(NetReader br)
    {
        var bullet = GetBullet(br.U32());
        var point = br.Vector3();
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
        var throwable = GetThrowable(br.U32());
        var point = br.Vector3();
        throwable?.Explode(point);
    }

    private void HandleThrowableHitUnit(NetReader br) => ReadUnitHit(Attack.Of(GetThrowable(br.U32())), br);
    private void HandleThrowableHitVehicle(NetReader br) => ReadVehicleHit(GetThrowable(br.U32())?.GetThrower(), br);
    private void HandleThrowableHitCreature(NetReader br) => ReadCreatureHit(GetThrowable(br.U32())?.GetThrower(), br);

    // ---------- shared by all hits

    /// <summary>Damages a thing of the map, whatever has exploded.</summary>
    private void HandleExplosionHitObstacle(NetReader br)
    {
        br.Skip(sizeof(uint));
        var thing = GetObstacle(br.U32())?.GetDestroyable();
        var point = br.Vector3();
        float range = br.Float();
        float damage = br.Float();
        thing?.TakeDamage(damage);
        thing?.HitByExplosion(point, range);
    }

    /// <summary>Reads a hit on a unit. Returns the unit if it went down or died of the hit.</summary>
    private Unit? ReadUnitHit(Attack attack, NetReader br)
    {
        var victim = GetUnit(br.U32());
        float health = br.Float();
        float damage = br.Float();
        if (victim == null) return null;
        bool fell = HitUnit(attack, victim, health, damage, 0);
        NameBoard?.HandleHitUnit(attack.Attacker, victim, damage);
        return fell ? victim : null;
    }

    /// <summary>True if the victim went down or died of the hit.</summary>
    private bool HitUnit(Attack attack, Unit victim, float health, float damage, float damageReduction)
    {
        victim.SetHealth(health);
        bool deathStateChanged = victim.TakeDamage(damage, damageReduction, lockDeathState: false);
        HandleUnitDamaged(attack.Attacker, victim, damage, deathStateChanged);
        if (deathStateChanged) ReportAttack(attack, victim);
        return deathStateChanged;
    }

    /// <summary>By itself, or each hit would allocate what the lambda needs.</summary>
    private static void ReportAttack(Attack attack, Unit victim) => GUIEntityBattleReporter.Show(window => window.HandleAttack(attack, victim));

    private void ReadVehicleHit(Unit? attacker, NetReader br)
    {
        var vehicle = GetVehicle(br.U32());
        float damage = br.Float();
        if (vehicle != null) HandleVehicleDamaged(attacker, vehicle, damage);
    }

    /// <summary>Reads a hit on a creature. True if the creature died of it.</summary>
    private bool ReadCreatureHit(Unit? attacker, NetReader br)
    {
        var creature = GetCreature(br.U32());
        float damage = br.Float();
        return creature != null && HitCreature(attacker, creature, damage);
    }

    private static bool HitCreature(Unit? attacker, Creature creature, float damage)
    {
        CreatureBoards?.HandleHitCreature(attacker, creature, damage);
        return HandleCreatureDamaged(attacker, creature, damage);
    }
}
