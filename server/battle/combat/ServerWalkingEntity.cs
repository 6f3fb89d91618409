namespace Vorrelund.Server;

/// <summary>A body on the map: it blocks others and can be hit.</summary>
internal abstract class ServerWalkingEntity : ITarget
{
    /// <summary>How many ticks of past positions are kept, for lag compensation.</summary>
    private const int TrackLength = 10;

    private readonly Node mNode = new("Unit", Scene.World) { Layer = CollideLayer.CL_UNIT };
    private readonly Collider mCollider;
    private readonly Body mBody;
    private readonly Vector2[] mTrack = new Vector2[TrackLength];
    private int mNewest;
    private (Vector2 Velocity, float Until) mPush;

    protected ServerWalkingEntity(ServerBattle battle, int team, float radius, float length)
    {
        (Battle, Team, Radius) = (battle, team, radius);
        float height = 2 * radius + length;
        mCollider = mNode.Add(Collider.Capsule(radius, height, new Vector3(0, height / 2, 0)));
        mBody = mNode.Add(new Body { Upright = true });
    }

    public ServerBattle Battle { get; }
    public int Team { get; }
    public float Radius { get; }

    public Vector2 Ground { get; protected set; }
    public Vector3 Position => Battle.Map.OnGround(Ground);
    public float Yaw { get; set; }

    /// <summary>Whether he is there to be hit and to be walked into.</summary>
    public abstract bool IsExposed { get; }

    /// <summary>Whether he is exposed, or sits in a vehicle that is.</summary>
    public virtual bool IsAttackable => IsExposed;

    /// <summary>How many ticks the client's model of him lags behind its data.</summary>
    public virtual int TicksBehind => 0;

    public abstract void TakeDamage(Damage damage);

    /// <summary>Whether the two can hurt each other: there is no friendly fire.</summary>
    public bool IsEnemyOf(ServerWalkingEntity other) => Team != other.Team;

    public void Face(Vector2 point) => Yaw = Flat.Yaw(point - Ground);

    /// <summary>The angle in degrees from his facing to the point; negative to his left.</summary>
    public float GetBearing(Vector2 point) => MathF.IEEERemainder(Flat.Yaw(point - Ground) - Yaw, 360);

    /// <summary>Teleports him, and clears his past positions.</summary>
    public virtual void Teleport(Vector2 position)
    {
        Ground = position;
        Array.Fill(mTrack, position);
    }

    /// <summary>Takes him out of the battle, for good.</summary>
    public virtual void Remove()
    {
        Battle.WalkingEntities.Remove(this);
        mNode.Destroy();
    }

    /// <summary>Where he was so many ticks ago, as far as that is remembered.</summary>
    public Vector2 GetPosition(int ticksAgo) => mTrack[(mNewest + TrackLength - Math.Min(ticksAgo, TrackLength - 1)) % TrackLength];

    // ---------- the engine's frame

    /// <summary>The intended velocity, in units a second.</summary>
    protected abstract Vector2 Velocity { get; }

    /// <summary>Called when the engine has moved his body there. Returns where others find him now.</summary>
    protected abstract Vector2 Arrive(Vector2 body);

    /// <summary>Knockback: moves him for some seconds, whatever his own movement.</summary>
    public void Push(Vector2 velocity, float seconds) => mPush = (velocity, Battle.Time + seconds - Interval.Rounding);

    public void BeginFrame()
    {
        if (mCollider.Enabled != IsExposed) mCollider.Enabled = mBody.Enabled = IsExposed;
        var push = Battle.Time < mPush.Until ? mPush.Velocity : default;
        mNode.Position = Position;
        mBody.Velocity = (Velocity + push).At(0);
    }

    public void EndFrame()
    {
        mNewest = (mNewest + 1) % TrackLength;
        mTrack[mNewest] = Arrive(mNode.Position.Ground);
    }
}
