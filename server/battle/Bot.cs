namespace Vorrelund.Server;

/// Somebody whom no player steers. The games find the same ways over the map as he does, so they only have to hear where he goes.
internal sealed class Bot(uint id, int team, CharacterSkinData look, uint name, Random random)
    : Fighter(id, team, UnitDataManager.Instance.GetData(look.mApplicable)!, look.mKind)
{
    private const float ReportTime = 2, SearchRange = 70, LongestDelay = 15;

    /// Two of them do not fit into one place.
    private const float Distance = 3;
    private const int MostTries = 5;

    /// How much longer ways are than their ends are apart.
    private const float Detour = 1.3f;

    private readonly List<Vector2> mPath = [];
    private int mCorner;
    private float mPause = random.NextSingle() * 2, mReported;

    /// Above 1 he starts early enough when the zone narrows, below it he comes late.
    private readonly float mCaution = random.NextSingle() * 1.3f;

    /// How long he has been in the bad air.
    private float mOutside;

    /// The games want to know from time to time, and always when he turns.
    public bool HasNews { get; private set; }

    /// Along his path, as the games let him walk.
    public void Walk(BattleMap map, float seconds)
    {
        mReported += seconds;
        HasNews = mReported > ReportTime;
        if (mCorner >= mPath.Count) mPause -= seconds;
        else if ((mPath[mCorner] - Ground).Length() < Data.mRadius)
        {
            mCorner++;
            HasNews = true;
            if (mCorner < mPath.Count) Face(mPath[mCorner]);
            else mPause = 1 + random.NextSingle() * 6;
        }
        else
        {
            float step = Speed * seconds;
            Position = map.OnGround(map.PassTrunks(Ground + (mPath[mCorner] - Ground).Normalized * step, Data.mRadius));
            Travelled += step;
        }
        if (HasNews) mReported = 0;
    }

    /// The games push apart who stands in another's place, each a little differently: they soon hear where he really is.
    public void MakeWay(BattleMap map, IEnumerable<Fighter> others)
    {
        var place = Ground;
        foreach (var other in others)
        {
            var way = Ground - other.Ground;
            float distance = way.Length(), room = Data.mRadius + other.Data.mRadius;
            if (distance > 0 && distance < room) place += way / distance * (room - distance) / 2;
        }
        if (place == Ground) return;
        HasNews = true;
        if (map.IsWalkable(place)) Position = map.OnGround(place);
    }

    private float Speed => Data.mSpeed * Defines.UNIT_SPEED_FACTOR;

    private void Face(Vector2 point) => Yaw = MathF.Atan2(point.X - Position.X, point.Y - Position.Z) * 180 / MathF.PI;

    // ---------- what he wants

    /// Where he sets out to, if he does so now. He searches houses as long as there is time, and then runs for the zone.
    public Vector3? SetOut(BattleMap map, SafeZone zone, IReadOnlyList<Bot> others, float seconds)
    {
        mOutside = zone.Now.Contains(Ground) ? 0 : mOutside + seconds;
        bool walks = mCorner < mPath.Count, isSafe = zone.Goal.Contains(Ground);
        bool mustRun = !isSafe && !(walks && zone.Goal.Contains(mPath[^1]))
            && (mOutside > LongestDelay * (1 - mCaution) || zone.Goal.DistanceFrom(Ground) * Detour / Speed * mCaution > zone.SecondsLeft);
        if (!mustRun && (walks || mPause > 0)) return null;

        var near = mustRun ? new Circle(zone.Goal.PointTowards(Ground), zone.Goal.Radius * 0.4f) : new Circle(Ground, SearchRange);
        Vector2 target;
        int tries = 0;
        do target = map.FindTarget(near, isSafe ? zone.Goal : zone.Now, random) ?? near.Center;
        while (others.Any(other => (other.Goal - target).Length() < Distance) && ++tries < MostTries);
        return WalkTo(target, map) ? map.OnGround(target) : null;
    }

    private Vector2 Goal => mPath.Count == 0 ? Ground : mPath[^1];

    /// On the way that leads from here to where he is going. Null if he stands.
    public Vector3? SetOutAgain(BattleMap map)
        => mCorner < mPath.Count && mPath[^1] is var target && WalkTo(target, map) ? map.OnGround(target) : null;

    private bool WalkTo(Vector2 target, BattleMap map)
    {
        mPause = 1;
        if (!map.FindPath(Ground, target, Data.mRadius + 1, mPath)) return false;
        mCorner = 0;
        Face(mPath[1]);
        return true;
    }

    public void Stop() => mPath.Clear();

    // ---------- how he is written

    /// For MSG_PLAYERS_BATTLE_INFO.
    public void Write(Frame frame) => frame.U32(Id).U32(name).U32(0).U32(Data.mKind).U16((int)Nameplate.NP_DEFAULT).U32(Unit);

    /// For MSG_BOTS_STATUS. Games stop him when he comes to the last corner; told of one behind it, they would let him run on.
    public void WriteWalk(Frame frame)
    {
        frame.U32(Id);
        WriteStatus(frame);
        frame.I32(Math.Min(mCorner, mPath.Count - 1));
    }
}
