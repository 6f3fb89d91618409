namespace Vorrelund.Server;

// How a bot walks. The clients walk him along the same route, so they only hear where he goes, and now and then where he is.
internal sealed partial class ServerBot
{
    private const float ReportTime = 2, SideStep = 5;

    private readonly Route mRoute;
    private Vector2 mGoal;
    private float mReportedAt, mDetourUntil;
    private bool mMustReport;

    public float SecondsStuck => mRoute.SecondsStuck;
    private bool IsWalking => !mRoute.IsFinished;

    /// <summary>Walks to a goal. One near the present goal needs no new route.</summary>
    private void GoTo(Vector2 goal, float tolerance = 2)
    {
        if (!KeepsRoute(goal, tolerance)) SetOut(goal);
    }

    private bool KeepsRoute(Vector2 goal, float tolerance) => IsWalking && (Now < mDetourUntil || goal.To(mGoal) < tolerance);

    /// <summary>
    /// Walks to a goal that he can do without. False if the route leaves the safe zone, as one over a far bridge may: he would turn back there.
    /// </summary>
    private bool TryGoTo(Vector2 goal, float tolerance = 2)
    {
        if (KeepsRoute(goal, tolerance)) return true;
        if (Zone is { } zone && !FindWaypoints(goal).TrueForAll(corner => zone.Now.DistanceFrom(corner) < -Radius)) return false;
        SetOut(goal);
        return true;
    }

    /// <summary>The corners of the route that he would take, without its start. Empty if there is none.</summary>
    private List<Vector2> FindWaypoints(Vector2 goal)
    {
        List<Vector2> waypoints = [];
        return Battle.Map.FindPath(Ground, goal, Radius + 1, waypoints) ? waypoints[1..] : waypoints;
    }

    private void SetOut(Vector2 goal)
    {
        if (!mRoute.Plan(goal)) return;
        mGoal = goal;
        LookAhead();
        Battle.BroadcastToLoaded(WriteStatus(new ServerPacket(NetMessage.MSG_BOT_PATH).U32(CombatantId)).Vector(Battle.Map.OnGround(goal)));
    }

    private void Halt()
    {
        mMustReport |= IsWalking;
        mRoute.Finish();
    }

    /// <summary>Sends his route again, for a client that has only now loaded the map.</summary>
    public void RepeatWay()
    {
        if (IsWalking) SetOut(mGoal);
    }

    /// <summary>Tells the clients that he has been placed somewhere else.</summary>
    public void Teleport()
    {
        Rest();
        Battle.Broadcast(WriteStatus(new ServerPacket(NetMessage.MSG_BOT_TELEPORT).U32(CombatantId)));
    }

    private void LookAhead()
    {
        if (mTarget == null && IsWalking) Face(mRoute.Next);
    }

    /// <summary>Turns on the spot, and lets the clients see it.</summary>
    private void TurnTo(Vector2 position)
    {
        Face(position);
        mMustReport = true;
    }

    private void Walk()
    {
        if (Velocity == default) return;
        OpenDoorAhead();
        bool isStuck = mRoute.IsStuck(ServerBattle.TickTime);
        if (mRoute.Advance() || isStuck && mRoute.SkipWaypoint())
        {
            LookAhead();
            mMustReport = true;
        }
        else if (isStuck) StepAside();
    }

    /// <summary>Opens the next door on his way: routes lead through closed ones.</summary>
    private void OpenDoorAhead()
    {
        float ahead = Math.Min(Defines.DOOR_HANDLE_RANGE, mRoute.Next.To(Ground) + 2 * Radius);
        if (Battle.HasLanded && Battle.Field.Cast(Ground, mRoute.Direction, ahead)?.Collider.Owner is ServerObstacle { Doorway: { } doorway })
            doorway.Swing(this, open: true);
    }

    /// <summary>Routes ignore trunks, open doors, vehicles and other units. When blocked, he steps aside and plans again.</summary>
    private void StepAside()
    {
        if (Battle.HasLanded) Battle.Field.Doorways.Values.FirstOrDefault(doorway => doorway.Position.To(Ground) < SideStep)?.Swing(this, open: true);
        if (FindFreePosition(SideStep) is not { } position) return;
        SetOut(position);
        mDetourUntil = Now + 1;
    }

    /// <summary>A random place about so far away, with nothing between.</summary>
    private Vector2? FindFreePosition(float distance, Func<Vector2, bool>? isGood = null)
    {
        for (int tries = 0; tries < 8; tries++)
        {
            var position = Ground + Flat.Direction(Random.Between(0, 360)) * distance * Random.Between(0.6f, 1);
            if (Battle.Map.IsWalkable(position) && Battle.Field.IsFree(Ground, position) && isGood?.Invoke(position) != false) return position;
        }
        return null;
    }

    // ---------- his body

    protected override Vector2 Velocity
        => IsWalking && Operators.Current is not ServerOperatorConsumable { IsCasting: true } ? mRoute.Direction * Perks.Speed : default;

    /// <summary>Reports him when something holds him up or pushes him: that goes a little differently in each client.</summary>
    protected override Vector2 Arrive(Vector2 body)
    {
        const float Deviation = 0.15f;
        if (!IsExposed) return Ground;
        mMustReport |= body.To(Ground + Velocity * ServerBattle.TickTime) > Deviation && Now - mReportedAt > 0.2f;
        if (Battle.IsRunning) Score.Travelled += body.To(Ground);
        Ground = body;
        return body;
    }

    public bool HasStatus => mMustReport || !IsDead && Now - mReportedAt > ReportTime;

    /// <summary>
    /// Writes his record in MSG_BOTS_STATUS. A waypoint below 0 stops him. His place is that before this tick's step, as in MSG_BOT_PATH: with places
    /// from both ends of a tick the clients would show him hop.
    /// </summary>
    public void Report(ServerPacket packet)
    {
        var position = Battle.Map.OnGround(GetPosition(ticksAgo: 1));
        WriteStatus(packet.U32(CombatantId), position).I32(IsWalking ? mRoute.Waypoint : -1);
        (mMustReport, mReportedAt) = (false, Now);
    }
}
