namespace Vorrelund;

/// <summary>A grenade on its way. The server throws it; between its messages the body flies and bounces by itself.</summary>
public class Throwable
{
    public enum State { SPAWN, EXPLODE, EFFECT, EXPIRE }

    /// <summary>Seconds that it is kept after its last harm, for the messages about what it has hit.</summary>
    public const float DestroyDelay = 1;

    private readonly Unit mThrower;
    private readonly uint mID;
    private readonly ThrowableData mData;
    private readonly SkinData? mSkin;
    private ThrowableVisual? mVisual;
    private Node? mSceneObject;
    private Body? mRigidbody;
    private State mState;
    private float mStateDelta;

    protected Throwable(Unit thrower, uint id, ItemThrowable item)
    {
        mThrower = thrower;
        mID = id;
        mData = item.GetData();
        mSkin = item.GetSkinData();
    }

    /// <summary>Creates the throwable for its type. Flash grenades need no class of their own: they leave nothing to see.</summary>
    public static Throwable Create(Unit thrower, uint id, ItemThrowable item) => (ThrowableType)item.GetSubType() switch
    {
        ThrowableType.TT_FRAG_GRENADE => new FragGrenade(thrower, id, item),
        ThrowableType.TT_INCENDIARY_GRENADE => new IncendiaryGrenade(thrower, id, item),
        ThrowableType.TT_SMOKE_GRENADE => new SmokeGrenade(thrower, id, item),
        _ => new Throwable(thrower, id, item),
    };

    /// <summary>How long fire and smoke last, in seconds.</summary>
    protected static float CalcDuration(Unit thrower, ItemThrowable item) => item.GetData().mStats[1] * (1 + thrower.GetThrowableDurationBonus());

    protected virtual ThrowableVisual CreateVisual() => new(this);

    public Unit GetThrower() => mThrower;
    public uint GetID() => mID;
    public ThrowableData GetData() => mData;
    public SkinData? GetSkin() => mSkin;
    public ThrowableVisual GetVisual() => mVisual ??= CreateVisual();

    public State GetState() => mState;
    public void SetState(State state) => (mState, mStateDelta) = (state, 0);
    public float GetStateDelta() => mStateDelta;
    public bool IsAlive() => mState != State.EXPIRE;

    public Vector3 GetPosition() => mSceneObject?.Position ?? Vector3.Zero;
    public Quaternion GetRotation() => mSceneObject?.Rotation ?? Quaternion.Identity;

    public void Load()
    {
        if (!StageBattle.IsLoaded()) return;
        mSceneObject = new Node("Throwable", Scene.World) { Layer = CollideLayer.CL_THROWABLE };
        mSceneObject.Add(Collider.Box(mData.mSize));
        mRigidbody = mSceneObject.Add(new Body { Mass = mData.mMass, Friction = 0 });
    }

    public void ReadStatus(NetReader br)
    {
        if (br.Numbers(13) is not
            [var x, var y, var z, var right, var up, var forward, var w, var i, var j, var k, var spinX, var spinY, var spinZ]) return;
        if (mSceneObject == null || mRigidbody == null) return;
        mSceneObject.Position = new Vector3(x, y, z);
        mSceneObject.Rotation = MathHelper.Turn(w, i, j, k);
        mRigidbody.Velocity = new Vector3(right, up, forward);
        mRigidbody.Spin = new Vector3(spinX, spinY, spinZ);
    }

    /// <summary>Called when the throwable has left the hand.</summary>
    public void Toss() => GetVisual().SyncImmediately();

    public virtual void Update(float deltaTime)
    {
        mStateDelta += deltaTime;
        if (mState == State.SPAWN) GetVisual().Update(deltaTime);
        if (mState == State.EXPLODE && mStateDelta > DestroyDelay) SetState(State.EXPIRE);
    }

    /// <summary>Explodes; further calls do nothing. The body is switched off, since it would slide on without friction.</summary>
    public void Explode(Vector3 position)
    {
        if (mState != State.SPAWN) return;
        SetState(State.EXPLODE);
        mSceneObject?.Active = false;
        GetVisual().Explode(position);
        HandleExploded(position);
    }

    protected virtual void HandleExploded(Vector3 position) { }

    public void Destroy()
    {
        GetVisual().Destroy();
        mSceneObject?.Destroy();
    }
}
