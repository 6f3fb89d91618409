namespace Vorrelund.Server;

// How it drives, and what it runs into. It only ever moves to where its outline is free, so it is never in a wall or over a shore.
internal sealed partial class ServerVehicle
{
    /// <summary>The height of its collision probes: low enough to meet everything that stops a walker.</summary>
    private const float BumperHeight = 0.6f;
    private const uint Solids = CollideLayer.CL_BLOCK | CollideLayer.CL_OBSTACLE | CollideLayer.CL_VEHICLE;

    /// <summary>The way between two looks at what is ahead: shorter than the thinnest pole is thick.</summary>
    private const float LongestStride = 0.25f;

    /// <summary>The share of its power that the engine has left at top speed; and the speed that rolling alone takes in a second.</summary>
    private const float PowerAtTopSpeed = 0.25f, Friction = 5;

    /// <summary>
    /// In lengths of the vehicle: the radius of its tightest turn, and how far the axle about which it turns lies behind its middle.
    /// </summary>
    private const float TurningRadius = 0.9f, RearAxle = 0.3f;

    /// <summary>
    /// A wall that it meets at a slant turns it aside by so many degrees, and takes such a share of its speed, in each unit of its way.
    /// </summary>
    private const float Glancing = 7, Scraping = 0.14f;

    /// <summary>The share of its speed that is left after something has broken or somebody was hit.</summary>
    private const float BreakThrough = 0.85f;

    /// <summary>
    /// How long somebody flies whom it hits, and at what share of its speed. After that, or after getting out, he is safe from it for a while.
    /// </summary>
    private const float PushTime = 0.25f, PushShare = 0.7f, SpareTime = 1;

    private static readonly Vector2[] sCorners = [new(-1, 1), new(1, 1), new(1, -1), new(-1, -1)];

    /// <summary>Half its width and half its length.</summary>
    private readonly Vector2 mHalf;
    private readonly Dictionary<ServerWalkingEntity, float> mSpared = [];

    /// <summary>Door leaves that have swung into it: they must not hold it fast.</summary>
    private readonly HashSet<Collider> mIgnored = [];
    private GroundPlacement mPlacement;
    private Vehicle.Controls mControls;

    /// <summary>-1 is full left, 1 full right.</summary>
    private float mSteering;

    /// <summary>A place and a yaw, seen from above. In its own terms x is to the right and y ahead.</summary>
    private readonly record struct GroundPlacement(Vector2 Position, float Yaw)
    {
        public Vector2 Ahead => Flat.Direction(Yaw);
        public Vector2 Right => Flat.Direction(Yaw + 90);
        public Vector2 ToWorld(Vector2 point) => Position + Right * point.X + Ahead * point.Y;
        public Vector2 ToLocal(Vector2 point) => new(Vector2.Dot(point - Position, Right), Vector2.Dot(point - Position, Ahead));

        /// <summary>Where it is after so much of a way. It turns about a point so far ahead of its middle, which goes straight on.</summary>
        public GroundPlacement Advance(float way, float turn, float pivot)
            => new(Position + Ahead * (pivot + way) - Flat.Direction(Yaw + turn) * pivot, Yaw + turn);
    }

    public Vector2 Ground => mPlacement.Position;
    public Vector3 Position => mBattle.Map.OnGround(Ground);
    public float Yaw => mPlacement.Yaw;

    /// <summary>Its speed in units a second; below 0 in reverse.</summary>
    public float Speed { get; private set; }

    /// <summary>The speed above the harmless limit.</summary>
    private float ExcessSpeed => Math.Max(0, Math.Abs(Speed) - FightData.Rules.mHarmlessSpeed);

    public float DistanceFrom(Vector2 point) => Vector2.Max(Vector2.Abs(mPlacement.ToLocal(point)) - mHalf, default).Length();

    public bool HasRoom => Touch(mPlacement) == null && !mBattle.WalkingEntities.Exists(IsTouching);

