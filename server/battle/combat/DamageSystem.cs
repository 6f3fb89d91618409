namespace Vorrelund.Server;

/// <summary>
/// The only way in which units and creatures lose health. The clients take the same steps with the numbers that they are sent:
/// they let fall and die, wear the armour and give the credit by themselves, and nothing of that is ever corrected.
/// </summary>
internal sealed class DamageSystem(ServerBattle battle)
{
    private bool mFirstBloodShed;

    /// <summary>No damage before the battle begins or after it is decided.</summary>
    public bool IsPossible => battle.IsRunning && !battle.Mode.IsDecided;

    // ---------- by somebody's hand

    public void TakeDamage(ServerUnit victim, Damage damage)
    {
        if (!IsPossible || victim.IsDead) return;
        float amount = damage.Amount * victim.Perks.GetVulnerability(damage.Cause);
        float absorbed = damage.Cause is DamageCause.Bullet or DamageCause.Claw ? victim.Inventory.Absorb(amount, damage.Penetration) : 0;
        amount -= absorbed;
        battle.Broadcast(WriteHit(victim, damage, amount, absorbed));

        if (absorbed > 0) victim.Inventory.Wear(absorbed);
        bool fell = ApplyDamage(victim, damage.Attacker, amount);
        if (damage.Attacker != null || damage.Cause == DamageCause.Claw) battle.Revivals.Disturb(victim);
        if (damage.Attacker is not { } attacker || !attacker.IsEnemyOf(victim)) return;
        victim.Notice(attacker);
        attacker.Perks.HandleHit(victim, damage, fell);
        Retaliate(victim, damage, amount);
    }

    private static ServerPacket WriteHit(ServerUnit victim, Damage damage, float amount, float absorbed)
    {
        var packet = damage.Cause switch
        {
            DamageCause.Melee => damage.WriteWeapon(damage.Begin(NetMessage.MSG_MELEE_HIT_UNIT)),
            DamageCause.Bullet => damage.WriteWeapon(damage.Begin(NetMessage.MSG_BULLET_HIT_UNIT).U32(damage.Weapon!.GetID())),
            DamageCause.Rocket => damage.Begin(NetMessage.MSG_BULLET_EXPLOSION_HIT_UNIT),
            DamageCause.Grenade => damage.Begin(NetMessage.MSG_THROWABLE_EXPLOSION_HIT_UNIT),
            DamageCause.Fire => damage.Begin(NetMessage.MSG_THROWABLE_INCENDIARY_HIT_UNIT),
            DamageCause.Ram => damage.Begin(NetMessage.MSG_VEHICLE_HIT_UNIT),
            DamageCause.Wreck => damage.Begin(NetMessage.MSG_VEHICLE_EXPLOSION_HIT_UNIT),
            DamageCause.Claw => damage.Begin(NetMessage.MSG_CREATURE_MELEE_HIT_UNIT).U32(0).U32(0),
            _ => throw new ArgumentException($"{damage.Cause} has no hit message"),
        };
        packet.U32(victim.UnitId).F32(victim.Health);
        if (damage.Cause == DamageCause.Ram) return damage.WritePush(packet.Vector(damage.Point).F32(amount));
        if (damage.Cause == DamageCause.Bullet) damage.WriteWound(packet, victim);
        return damage.Cause is DamageCause.Bullet or DamageCause.Claw ? packet.F32(amount).F32(absorbed) : packet.F32(amount);
    }

    /// <summary>A creature's death counts as a kill, but is no first blood and earns no aura.</summary>
    public void TakeDamage(ServerCreature victim, Damage damage)
    {
        if (!IsPossible || !victim.IsExposed) return;
        battle.Broadcast(WriteHit(victim, damage));
        victim.LoseHealth(damage.Amount);
        if (damage.Attacker is not { } attacker) return;
        attacker.Score.Damage += damage.Amount;
        if (!victim.IsExposed) attacker.Score.Kills++;
        attacker.Perks.HandleHit(victim, damage, fell: !victim.IsExposed);
    }

    private static ServerPacket WriteHit(ServerCreature victim, Damage damage)
    {
        var packet = damage.Cause switch
        {
            DamageCause.Melee => damage.WriteWeapon(damage.Begin(NetMessage.MSG_MELEE_HIT_CREATURE)).U32(0),
            DamageCause.Bullet => damage.WriteWeapon(damage.Begin(NetMessage.MSG_BULLET_HIT_CREATURE).U32(damage.Weapon!.GetID())).U32(0),
            DamageCause.Rocket => damage.Begin(NetMessage.MSG_BULLET_EXPLOSION_HIT_CREATURE),
            DamageCause.Grenade => damage.Begin(NetMessage.MSG_THROWABLE_EXPLOSION_HIT_CREATURE),
            DamageCause.Fire => damage.Begin(NetMessage.MSG_THROWABLE_INCENDIARY_HIT_CREATURE),
            DamageCause.Ram => damage.Begin(NetMessage.MSG_VEHICLE_HIT_CREATURE),
            DamageCause.Wreck => damage.Begin(NetMessage.MSG_VEHICLE_EXPLOSION_HIT_CREATURE),
            _ => throw new ArgumentException($"{damage.Cause} does not hit creatures"),
        };
        packet.U32(victim.Id);
        if (damage.Cause == DamageCause.Ram) return damage.WritePush(packet.Vector(damage.Point).F32(damage.Amount));
        return (damage.Cause == DamageCause.Bullet ? damage.WriteWound(packet, victim) : packet).F32(damage.Amount);
    }

