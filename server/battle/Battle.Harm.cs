namespace Vorrelund.Server;

/// What the zone does to those outside, and who is left.
internal sealed partial class Battle
{
    public int CountTeams() => Fighters.Where(fighter => fighter.Condition != Condition.Dead).DistinctBy(fighter => fighter.Team).Count();

    private IEnumerable<Fighter> Comrades(Fighter fighter) => Fighters.Where(other => other != fighter && other.Team == fighter.Team);

    private bool HasHelp(Fighter fighter) => Comrades(fighter).Any(other => other.Condition == Condition.Alive);

    /// The strongest hold out longest, and the last team never dies of it.
    private void Poison()
    {
        var victims = new List<(uint Unit, float Health)>();
        var outside = Fighters.Where(fighter => fighter.Condition != Condition.Dead && !mZone.Now.Contains(fighter.Ground));
        foreach (var fighter in outside.OrderBy(fighter => fighter.Health).ToArray())
        {
            if (CountTeams() <= 1) break;
            if (fighter.Condition == Condition.Dead) continue;      // with the last comrade
            victims.Add((fighter.Unit, fighter.Health));
            fighter.TakeDamage(mZone.Damage, HasHelp(fighter));
            if (fighter.Condition == Condition.Dead) Bury(fighter);
        }
        if (victims.Count == 0) return;
        var news = new Frame(NetMessage.MSG_UNITS_POISION).F32(mZone.Damage).U16(victims.Count);
        foreach (var (unit, health) in victims) news.U32(unit).F32(health);
        Tell(news);
    }

    private void Bleed()
    {
        foreach (var fighter in Fighters.Where(fighter => fighter.Condition == Condition.Down))
        {
            fighter.Bleed(TickTime);
            if (fighter.Health == 0) Kill(fighter);
        }
    }

    /// In the games, who has a comrade on his feet only falls at first.
    private void Kill(Fighter fighter)
    {
        if (fighter.Condition == Condition.Dead) return;
        if (fighter.Condition == Condition.Alive && HasHelp(fighter)) Tell(new Frame(NetMessage.MSG_UNIT_DIE).U32(fighter.Unit));
        Tell(new Frame(NetMessage.MSG_UNIT_DIE).U32(fighter.Unit));
        fighter.Die();
        Bury(fighter);
    }

    /// When nobody of a team stands any more, those who lie die too, and their place is known.
    private void Bury(Fighter dead)
    {
        dead.SecondsSurvived = (float)(mNow - mBegan);
        if (HasHelp(dead)) return;
        foreach (var comrade in Comrades(dead).Where(comrade => comrade.Condition == Condition.Down))
        {
            comrade.Die();
            comrade.SecondsSurvived = dead.SecondsSurvived;
        }
        int rank = CountTeams() + 1;
        foreach (var fighter in Fighters.Where(fighter => fighter.Team == dead.Team)) Finish(fighter, rank);
    }

    /// Those who are still in it share the best place that is left.
    public void Settle()
    {
        int rank = Math.Max(1, CountTeams());
        foreach (var fighter in Fighters.Where(fighter => fighter.Rank == 0)) Finish(fighter, rank);
    }

    private void Finish(Fighter fighter, int rank)
    {
        fighter.Rank = rank;
        if (fighter.Condition != Condition.Dead) fighter.SecondsSurvived = (float)(mNow - mBegan);
        if (fighter is BattlePlayer player) mTellResult(this, player);
    }
}
