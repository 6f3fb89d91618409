namespace Vorrelund;

/// <summary>Follows the watched unit from far above, through a narrow lens. Sounds are heard from the unit's place.</summary>
public class CameraController
{
    public enum State { Normal, Overseer, Indoor }

    private const float FieldOfView = 10, SeenBeyond = 70;
    private const float mAnimationRollBackTime = 0.2f, ShakeWidth = 0.12f, ShakeTurns = 2;
    private const float BattleBeginDelay = 0.5f, PullFrom = 1.4f, PullTime = 1.2f;
    private static readonly Vector3 AudioListenerOffset = new(0, -5, 0);

    /// <summary>How far the camera follows a finger that drags it, in units of the world for one of the canvas.</summary>
    private const float ScanSpeed = 0.05f;

    private readonly Dictionary<State, float> mStateDistanceTable = new()
    {
        [State.Normal] = Defines.BATTLE_SIGHT_DEFAULT,
        [State.Overseer] = Defines.BATTLE_OVERSEER_SIGHT_DEFAULT,
        [State.Indoor] = Defines.BATTLE_INDOOR_SIGHT,
    };

    private readonly Battle mBattle;
    private readonly Node mCameraNode;
    private readonly Camera mCamera;
    private readonly TweenRunner mPullRunner;
    private readonly HashSet<Room> mOccluding = [];
    private State mState;
    private float mNormalZoomSpeed = Defines.BATTLE_SIGHT_ZOOM_SPEED_DEFAULT;
    private float mDistance, mPull = 1;

    private bool mIsAnimating;
    private float mAnimateDeltaTime = mAnimationRollBackTime, mFireDeltaTime;
    private bool mBattleBeginFlag;
    private float mBattleBeginCounter;

    public CameraController(Battle battle)
    {
        mBattle = battle;
        mCameraNode = new Node("CameraNode", Scene.World)
        {
            Rotation = Quaternion.FromAngles(Defines.CAMERA_ANGLE, battle.GetMap().mCameraYaw, 0),
        };
        mPullRunner = new TweenRunner(mCameraNode);
        var turned = Quaternion.FromAngles(90, 180, 0);      // back down to the node
        mCamera = new Node("Camera", mCameraNode) { LocalRotation = turned }.Add(new Camera { FieldOfView = FieldOfView });

        SoundPlayer.Listener = new Node("AudioListener", mCameraNode) { Position = AudioListenerOffset };
        UpdateNormalSight();
        SetCameraImmediately();
    }

    public Camera GetCamera() => mCamera;

    public void Destroy()
    {
        SoundPlayer.Listener = null;
        mCameraNode.Destroy();
    }

    public void Update(float deltaTime)
    {
        UpdateIndoor();
        if (mState != State.Overseer) Follow();
        Zoom(deltaTime);
        UpdateRoofs();
        UpdateShake(deltaTime);
        UpdateBattleBegin(deltaTime);
        Place();
    }

    // ---------- where it looks

    /// <summary>Switches to the indoor view and back. The player's own unit decides, even while he watches another.</summary>
    private void UpdateIndoor()
    {
        if (mBattle.GetLocalUnit() is not { } unit) return;
        if (unit.GetShelters().Count > 0) mState = State.Indoor;
        else if (mState == State.Indoor) mState = State.Normal;
    }

    private void Follow()
    {
        if (mBattle.GetLocalPlayer()?.GetSpectate() is { } watched) mCameraNode.Position = watched.GetVisual().GetPosition();
    }

    public void EnterOverseerMode() => mState = State.Overseer;

    public void EndOverseerMode()
    {
        if (mState == State.Overseer) mState = State.Normal;
    }

    /// <summary>Moves the camera with a finger that drags, while the player oversees the map.</summary>
    public void Scan(Vector2 movement)
    {
        var forward = (mCameraNode.Forward with { Y = 0 }).Normalized;
        mCameraNode.Position += (mCameraNode.Right * movement.X + forward * movement.Y) * ScanSpeed;
    }

    // ---------- how far away

    /// <summary>Sets the normal distance by the player's weapon. While he looks through a scope it stays, whatever he picks up.</summary>
    public void UpdateNormalSight()
    {
        if (mBattle.GetLocalUnit() is { } unit && !unit.IsSniping()) mStateDistanceTable[State.Normal] = CalcultateNormalSight(unit.GetMainWeapon());
    }

