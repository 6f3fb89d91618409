namespace Vorrelund.Server;

/// The only way in which fighters and creatures lose health. The games take the same steps with the numbers that they are sent:
/// they let fall and die, wear the armour and give the credit by themselves, and nothing of that is ever corrected.
internal sealed class Harm(Battle battle)
{
    private bool mFirstBloodShed;

    /// No damage before the battle begins or after it is decided.
    public bool IsPossible => battle.IsRunning && !battle.Mode.IsDecided;

    // ---------- blows

    public void Hurt(Fighter victim, Blow blow)
    {
        if (!IsPossible || victim.IsDead) return;
        float damage = blow.Damage * victim.Perks.GetVulnerability(blow.Cause);
        float absorbed = blow.Cause is Cause.Bullet or Cause.Claw ? victim.Kit.Absorb(damage, blow.Penetration) : 0;
        damage -= absorbed;
        battle.Tell(WriteHit(victim, blow, damage, absorbed));

        if (absorbed > 0) victim.Kit.Wear(absorbed);
        bool fell = Book(victim, blow.Attacker, damage);
        if (blow.Attacker != null || blow.Cause == Cause.Claw) battle.Revivals.Disturb(victim);
        if (blow.Attacker is not { } attacker || !attacker.IsEnemyOf(victim)) return;
        victim.Notice(attacker);
        attacker.Perks.HandleHit(victim, blow, fell);
        Retaliate(victim, blow, damage);
    }

    private static Frame WriteHit(Fighter victim, Blow blow, float damage, float absorbed)
    {
        var frame = blow.Cause switch
        {
            Cause.Melee => blow.WriteWeapon(blow.Begin(NetMessage.MSG_MELEE_HIT_UNIT)),
            Cause.Bullet => blow.WriteWeapon(blow.Begin(NetMessage.MSG_BULLET_HIT_UNIT).U32(blow.Weapon!.GetID())),
            Cause.Rocket => blow.Begin(NetMessage.MSG_BULLET_EXPLOSION_HIT_UNIT),
            Cause.Grenade => blow.Begin(NetMessage.MSG_THROWABLE_EXPLOSION_HIT_UNIT),
            Cause.Fire => blow.Begin(NetMessage.MSG_THROWABLE_INCENDIARY_HIT_UNIT),
            Cause.Ram => blow.Begin(NetMessage.MSG_VEHICLE_HIT_UNIT),
            Cause.Wreck => blow.Begin(NetMessage.MSG_VEHICLE_EXPLOSION_HIT_UNIT),
            Cause.Claw => blow.Begin(NetMessage.MSG_CREATURE_MELEE_HIT_UNIT).U32(0).U32(0),
            _ => throw new ArgumentException($"{blow.Cause} has no hit message"),
        };
        frame.U32(victim.Unit).F32(victim.Health);
        if (blow.Cause == Cause.Ram) return blow.WritePush(frame.Vector(blow.Point).F32(damage));
        if (blow.Cause == Cause.Bullet) blow.WriteWound(frame, victim);
        return blow.Cause is Cause.Bullet or Cause.Claw ? frame.F32(damage).F32(absorbed) : frame.F32(damage);
    }

    /// A creature's death counts as a kill, but is no first blood and earns no aura.
    public void Hurt(Creature victim, Blow blow)
    {
        if (!IsPossible || !victim.IsExposed) return;
        battle.Tell(WriteHit(victim, blow));
        victim.LoseHealth(blow.Damage);
        if (blow.Attacker is not { } attacker) return;
        attacker.Score.Damage += blow.Damage;
        if (!victim.IsExposed) attacker.Score.Kills++;
        attacker.Perks.HandleHit(victim, blow, fell: !victim.IsExposed);
    }

    private static Frame WriteHit(Creature victim, Blow blow)
    {
        var frame = blow.Cause switch
        {
            Cause.Melee => blow.WriteWeapon(blow.Begin(NetMessage.MSG_MELEE_HIT_CREATURE)).U32(0),
            Cause.Bullet => blow.WriteWeapon(blow.Begin(NetMessage.MSG_BULLET_HIT_CREATURE).U32(blow.Weapon!.GetID())).U32(0),
            Cause.Rocket => blow.Begin(NetMessage.MSG_BULLET_EXPLOSION_HIT_CREATURE),
            Cause.Grenade => blow.Begin(NetMessage.MSG_THROWABLE_EXPLOSION_HIT_CREATURE),
            Cause.Fire => blow.Begin(NetMessage.MSG_THROWABLE_INCENDIARY_HIT_CREATURE),
            Cause.Ram => blow.Begin(NetMessage.MSG_VEHICLE_HIT_CREATURE),
            Cause.Wreck => blow.Begin(NetMessage.MSG_VEHICLE_EXPLOSION_HIT_CREATURE),
            _ => throw new ArgumentException($"{blow.Cause} does not hit creatures"),
        };
        frame.U32(victim.Id);
        if (blow.Cause == Cause.Ram) return blow.WritePush(frame.Vector(blow.Point).F32(blow.Damage));
        return (blow.Cause == Cause.Bullet ? blow.WriteWound(frame, victim) : frame).F32(blow.Damage);
    }