    /// <summary>Thorns hurt whoever strikes their wearer, but do not answer other thorns.</summary>
    private void Retaliate(ServerUnit victim, Damage damage, float amount)
    {
        const uint Thorns = 1;
        float share = victim.Perks.GetBadgeAbility(BadgeAbilityKind.BAK_THORNS);
        if (damage.Cause == DamageCause.Melee && damage.Source != Thorns && share > 0)
            TakeDamage(damage.Attacker!, new Damage(DamageCause.Melee, victim, amount * share) { Source = Thorns });
    }

    /// <summary>Hurts all around its point, its maker too; walls shield.</summary>
    public void Blast(Damage damage)
    {
        var (middle, rim) = (damage.Point.Ground, FightData.Rules.mBlastRim);
        var near = battle.GetTargets(damage.Attacker).Where(target => target.DistanceFrom(middle) <= damage.Range);
        foreach (var target in near.Where(target => battle.Field.IsFree(middle, target.Ground, target)).ToArray())
            target.TakeDamage(damage with { Amount = damage.Amount * float.Lerp(1, rim, target.DistanceFrom(middle) / damage.Range) });
    }

    // ---------- by nobody's hand

    /// <summary>
    /// Hurts the weakest first, so that the strongest hold out longest. Each victim has a message of his own, since some bear it better.
    /// </summary>
    public void Poison(IEnumerable<ServerUnit> victims, float strength)
    {
        foreach (var victim in victims.OrderBy(victim => victim.Health).ToArray())
        {
            if (!IsPossible || victim.IsDead) continue;
            float amount = strength * victim.Perks.GetVulnerability(DamageCause.Poison);
            if (battle.Mode.IsHarmless)
            {
                amount = Math.Min(amount, victim.Health - 1);
                if (amount <= 0) continue;
            }
            battle.Broadcast(new ServerPacket(NetMessage.MSG_UNITS_POISION).F32(amount).U16(1).U32(victim.UnitId).F32(victim.Health));
            ApplyDamage(victim, null, amount);
        }
    }

    /// <summary>Hurts somebody who has jumped out of a fast vehicle.</summary>
    public void Jump(ServerUnit victim, float amount)
    {
        if (!IsPossible) return;
        amount *= victim.Perks.GetVulnerability(DamageCause.Jump);
        battle.Broadcast(new ServerPacket(NetMessage.MSG_UNIT_FALL).U32(victim.UnitId).F32(victim.Health).F32(amount));
        ApplyDamage(victim, null, amount);
    }

    public void Bleed(float seconds)
    {
        foreach (var unit in battle.Units)
        {
            if (!IsPossible || unit.Condition != UnitCondition.Down || battle.Revivals.IsHelped(unit)) continue;
            unit.LoseHealth(unit.Data.mDownHealthLossSpeed * seconds);
            if (unit.Health == 0) Eliminate(unit);
        }
    }

    /// <summary>Kills somebody outright. With a teammate still standing, the first message only knocks him down.</summary>
    public void Eliminate(ServerUnit unit)
    {
        while (!unit.IsDead)
        {
            battle.Broadcast(new ServerPacket(NetMessage.MSG_UNIT_DIE).U32(unit.UnitId));
            ApplyDamage(unit, null, unit.Health + unit.Shield + 1);
        }
    }

    // ---------- what comes of it

    /// <summary>Takes the health, and all that follows from that. True if the victim went down or died of it.</summary>
    private bool ApplyDamage(ServerUnit victim, ServerUnit? attacker, float amount)
    {
        victim.LoseHealth(amount);
        if (attacker?.IsEnemyOf(victim) == true) attacker.Score.Damage += amount;
        if (victim.Health > 0) return false;

        if (victim.IsAlive && battle.Mode.KnocksDown && victim.Comrades.Any(comrade => comrade.IsAlive)) victim.KnockDown(attacker);
        else Kill(victim, attacker);
        return true;
    }

    /// <summary>When the last standing member of a team falls, all its downed members die.</summary>
    private void Kill(ServerUnit victim, ServerUnit? attacker)
    {
        RecordDeath(victim, attacker);
        if (victim.Comrades.Any(comrade => comrade.IsAlive)) return;
        foreach (var comrade in victim.Comrades.Where(comrade => comrade.Condition == UnitCondition.Down)) RecordDeath(comrade, null);
    }

    /// <summary>Books a death. The credit goes to who knocked the victim down, unless another team has finished him.</summary>
    private void RecordDeath(ServerUnit victim, ServerUnit? attacker)
    {
        var killer = victim.KnockedDownBy is { } first && attacker?.IsEnemyOf(first) != true ? first : attacker;
        victim.Die();
        if (killer?.IsEnemyOf(victim) == true) AwardKill(killer);
        else killer?.Score.AlliesKills += 1;
        battle.Mode.HandleDeath(victim);
    }

    private void AwardKill(ServerUnit killer)
    {
        int kills = ++killer.Score.Kills;
        killer.Perks.HandleKill();
        if (!mFirstBloodShed) battle.Broadcast(new ServerPacket(NetMessage.MSG_FIRST_BLOOD).U32(killer.UnitId));
        mFirstBloodShed = true;
        if (kills > Defines.AlwaysBroadcastRequiredKills || Defines.BroadcastRequiredKills.Contains((ushort)kills))
            battle.Broadcast(new ServerPacket(NetMessage.MSG_UNIT_ACHIEVE_KILLS).U32(killer.UnitId).U16(kills));
    }
}
