namespace Vorrelund.Server;

/// <summary>
/// Everybody starts with empty hands and has one life. The last team wins; when the time is up, those who are left share their rank.
/// </summary>
internal class StandardMode(ServerBattle battle) : ServerMode(battle)
{
    /// <summary>Bots see to it that the last one is alone when so much of the time is over.</summary>
    private const float ShareForFights = 0.93f;

    private int? mTeamsLeft;

    protected int TeamsLeft => mTeamsLeft ??= Battle.Units.Where(unit => !unit.IsDead).DistinctBy(unit => unit.Team).Count();

    public override bool IsDecided => TeamsLeft <= 1 || Battle.RunningTime >= Duration;

    public override void Land()
    {
        UnitNodeInfoData[] starts = [.. Battle.Map.Starts];
        Battle.Random.Shuffle(starts);
        foreach (var team in Battle.Units.GroupBy(unit => unit.Team)) Place(team, starts[team.Key % starts.Length]);
    }

    /// <summary>A team lands together, somewhere in the start's square.</summary>
    protected void Place(IEnumerable<ServerUnit> team, UnitNodeInfoData start)
    {
        const float Together = 6;
        var middle = start.mPosition.Ground;
        Place(team, Battle.Field.FindPosition(middle, start.mSize.X / 2, Battle.Random) ?? middle, Together);
    }

    /// <summary>When the last of a team is dead, its rank is known.</summary>
    public override void HandleDeath(ServerUnit dead)
    {
        mTeamsLeft = null;
        dead.Inventory.DropAll();
        if (dead.Comrades.Any(comrade => !comrade.IsDead)) return;
        foreach (var member in dead.Comrades.Append(dead)) Battle.Finish(member, TeamsLeft + 1);
    }

    /// <summary>Who has left early shares the last rank that is still to be had.</summary>
    public override int GetRank(ServerUnit unit) => Math.Max(1, TeamsLeft);

    // ---------- the pace of the bots

    public override bool IsCalm => Battle.RunningTime < Battle.Pace.mCalmTime;

    /// <summary>True while more are alive than a straight line from all to one allows. Half of those who fight now count as gone.</summary>
    public override bool WantsFights => !IsCalm
        && Battle.Units.Count(unit => unit.IsAlive) - Battle.Bots.Count(bot => bot.Target != null) / 2f
            > float.Lerp(Battle.Units.Count, 1, Battle.RunningTime / (Duration * ShareForFights));
}