    private static float CalcultateNormalSight(Item? weapon) => Defines.BATTLE_SIGHT_DEFAULT + (weapon is ItemGun gun ? gun.GetStats().mSight : 0);

    /// <summary>Sets the normal distance for a scope. If the speed is 0, the former one stays.</summary>
    public void SetCameraDistance(float distance, float speed)
    {
        mStateDistanceTable[State.Normal] = distance;
        if (!MathHelper.Approximately(speed, 0)) mNormalZoomSpeed = speed;
    }

    private void Zoom(float deltaTime)
    {
        float way = mStateDistanceTable[mState] - mDistance;
        float step = (mState == State.Normal ? mNormalZoomSpeed : Defines.BATTLE_SIGHT_ZOOM_SPEED_DEFAULT) * deltaTime;
        mDistance += Math.Clamp(way, -step, step);
    }

    private void SetCameraImmediately()
    {
        mDistance = mStateDistanceTable[mState];
        Follow();
        Place();
    }

    /// <summary>Places the camera. Shadows reach as far as it sees, so it sees no farther than it must.</summary>
    private void Place()
    {
        float distance = mDistance * mPull;
        mCamera.Node.LocalPosition = new Vector3(GetShake(), distance, 0);
        (mCamera.Near, mCamera.Far) = (distance / 3, distance + SeenBeyond);
    }

    // ---------- roofs

    /// <summary>Makes the roofs between the camera and the watched unit transparent.</summary>
    private void UpdateRoofs()
    {
        mOccluding.Clear();
        var camera = mCamera.Node;
        foreach (var hit in Physics.Cast(camera.Position, camera.Forward, mDistance, CollideLayer.CL_SHELTER))
            if (hit.Collider.Owner is Room room) mOccluding.Add(room);
        foreach (var shelter in mBattle.GetShelters())
            if (shelter is Room room) room.SetSightOccluded(mOccluding.Contains(room));
    }

    // ---------- shots

    /// <summary>Shakes the camera as long as shots follow one another.</summary>
    public void HandleFire()
    {
        if (!mIsAnimating) mAnimateDeltaTime = 0;
        mIsAnimating = true;
        mFireDeltaTime = 0;
    }

    private void UpdateShake(float deltaTime)
    {
        mAnimateDeltaTime += deltaTime;
        mFireDeltaTime += deltaTime;
        if (mFireDeltaTime > mAnimationRollBackTime) mIsAnimating = false;
        if (mIsAnimating && mAnimateDeltaTime > mAnimationRollBackTime) mAnimateDeltaTime = 0;
    }

    /// <summary>The camera's offset to the side. A shake begins and ends at 0.</summary>
    private float GetShake()
    {
        float share = mAnimateDeltaTime / mAnimationRollBackTime;
        return share < 1 ? MathF.Sin(share * ShakeTurns * MathF.Tau) * (1 - share) * ShakeWidth : 0;
    }

    // ---------- the start of a battle

    /// <summary>
    /// Called when all units stand at their starts. A moment later the spawn map closes, and the camera comes down to the player's unit.
    /// </summary>
    public void PrepareBattleBegin()
    {
        SetCameraImmediately();
        mBattleBeginCounter = 0;
        mBattleBeginFlag = true;
    }

    private void UpdateBattleBegin(float deltaTime)
    {
        if (!mBattleBeginFlag) return;
        mBattleBeginCounter += deltaTime;
        if (mBattleBeginCounter <= BattleBeginDelay) return;
        mBattleBeginFlag = false;
        GUISystem.Instance.RemoveEntity<GUIEntitySpawnMap>();
        mPullRunner.StartTween(new EaseTween(PullFrom, 1, PullTime, pull => mPull = pull) { ease = Ease.EaseOutCubic });
    }

    // ---------- steering

    /// <summary>
    /// The yaw in the world for a direction on the screen: up is 45 degrees. It holds for maps with a camera yaw of 225 degrees, as all have.
    /// </summary>
    public static float ConvertScreenDirectionToWorld(Vector2 direction)
        => MathHelper.AngleClamp(135 - MathHelper.AngleAroundAxis(Vector3.UnitZ, new Vector3(direction.Y, 0, direction.X), Vector3.UnitY));

    /// <summary>The direction on the screen for a yaw in the world; of length 1.</summary>
    public static Vector2 ConvertWorldDirectionToScreen(float yaw)
    {
        var (sin, cos) = float.SinCos(float.DegreesToRadians(135 - yaw));
        return new Vector2(cos, sin);
    }
}
