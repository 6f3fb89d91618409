namespace Vorrelund.Server;

/// Somebody on his feet: he is in the way of others, and bullets look for him.
internal abstract class Actor : ITarget
{
    /// So many ticks of his way are remembered.
    private const int TrackLength = 10;

    private readonly Node mNode = new("Actor", Scene.World) { Layer = CollideLayer.CL_UNIT };
    private readonly Collider mCollider;
    private readonly Body mBody;
    private readonly Vector2[] mTrack = new Vector2[TrackLength];
    private int mNewest;
    private (Vector2 Velocity, float Until) mPush;

    protected Actor(Battle battle, int team, float radius, float length)
    {
        (Battle, Team, Radius) = (battle, team, radius);
        float height = 2 * radius + length;
        mCollider = mNode.Add(Collider.Capsule(radius, height, new Vector3(0, height / 2, 0)));
        mBody = mNode.Add(new Body { Upright = true });
    }

    public Battle Battle { get; }
    public int Team { get; }
    public float Radius { get; }

    public Vector2 Ground { get; protected set; }
    public Vector3 Position => Battle.Map.OnGround(Ground);
    public float Yaw { get; set; }

    /// Whether he is there to be hit and to be walked into.
    public abstract bool IsExposed { get; }

    /// He is exposed, or sits in a vehicle that is.
    public virtual bool IsAttackable => IsExposed;

    public abstract void Suffer(Blow blow);

    /// A blow never hurts its maker's comrades.
    public bool IsEnemyOf(Actor other) => Team != other.Team;

    public void Face(Vector2 point) => Yaw = Flat.Yaw(point - Ground);

    /// He is there at once, and never was anywhere else.
    public virtual void Place(Vector2 place)
    {
        Ground = place;
        Array.Fill(mTrack, place);
    }

    /// Where he was so many ticks ago, as far as that is remembered.
    public Vector2 GetPlace(int ticksAgo) => mTrack[(mNewest + TrackLength - Math.Min(ticksAgo, TrackLength - 1)) % TrackLength];

    // ---------- the engine's frame

    /// Where his legs want to go, in units a second.
    protected abstract Vector2 Velocity { get; }

    /// The engine has moved his body there. Answers where others find him now.
    protected abstract Vector2 Arrive(Vector2 body);

    /// Moves him along for some seconds, whatever his legs do.
    public void Push(Vector2 velocity, float seconds) => mPush = (velocity, Battle.Time + seconds - Interval.Rounding);

    public void BeginFrame()
    {
        if (mCollider.Enabled != IsExposed) mCollider.Enabled = mBody.Enabled = IsExposed;
        (mNode.Position, mBody.Velocity) = (Position, (Velocity + (Battle.Time < mPush.Until ? mPush.Velocity : default)).At(0));
    }

    public void EndFrame()
    {
        mNewest = (mNewest + 1) % TrackLength;
        mTrack[mNewest] = Arrive(mNode.Position.Ground);
    }
}