    private void Put(GroundPlacement placement)
    {
        (mPlacement, HasStatus) = (placement, true);
        mNode.Position = Position;
        mNode.Rotation = Quaternion.FromAngles(0, Yaw, 0);
    }

    // ---------- pedals and wheel

    /// <summary>One of the eight drive requests: a start and an end for each control, in the order of their bits.</summary>
    public void Steer(ServerUnit unit, NetMessage request)
    {
        if (unit != Driver) return;
        int number = request - NetMessage.MSG_DRIVE_FORWARD_START;
        var control = (Vehicle.Controls)(1 << number / 2);
        mControls = number % 2 == 0 ? mControls | control : mControls & ~control;
        mBattle.Broadcast(new ServerPacket(request).U32(Id));
    }

    /// <summary>1 or -1 for the one of the two that is held; 0 for both or none.</summary>
    private int GetInput(Vehicle.Controls plus, Vehicle.Controls minus)
    {
        int input = 0;
        if (mBattle.IsRunning && mControls.HasFlag(plus)) input++;
        if (mBattle.IsRunning && mControls.HasFlag(minus)) input--;
        return input;
    }

    private void Drive(float seconds)
    {
        if (Speed == 0 && mSteering == 0 && mControls == Vehicle.Controls.None) return;
        float before = Speed, agility = Driver?.Perks.Agility ?? 1;
        int wheel = GetInput(Vehicle.Controls.Right, Vehicle.Controls.Left);
        float steeringSpeed = Data.mEngineTurnPower / Data.mMaxTurnSpeed * (wheel * mSteering > 0 ? 1 : 2);      // it comes back faster
        mSteering = MathHelper.MoveTowards(mSteering, wheel, steeringSpeed * seconds);
        Accelerate(GetInput(Vehicle.Controls.Forward, Vehicle.Controls.Back), agility, seconds);

        if (Speed != 0)
        {
            float tightest = float.RadiansToDegrees(1 / (TurningRadius * 2 * mHalf.Y));
            Move(Speed * seconds, mSteering * Math.Min(tightest, Data.mMaxTurnSpeed * agility / Math.Abs(Speed)));
        }
        HasStatus |= Speed != before;
    }

    /// <summary>The pedal against its way is the brake. Without a driver it brakes by itself.</summary>
    private void Accelerate(int pedal, float agility, float seconds)
    {
        float power = agility * (pedal > 0 ? Data.mEngineForwardPower : Data.mEngineBackPower);
        float top = agility * (Driver?.Perks.TopSpeed ?? 1) * (pedal > 0 ? Data.mMaxForwardSpeed : Data.mMaxBackSpeed);
        float turning = Data.mTurnDamping * Math.Abs(mSteering);
        float brake = agility * (Data.mEngineForwardPower + Data.mEngineBackPower);

        float targetSpeed = 0, acceleration;
        if (pedal * Speed < 0) acceleration = brake;
        else if (pedal != 0)
        {
            targetSpeed = pedal * (top - turning);
            acceleration = power * float.Lerp(1, PowerAtTopSpeed, Math.Min(1, Math.Abs(Speed) / top));
        }
        else if (Driver == null) acceleration = brake / 2;
        else acceleration = Friction + turning + Data.mBaseDamping * Math.Abs(Speed);
        Speed = MathHelper.MoveTowards(Speed, targetSpeed, acceleration * seconds);
    }

    // ---------- its way

    /// <summary>Moves the vehicle, and whoever sits in it. The curve is in degrees for each unit of the way.</summary>
    private void Move(float way, float curve)
    {
        mIgnored.Clear();
        while (Touch(mPlacement) is { Collider: { Owner: ServerObstacle } touching }) mIgnored.Add(touching);

        var from = Ground;
        int strides = (int)MathF.Ceiling(Math.Abs(way) / LongestStride);
        for (int i = 0; i < strides && Speed != 0; i++)
        {
            Stride(way / strides, curve);
            foreach (var entity in mBattle.WalkingEntities.FindAll(IsTouching)) RunInto(entity);
        }
        Carry(from.To(Ground));
    }

