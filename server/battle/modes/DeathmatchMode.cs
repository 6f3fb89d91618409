namespace Vorrelund.Server;

/// <summary>Two teams, and every death is a point for the other. The dead come back with a fresh kit. The goal ends it, or the clock.</summary>
internal sealed class DeathmatchMode(ServerBattle battle) : ServerMode(battle)
{
    private const uint Bandage = 1;
    private const float Together = 10;

    /// <summary>Who comes back has no enemy nearer than this, if the map has such a start.</summary>
    private const float SafeDistance = 55;

    private readonly OrderedDictionary<int, int> mScores = [];
    private readonly Queue<(float Time, ServerUnit Unit)> mReturning = [];

    public override bool KnocksDown => false;
    public override bool BringsBackTheDead => true;
    public override bool UsesAmmunition => false;
    public override bool LootExpires => true;
    public override bool AllowsDropping => false;
    public override bool KeepsTeamsTogether => false;

    public override void WriteInfo(ServerPacket roster) => roster.U32((uint)Goal).F32(Battle.Rules.mPause);

    /// <summary>One team in the west, the other in the east.</summary>
    public override void Land()
    {
        Vector2[] starts = [.. Battle.Map.Starts.Select(start => start.mPosition.Ground).OrderBy(position => position.X)];
        int third = starts.Length / 3;
        foreach (var team in Battle.Units.GroupBy(unit => unit.Team))
        {
            mScores[team.Key] = 0;
            Deploy([.. team], Battle.Random.Pick(team.Key % 2 == 1 ? starts[..third] : starts[^third..]));
            foreach (var unit in team) unit.Inventory.Issue(Battle.Items.MakeKit());
        }
    }

    /// <summary>Puts units at a start, facing the middle of the map: one sees only who is in front.</summary>
    private void Deploy(ServerUnit[] units, Vector2 start)
    {
        Place(units, start, Together);
        foreach (var unit in units) unit.Face(Vector2.Zero);
    }

    /// <summary>There is nothing to find but what the dead leave.</summary>
    public override void Furnish() { }

    public override void HandleDeath(ServerUnit dead)
    {
        foreach (int team in mScores.Keys.Where(team => team != dead.Team).ToArray()) mScores[team]++;
        var bandage = Battle.Items.Make(ItemType.IT_CONSUMABLE, Bandage);
        bandage.SetCount(1);
        Battle.Loots.Lay(dead.Ground, [bandage]);
        mReturning.Enqueue((Battle.Time + Battle.Rules.mPause, dead));
    }

    public override void Step(float seconds)
    {
        while (mReturning.TryPeek(out var next) && next.Time <= Battle.Time)
            if (mReturning.Dequeue().Unit is not ServerPlayer { IsGone: true }) Respawn(next.Unit);
    }

    private void Respawn(ServerUnit unit)
    {
        Deploy([unit], ChooseStart(unit));
        unit.Respawn(Battle.Items.MakeKit());
    }

    /// <summary>One of the nearest that are safe: the way back into the fight is not to be long.</summary>
    private Vector2 ChooseStart(ServerUnit unit)
    {
        const int Choices = 3;
        ServerUnit[] enemies = [.. Battle.Units.Where(other => !other.IsDead && other.IsEnemyOf(unit))];
        float Room(Vector2 position) => enemies.Select(enemy => enemy.Ground.To(position)).DefaultIfEmpty(SafeDistance).Min();

        Vector2[] starts = [.. Battle.Map.Starts.Select(start => start.mPosition.Ground).OrderBy(Room)];
        Vector2[] safe = [.. starts.Where(position => Room(position) >= SafeDistance).Take(Choices)];
        return safe.Length > 0 ? Battle.Random.Pick(safe) : starts[^1];
    }

    // ---------- who wins

    private int BestScore => mScores.Values.DefaultIfEmpty().Max();

    public override bool IsDecided => BestScore >= Goal || Battle.RunningTime >= Duration;

    /// <summary>A tie goes to the team that is listed first. Without any kill nobody wins, and who has left never does.</summary>
    public override int GetRank(ServerUnit unit)
    {
        bool leads = BestScore > 0 && mScores.First(score => score.Value == BestScore).Key == unit.Team;
        return leads && unit is not ServerPlayer { IsGone: true } ? 1 : 2;
    }
}
