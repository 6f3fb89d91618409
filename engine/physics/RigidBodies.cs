using System.Numerics;
using Jitter2;
using Jitter2.Collision;
using Jitter2.Dynamics;
using Jitter2.LinearMath;
using Shapes = Jitter2.Collision.Shapes;

namespace Vorrelund.Engine;

/// <summary>
/// Moves the rigid bodies, which fall, bounce and roll: grenades and debris. The library that moves them knows no collider but those near them.
/// </summary>
internal sealed class RigidBodies : IBroadPhaseFilter, IDisposable
{
    private const float Stride = 0.04f;         // the longest substep; the library's own guard against tunnelling kills the bounce
    private const float Margin = 0.5f;

    // The library's default solver gives another result in every run.
    private readonly World mLibrary = new() { SolveMode = SolveMode.Deterministic };
    private readonly PhysicsWorld mWorld;
    private readonly List<SimulatedBody> mBodies = [];
    private readonly Dictionary<Collider, RigidBody> mStaticBodies = [];
    private readonly HashSet<Collider> mNear = [];

    public RigidBodies(PhysicsWorld world)
    {
        mWorld = world;
        mLibrary.BroadPhaseFilter = this;
    }

    public void Dispose() => mLibrary.Dispose();

    public void Add(Body body) => mBodies.Add(new SimulatedBody(mLibrary, body));

    public void Remove(Body body)
    {
        foreach (var simulated in mBodies)
            if (simulated.Body == body) simulated.Leave();
        mBodies.RemoveAll(simulated => simulated.Body == body);
        if (mBodies.Count == 0) UpdateStaticBodies(0);        // removes them all: no step follows that would
    }

    /// <summary>Positions and rotations may come from the wire, and the library throws at what is far beyond sense.</summary>
    public void Sanitize()
    {
        foreach (var simulated in mBodies) simulated.Sanitize();
    }

    public void Step(float dt)
    {
        if (mBodies.Count == 0) return;
        float fastest = 0;
        foreach (var simulated in mBodies)
        {
            simulated.Start(dt);
            fastest = MathF.Max(fastest, simulated.Body.Velocity.Length());
        }
        UpdateStaticBodies(dt);

        int parts = Math.Clamp((int)MathF.Ceiling(fastest * dt / Stride), 2, 16);
        for (int i = 0; i < parts; i++) mLibrary.Step(dt / parts, multiThread: false);
        foreach (var simulated in mBodies) simulated.Finish();
    }

    public bool Filter(IDynamicTreeProxy a, IDynamicTreeProxy b)
        => a is Shapes.RigidBodyShape { RigidBody.Tag: Collider one } && b is Shapes.RigidBodyShape { RigidBody.Tag: Collider other }
            && (mWorld.Stops(one.Layer) & other.Layer) != 0;

    /// <summary>Gives the library the colliders that a body may reach in this step, and takes away the others.</summary>
    private void UpdateStaticBodies(float dt)
    {
        mNear.Clear();
        foreach (var simulated in mBodies)
        {
            if (simulated.Body.Colliders.Count == 0) continue;
            float reach = simulated.Size + simulated.Body.Velocity.Length() * dt + Margin;
            foreach (var wall in mWorld.Around(simulated.Middle, reach, mWorld.Stops(simulated.Body.Colliders[0].Layer)))
                if (wall.Carrier is not { Upright: false }) mNear.Add(wall);
        }
        foreach (var (collider, wall) in mStaticBodies)
        {
            if (mNear.Contains(collider)) continue;
            SimulatedBody.Remove(mLibrary, wall);
            mStaticBodies.Remove(collider);
        }
        foreach (var collider in mNear)
        {
            if (!mStaticBodies.TryGetValue(collider, out var wall))
            {
                mStaticBodies[collider] = wall = mLibrary.CreateRigidBody();
                wall.AddShape(SimulatedBody.ShapeOf(collider));
                (wall.Tag, wall.MotionType, wall.Friction) = (collider, MotionType.Static, 0);      // of two frictions the larger counts
            }
            if (wall.Position != (JVector)collider.Shape.Center) wall.Position = collider.Shape.Center;
            if (wall.Orientation != (JQuaternion)collider.Shape.Rotation) wall.Orientation = collider.Shape.Rotation;
        }
    }
}