    private void Stride(float way, float curve)
    {
        var wanted = mPlacement.Advance(way, curve * way, -RearAxle * 2 * mHalf.Y);
        if (Touch(wanted) is not { } hit) Put(wanted);
        else if (hit.Collider.Owner is ServerObstacle thing && Smash(thing, hit.Point)) Speed *= BreakThrough;
        else if (!Glance(way, curve)) Crash(hit);
    }

    /// <summary>Slides along a wall, if there is room. It turns about the end that trails, so that this does not swing into the wall.</summary>
    private bool Glance(float way, float curve)
    {
        foreach (float turn in (ReadOnlySpan<float>)[curve, 0, Glancing, -Glancing])
        {
            var placement = mPlacement.Advance(way, turn * way, -Math.Sign(way) * mHalf.Y);
            if (Touch(placement) != null) continue;
            Put(placement);
            if (Math.Abs(turn) == Glancing) Speed *= 1 - Scraping * Math.Abs(way);
            return true;
        }
        return false;
    }

    /// <summary>Runs into a thing. True if that is broken. What a vehicle only leans on takes no harm.</summary>
    private bool Smash(ServerObstacle thing, Vector3 point)
    {
        if (ExcessSpeed > 0) thing.TakeDamage(MakeDamage(Math.Abs(Speed), point));
        return !thing.IsWhole;
    }

    private void Crash(Hit hit)
    {
        float damage = ExcessSpeed * FightData.Rules.mCrashing * (Driver?.Perks.VulnerabilityInVehicle ?? 1);
        Speed = 0;
        Collide(hit.Collider.Owner as ServerVehicle ?? this, hit.Point, damage);
    }

    private Damage MakeDamage(float speed, Vector3 point)
        => new(DamageCause.Ram, Driver, speed * FightData.Rules.mRamming * Data.mDensity * Perks.GetRamming(Driver, mSkin)) { Source = Id,
            Point = point };

    // ---------- people

    private bool IsTouching(ServerWalkingEntity entity)
        => entity.IsExposed && entity.Ground.To(Ground) < 2 * mHalf.Y && DistanceFrom(entity.Ground) < entity.Radius;

    /// <summary>Enemies are hurt and thrown aside; all others its boxes push away. It stops before it would press somebody into a wall.</summary>
    private void RunInto(ServerWalkingEntity entity)
    {
        var local = mPlacement.ToLocal(entity.Ground);
        var travel = mPlacement.Ahead * Math.Sign(Speed);
        if (local.Y * Math.Sign(Speed) <= 0) return;
        if (ExcessSpeed > 0 && mSpared.GetValueOrDefault(entity) <= mBattle.Time && FirstSeated?.IsEnemyOf(entity) != false)
        {
            mSpared[entity] = mBattle.Time + SpareTime;
            var push = (travel + mPlacement.Right * (local.X < 0 ? -1 : 1)).Normalized * Math.Abs(Speed) * PushShare;
            entity.Push(push, PushTime);
            entity.TakeDamage(MakeDamage(ExcessSpeed, entity.Position) with { Push = push, PushTime = PushTime });
            Speed *= BreakThrough;
        }
        if (entity.IsExposed && Feel(entity.Ground, entity.Ground + travel * (entity.Radius + LongestStride)) != null) Speed = 0;
    }

    // ---------- feeling

    /// <summary>The first thing that its outline would cross there.</summary>
    private Hit? Touch(GroundPlacement placement)
    {
        for (int i = 0; i < sCorners.Length; i++)
            if (Feel(placement.ToWorld(sCorners[i] * mHalf), placement.ToWorld(sCorners[(i + 1) % sCorners.Length] * mHalf)) is { } hit) return hit;
        return null;
    }

    private Hit? Feel(Vector2 from, Vector2 to)
    {
        foreach (var hit in Physics.Cast(from.At(Position.Y + BumperHeight), (to - from).At(0), from.To(to), Solids))
            if (hit.Collider.Owner != this && !mIgnored.Contains(hit.Collider)) return hit;
        return null;
    }
}
