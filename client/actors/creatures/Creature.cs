namespace Vorrelund;

/// <summary>A monster. Between the reports of its server it walks by itself: along its path, at its target, and away from other creatures.</summary>
public class Creature : WalkingEntity
{
    public enum DeathState { NONE, ALIVE, DEAD, EXPIRE }

    /// <summary>The size of a creature's place on the wire, in bytes: without and with its rotation.</summary>
    public const int PositionSize = 12, PlacementSize = 28;

    /// <summary>The room that creatures keep between one another.</summary>
    private const float Elbowroom = 2;

    private readonly Battle mBattle;
    private readonly uint mID;
    private readonly CreatureData mData;
    private readonly CreatureVisual mVisual;
    private DeathState mDeathState = DeathState.ALIVE;
    private float mMaxHealth, mHealth;

    private Vector3 mPosition;
    private Quaternion mRotation = Quaternion.Identity;

    /// <summary>A push from outside, and how many seconds of it are left.</summary>
    private Vector3 mExtraImpulse;
    private float mExtraImpulseDelta;

    private readonly FollowedPath mPath;
    private Unit? mTarget;

    public Creature(Battle battle, uint id, CreatureData data)
    {
        (mBattle, mID, mData) = (battle, id, data);
        mVisual = new CreatureVisual(this);
        mPath = new FollowedPath(battle);
    }

    public Battle GetBattle() => mBattle;
    public uint GetID() => mID;
    public CreatureData GetData() => mData;
    public CreatureVisual GetVisual() => mVisual;
    public bool IsHostile(Unit unit) => true;

    // ---------- its body

    /// <summary>Creates the body, again if the map has replaced the world in which it stood.</summary>
    public void Load()
    {
        if (mSceneObject is { Destroyed: false }) return;
        CreateBody(new Node("Creature", Scene.World) { Layer = CollideLayer.CL_CREATURE, Position = mPosition }, mData.mRadius, mData.mLength);
        EnableCollider(IsAlive());
    }

    public void Destroy()
    {
        mVisual.Destroy();
        mSceneObject?.Destroy();
    }

    public Vector3 GetPosition() => mPosition;
    public Quaternion GetRotation() => mRotation;

    public void SetPosition(Vector3 position)
    {
        mPosition = position;
        mSceneObject?.Position = position;
    }

    public void ReadStatus(NetReader br, bool rotation)
    {
        if (br.Numbers(rotation ? 7u : 3) is not [var x, var y, var z, .. var turn]) return;
        SetPosition(new Vector3(x, y, z));
        if (turn is [var w, var i, var j, var k]) mRotation = MathHelper.Turn(w, i, j, k);
    }

    // ---------- its health

    public DeathState GetDeathState() => mDeathState;
    public void SetDeathState(DeathState state) => mDeathState = state;
    public bool IsAlive() => mDeathState == DeathState.ALIVE;
    public float GetMaxHealth() => mMaxHealth;
    public float GetHealth() => mHealth;
    public void ReadStats(NetReader br) => mMaxHealth = mHealth = br.Float();

    /// <summary>True if the creature dies of it.</summary>
    public bool TakeDamage(float damage)
    {
        mHealth = Math.Max(0, mHealth - damage);
        if (mHealth > 0 || !IsAlive()) return false;
        SetDeathState(DeathState.DEAD);
        EnableCollider(false);
        mVisual.HandleDeath();
        return true;
    }

    // ---------- what its server tells it to do

    /// <summary>Sets the unit that the creature chases and faces.</summary>
    public void SetTarget(Unit? target) => mTarget = target;
    public void SetPath(Vector3 target) => mPath.Plan(mPosition, target, mData.mRadius);
    public void SetPathCorner(int corner) => mPath.mPathCorner = corner;
    public void Melee() => mVisual.HandleMelee();

    /// <summary>Moves it along for some seconds, whatever it does itself.</summary>
    public void ApplyExtraImpulse(Vector3 velocity, float duration) => (mExtraImpulse, mExtraImpulseDelta) = (velocity, duration);

    // ---------- frames

    public void Update(float deltaTime)
    {
        if (IsAlive() && deltaTime > 0)
        {
            mExtraImpulseDelta -= deltaTime;
            UpdateMove(deltaTime);
            UpdateTurn();
        }
        mVisual.Update(deltaTime);
    }

    private bool MayMove => mBattle.GetState() <= Battle.State.RUNNING;

    /// <summary>Follows the body, which the physics have moved since the last frame, and sets its next velocity.</summary>
    private void UpdateMove(float deltaTime)
    {
        if (mSceneObject == null || mRigidbody == null) return;
        if (mSceneObject.Position != mPosition) SetPosition(mSceneObject.Position with { Y = mBattle.GetMap().mHeight });
        var velocity = Vector3.Zero;
        if (MayMove)
        {
            var walk = FollowPath(deltaTime) + Chase(deltaTime);
            if (walk.Length() > mData.mSpeed) walk = walk.Normalized * mData.mSpeed;
            velocity = walk + KeepApart() + (mExtraImpulseDelta >= 0 ? mExtraImpulse : default);
        }
        mRigidbody.Velocity = velocity;
        mVisual.SetRunning(velocity != default);
    }

    /// <summary>The velocity that takes the creature to the goal, but not beyond.</summary>
    private Vector3 HeadFor(Vector3 goal, float deltaTime)
        => (goal - mPosition).Normalized * Math.Min(mData.mSpeed, Vector3.Distance(goal, mPosition) / deltaTime);

    private Vector3 FollowPath(float deltaTime)
    {
        if (mPath.IsFinished) return default;
        if (Vector3.Distance(mPath.Next, mPosition) >= mData.mRadius) return HeadFor(mPath.Next, deltaTime);
        mPath.mPathCorner++;
        return default;
    }

    private Vector3 Chase(float deltaTime)
    {
        if (!mPath.IsOnLastLeg || mTarget == null || mTarget.IsDead()) return default;
        bool touches = Vector3.Distance(mTarget.GetPosition(), mPosition) <= mData.mRadius + mTarget.GetData().mRadius;
        return touches ? default : HeadFor(mTarget.GetPosition(), deltaTime);
    }

    private Vector3 KeepApart()
    {
        var away = Vector3.Zero;
        var others = mBattle.GetCreatures();
        for (int i = 0; i < others.Count; i++)
        {
            var other = others[i];
            float depth = mData.mRadius + other.mData.mRadius + Elbowroom - Vector3.Distance(mPosition, other.mPosition);
            if (other != this && other.IsAlive() && depth > 0) away += (mPosition - other.mPosition).Normalized * depth;
        }
        return away.Normalized * mData.mSpeed;
    }

    private void UpdateTurn()
    {
        if (!MayMove || mTarget == null) return;
        var way = mTarget.GetVisual().GetPosition() - mPosition;
        mRotation = Quaternion.FromAngles(0, MathHelper.AngleAroundAxis(Vector3.UnitZ, way, Vector3.UnitY), 0);
    }
}
