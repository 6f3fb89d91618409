using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>Carries its node and the colliders on and below it. Switched off, they stand as a wall.</summary>
public sealed class Body : Component
{
    private Vector3 mVelocity, mSpin;
    private PhysicsWorld? mWorld;

    /// <summary>
    /// An upright body walks: it never turns, keeps its height and slides along walls. Any other is a rigid body: it falls, bounces and rolls.
    /// </summary>
    public bool Upright
    {
        get;
        set
        {
            if (field == value) return;
            bool running = Running;
            if (running) Leave();
            field = value;
            if (running) Join();
        }
    }

    public float Mass { get; set; } = 1;

    /// <summary>Only for rigid bodies; at 0 they slide on for ever.</summary>
    public float Friction { get; set; } = 0.6f;

    /// <summary>In units a second. After each step it is the velocity that was really reached. It lasts until it is set again.</summary>
    public Vector3 Velocity
    {
        get => mVelocity;
        set { if (IsFinite(value)) (mVelocity, Changed) = (value, true); }
    }

    /// <summary>The axis that it spins about; its length is the speed in radians a second.</summary>
    public Vector3 Spin
    {
        get => mSpin;
        set { if (IsFinite(value)) (mSpin, Changed) = (value, true); }
    }

    /// <summary>Applies a force at a point of the world, for one step. Upright bodies ignore it.</summary>
    public void Push(Vector3 force, Vector3 point)
    {
        if (!Upright && IsFinite(force) && IsFinite(point)) Pushes.Add((force, point));
    }

    /// <summary>Applies a force away from a point, which fades to nothing at its range.</summary>
    public void Blast(Vector3 center, float force, float range)
    {
        var middle = Middle;
        var way = middle - center;
        float distance = way.Length();
        if (distance < range) Push((distance > 0 ? way / distance : Vector3.UnitY) * force * (1 - distance / range), middle);
    }

    // ---------- for the physics

    internal List<Collider> Colliders { get; private set; } = [];
    internal List<(Vector3 Force, Vector3 Point)> Pushes { get; private set; } = [];

    /// <summary>True if its speeds were set since the last step.</summary>
    internal bool Changed { get; set; }

    /// <summary>True if it has other colliders than in the last step.</summary>
    internal bool Rebuilt { get; set; }

    /// <summary>The center of its mass.</summary>
    internal Vector3 Middle
    {
        get
        {
            mWorld?.Refresh();
            float volume = Colliders.Sum(collider => collider.Shape.Volume);
            if (volume <= 0) return Node.Position;
            return Colliders.Aggregate(Vector3.Zero, (sum, collider) => sum + collider.Shape.Center * (collider.Shape.Volume / volume));
        }
    }

    internal void Reached(Vector3 velocity, Vector3 spin) => (mVelocity, mSpin, Changed) = (velocity, spin, false);

    internal void Take(Collider collider)
    {
        Colliders.Add(collider);
        Rebuilt = true;
    }

    internal void Drop(Collider collider)
    {
        Colliders.Remove(collider);
        Rebuilt = true;
    }

    internal override void OnStarted()
    {
        mWorld = Game.Current.Single<PhysicsWorld>();
        Join();
        foreach (var collider in Node.All<Collider>()) collider.OnMoved();
    }

    protected override void OnStopped()
    {
        Leave();
        foreach (var collider in Colliders.ToArray()) collider.OnMoved();
    }

    private void Join()
    {
        Rebuilt = true;
        if (Upright) mWorld!.CharacterControllers.Add(this);
        else mWorld!.RigidBodies.Add(this);
    }

    private void Leave()
    {
        if (Upright) mWorld!.CharacterControllers.Remove(this);
        else mWorld!.RigidBodies.Remove(this);
    }

    private bool IsFinite(Vector3 value)
    {
        if (float.IsFinite(value.LengthSquared())) return true;
        Log.Once($"{Node?.Name ?? "A body"} got a speed or a push that is no number; it is ignored");
        return false;
    }

    internal override Component Copy()
    {
        var copy = Same<Body>();
        (copy.Colliders, copy.Pushes, copy.mWorld) = ([], [], null);
        return copy;
    }
}