    /// Thorns hurt whoever strikes their wearer, but do not answer other thorns.
    private void Retaliate(Fighter victim, Blow blow, float damage)
    {
        const uint Thorns = 1;
        float share = victim.Perks.GetBadgeAbility(BadgeAbilityKind.BAK_THORNS);
        if (blow.Cause == Cause.Melee && blow.Source != Thorns && share > 0)
            Hurt(blow.Attacker!, new Blow(Cause.Melee, victim, damage * share) { Source = Thorns });
    }

    /// Hurts all around its point, its maker too; walls shield.
    public void Blast(Blow blow)
    {
        var (middle, rim) = (blow.Point.Ground, FightData.Rules.mBlastRim);
        var near = battle.GetTargets(blow.Attacker).Where(target => target.DistanceFrom(middle) <= blow.Range);
        foreach (var target in near.Where(target => battle.Field.IsFree(middle, target.Ground, target)).ToArray())
            target.Suffer(blow with { Damage = blow.Damage * float.Lerp(1, rim, target.DistanceFrom(middle) / blow.Range) });
    }

    // ---------- by nobody's hand

    /// Hurts the weakest first, so that the strongest hold out longest. Each victim has a message of his own, since some bear it better.
    public void Poison(IEnumerable<Fighter> victims, float strength)
    {
        foreach (var victim in victims.OrderBy(victim => victim.Health).ToArray())
        {
            if (!IsPossible || victim.IsDead) continue;
            float damage = strength * victim.Perks.GetVulnerability(Cause.Poison);
            if (battle.Mode.IsHarmless)
            {
                damage = Math.Min(damage, victim.Health - 1);
                if (damage <= 0) continue;
            }
            battle.Tell(new Frame(NetMessage.MSG_UNITS_POISION).F32(damage).U16(1).U32(victim.Unit).F32(victim.Health));
            Book(victim, null, damage);
        }
    }

    /// Hurts somebody who has jumped out of a fast vehicle.
    public void Jump(Fighter victim, float damage)
    {
        if (!IsPossible) return;
        damage *= victim.Perks.GetVulnerability(Cause.Jump);
        battle.Tell(new Frame(NetMessage.MSG_UNIT_FALL).U32(victim.Unit).F32(victim.Health).F32(damage));
        Book(victim, null, damage);
    }

    public void Bleed(float seconds)
    {
        foreach (var fighter in battle.Fighters)
        {
            if (!IsPossible || fighter.Condition != Condition.Down || battle.Revivals.IsHelped(fighter)) continue;
            fighter.LoseHealth(fighter.Data.mDownHealthLossSpeed * seconds);
            if (fighter.Health == 0) Kill(fighter);
        }
    }

    /// Kills somebody outright. With a teammate still standing, the first message only knocks him down.
    public void Kill(Fighter fighter)
    {
        while (!fighter.IsDead)
        {
            battle.Tell(new Frame(NetMessage.MSG_UNIT_DIE).U32(fighter.Unit));
            Book(fighter, null, fighter.Health + fighter.Shield + 1);
        }
    }

    // ---------- what comes of it

    /// Takes the health, and all that follows from that. True if the victim went down or died of it.
    private bool Book(Fighter victim, Fighter? attacker, float damage)
    {
        victim.LoseHealth(damage);
        if (attacker?.IsEnemyOf(victim) == true) attacker.Score.Damage += damage;
        if (victim.Health > 0) return false;

        if (victim.IsAlive && battle.Mode.KnocksDown && victim.Comrades.Any(comrade => comrade.IsAlive)) victim.KnockDown(attacker);
        else Die(victim, attacker);
        return true;
    }

    /// When the last standing member of a team falls, all its downed members die.
    private void Die(Fighter victim, Fighter? attacker)
    {
        Bury(victim, attacker);
        if (victim.Comrades.Any(comrade => comrade.IsAlive)) return;
        foreach (var comrade in victim.Comrades.Where(comrade => comrade.Condition == Condition.Down)) Bury(comrade, null);
    }

    /// Books a death. The credit goes to who knocked the victim down, unless another team has finished him.
    private void Bury(Fighter victim, Fighter? attacker)
    {
        var killer = victim.KnockedDownBy is { } first && attacker?.IsEnemyOf(first) != true ? first : attacker;
        victim.Die();
        if (killer?.IsEnemyOf(victim) == true) Credit(killer);
        else killer?.Score.AlliesKills += 1;
        battle.Mode.HandleDeath(victim);
    }

    private void Credit(Fighter killer)
    {
        int kills = ++killer.Score.Kills;
        killer.Perks.HandleKill();
        if (!mFirstBloodShed) battle.Tell(new Frame(NetMessage.MSG_FIRST_BLOOD).U32(killer.Unit));
        mFirstBloodShed = true;
        if (kills > Defines.AlwaysBroadcastRequiredKills || Defines.BroadcastRequiredKills.Contains((ushort)kills))
            battle.Tell(new Frame(NetMessage.MSG_UNIT_ACHIEVE_KILLS).U32(killer.Unit).U16(kills));
    }
}
