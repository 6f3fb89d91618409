namespace Vorrelund;

// Keeps count of who hurts, knocks down and kills whom, after the server's word has been applied to the victim.
public abstract partial class Battle
{
    private bool mEliminating;

    /// <summary>Who has left last. His death, which follows at once, is not reported as well.</summary>
    private Unit? mLeaver;

    // ---------- units

    /// <summary>Counts a hit. The attacker is null for the zone, a fall or bleeding out.</summary>
    public void HandleUnitDamaged(Unit? attacker, Unit victim, float damage, bool deathStateChanged)
    {
        attacker?.HandleDamage(new HitInfo(HitType.HT_UNIT, victim), damage);
        victim.HandleDamaged(attacker);
        if (!deathStateChanged) return;
        if (victim.IsDown()) victim.SetKnockdown(attacker);
        else if (victim.IsDead()) Kill(attacker, victim);
    }

    private void Kill(Unit? attacker, Unit victim)
    {
        var killer = victim.CalcKiller(attacker);
        if (killer != null) CountKill(killer, new HitInfo(HitType.HT_UNIT, victim), killer.IsHostile(victim));
        victim.SetKiller(killer);
        HandleUnitKilled(victim);
    }

    private static void CountKill(Unit killer, HitInfo victim, bool hostile)
    {
        var score = killer.GetCombatant()?.GetBattleScore();
        if (!hostile)
        {
            score?.mAlliesKills += 1;
            return;
        }
        score?.mKills += 1;
        killer.HandleKill(victim);
    }

    protected virtual void HandleUnitKilled(Unit unit)
    {
        EliminateKnockeddownTeammates(unit);
        if (unit == GetLocalUnit()) ShowKiller();
        GUISystem.Instance.GetEntity<GUIEntityBattleScore>()?.Refresh();
    }

    /// <summary>Shows the player's killer: in the result if that is open already, else in a window of its own.</summary>
    public virtual void ShowKiller()
    {
        var postmortem = GUISystem.Instance.OpenEntity<GUIEntityPostmortem>();
        postmortem.SetPlayer(GetLocalPlayer()!);
        GUISystem.Instance.GetEntity<GUIEntityGamepad>()?.SetState(GamepadState.State.Dead);
        if (GUISystem.Instance.GetEntity<GUIEntityBattleResult>() is not { } result) return;
        result.TransmitKiller(postmortem);
        GUISystem.Instance.RemoveEntity<GUIEntityPostmortem>();
    }

    /// <summary>
    /// Kills the knocked-down members of a team when nobody is left to help them up. Their deaths lead here again, and change nothing more.
    /// </summary>
    private void EliminateKnockeddownTeammates(Unit killed)
    {
        if (mEliminating || GetTeamAlives(killed.GetTeam()) > 0) return;
        mEliminating = true;
        foreach (var member in GetTeamMembers(killed.GetTeam()))
            if (member.IsDown()) TakeAllHealth(member);
        mEliminating = false;
    }

    // ---------- vehicles and creatures

    /// <summary>Damages a vehicle. Who shoots at a wreck does not become its destroyer.</summary>
    private static void HandleVehicleDamaged(Unit? attacker, Vehicle vehicle, float damage)
    {
        if (vehicle.TakeDamage(damage)) vehicle.SetDestroyer(attacker);
    }

    /// <summary>True if the creature dies of the hit: only that one is a kill.</summary>
    private static bool HandleCreatureDamaged(Unit? attacker, Creature creature, float damage)
    {
        var victim = new HitInfo(HitType.HT_CREATURE, creature);
        bool died = creature.TakeDamage(damage);
        attacker?.HandleDamage(victim, damage);
        if (died && attacker != null) CountKill(attacker, victim, creature.IsHostile(attacker));
        return died;
    }

    // ---------- damage without an attacker

    /// <summary>Takes all the unit's health, past its shield: the server has said that this is its end.</summary>
    protected void TakeAllHealth(Unit unit)
    {
        unit.GetStats().mShield = 0;
        if (TakeDamage(unit, unit.GetHealth()) && unit.IsDead() && unit != mLeaver)
            GUIEntityBattleReporter.Show(window => window.HandleUnitDie(unit));
    }

    /// <summary>True if the unit went down or died of the damage.</summary>
    protected bool TakeDamage(Unit unit, float damage)
    {
        bool deathStateChanged = unit.TakeDamage(damage, 0, false);
        HandleUnitDamaged(null, unit, damage, deathStateChanged);
        return deathStateChanged;
    }
}