internal sealed class SimulatedBody(World library, Body body)
{
    private const float Damping = 0.05f;        // of its spin, in a second
    private const float Thinnest = 0.001f;      // the library takes nothing flat
    private const float Farthest = 100_000, Fastest = 10_000;

    private RigidBody? mRigid;
    private Vector3 mOffset, mPosition;         // from the node to the middle, as the node turns; where the node was left
    private Quaternion mRotation;

    public Body Body => body;
    public Vector3 Middle => mRigid?.Position ?? body.Node.Position;
    public float Size { get; private set; }

    public static Shapes.RigidBodyShape ShapeOf(Collider collider)
    {
        if (collider.Shape is BoxShape box) return new Shapes.BoxShape(Vector3.Max(box.Size, new Vector3(Thinnest)));
        var (radius, halfLength) = collider.Shape.Upright;
        return new Shapes.CapsuleShape(MathF.Max(radius, Thinnest), 2 * halfLength);
    }

    /// <summary>The library keeps used contacts in static pools: by way of its tag, a body would keep its whole scene in memory.</summary>
    public static void Remove(World library, RigidBody rigid)
    {
        library.Remove(rigid);
        rigid.Tag = null;
    }

    public void Sanitize()
    {
        var node = body.Node;
        float length = node.LocalRotation.Length();
        if (length is not (> 0.99f and < 1.01f))
            node.LocalRotation = length is > 0.01f and < 100 ? node.LocalRotation * (1 / length) : Quaternion.Identity;
        if (node.Position.Length() is not < Farthest) node.Position = mPosition;
    }

    public void Start(float dt)
    {
        if (mRigid == null || body.Rebuilt) Build();
        else if (body.Node.Position != mPosition || body.Node.Rotation != mRotation) Follow();

        if (body.Changed) (mRigid!.Velocity, mRigid.AngularVelocity) = (body.Velocity, body.Spin);
        foreach (var (force, point) in body.Pushes) mRigid!.ApplyImpulse(force * dt, point);
        body.Pushes.Clear();
        if (mRigid!.Velocity.Length() is not < Fastest) mRigid.Velocity = JVector.Zero;
        if (mRigid.AngularVelocity.Length() is not < Fastest) mRigid.AngularVelocity = JVector.Zero;
        body.Reached(mRigid.Velocity, mRigid.AngularVelocity);
        (mRigid.Friction, mRigid.Damping) = (body.Friction, (0, Damping * dt));
    }

    public void Finish()
    {
        if (!mRigid!.IsActive) return;
        body.Node.Rotation = mRigid.Orientation;
        body.Node.Position = mRigid.Position - Vector3.Transform(mOffset, mRigid.Orientation);
        (mPosition, mRotation) = (body.Node.Position, body.Node.Rotation);
        body.Reached(mRigid.Velocity, mRigid.AngularVelocity);
    }

    public void Leave()
    {
        if (mRigid != null) Remove(library, mRigid);
        mRigid = null;
    }

    private void Build()
    {
        Leave();
        body.Rebuilt = false;
        body.Changed = true;
        mRigid = library.CreateRigidBody();
        var middle = body.Middle;
        var back = Quaternion.Conjugate(body.Node.Rotation);
        mOffset = Vector3.Transform(middle - body.Node.Position, back);
        Size = 0;
        foreach (var collider in body.Colliders)
        {
            var offset = collider.Shape.Center - middle;
            var rotation = JMatrix.CreateFromQuaternion(back * collider.Shape.Rotation);
            mRigid.AddShape(
                new Shapes.TransformedShape(ShapeOf(collider), Vector3.Transform(offset, back), rotation), MassInertiaUpdateMode.Preserve);
            Size = MathF.Max(Size, offset.Length() + collider.Shape.GroundHalf.Length());
        }
        mRigid.SetMassInertia(body.Mass);
        mRigid.Tag = body.Colliders.FirstOrDefault();
        Follow();
    }

    private void Follow()
    {
        (mPosition, mRotation) = (body.Node.Position, body.Node.Rotation);
        mRigid!.Position = mPosition + Vector3.Transform(mOffset, mRotation);
        mRigid.Orientation = mRotation;
    }
}
