using System.Numerics;
using System.Runtime.InteropServices;

namespace Vorrelund.Engine;

/// <summary>Moves upright bodies: units and creatures. An upright capsule that keeps its height is a circle among rectangles.</summary>
internal sealed class CharacterControllers(PhysicsWorld world)
{
    private const int Rounds = 4;

    private readonly List<CharacterController> mControllers = [];
    private readonly List<(CharacterController, CharacterController)> mNeighbours = [];

    /// <summary>All as seen from above, side by side in memory: each is compared with each.</summary>
    private readonly List<Circle> mCircles = [];

    public void Add(Body body) => mControllers.Add(new CharacterController(world, body));
    public void Remove(Body body) => mControllers.RemoveAll(controller => controller.Body == body);

    public void Step(float dt)
    {
        foreach (var controller in mControllers) controller.Start(dt);

        FindNeighbours();
        for (int round = 0; round < Rounds; round++)
            foreach (var (a, b) in mNeighbours) CharacterController.Separate(a, b);

        foreach (var controller in mControllers) controller.Finish();
    }

    /// <summary>Finds the pairs that may come to overlap while all are pushed apart.</summary>
    private void FindNeighbours()
    {
        mNeighbours.Clear();
        mCircles.Clear();
        foreach (var controller in mControllers) mCircles.Add(controller.Circle);
        var circles = CollectionsMarshal.AsSpan(mCircles);
        for (int i = 0; i < circles.Length; i++)
        {
            var one = circles[i];
            for (int j = i + 1; j < circles.Length; j++)
            {
                float x = one.X - circles[j].X, z = one.Z - circles[j].Z, reach = (one.Radius + circles[j].Radius) * 2;
                if (x * x + z * z < reach * reach && mControllers[i].IsStoppedBy(mControllers[j]))
                    mNeighbours.Add((mControllers[i], mControllers[j]));
            }
        }
    }
}

internal readonly record struct Circle(float X, float Z, float Radius);

internal sealed class CharacterController(PhysicsWorld world, Body body)
{
    private const float Touching = 1e-4f;       // less deep than this is outside
    private const float FarthestStep = 20;      // a longer one is a mistake

    private Vector3 mStart, mPosition, mVelocity;
    private float mRadius, mHalfLength;
    private uint mLayer, mStops;

    public Body Body => body;

    public void Start(float dt)
    {
        mRadius = 0;
        if (body.Colliders.Count == 0) mStart = mPosition = body.Node.Position;
        else
        {
            var collider = body.Colliders[0];
            mStart = mPosition = collider.Shape.Center;
            (mRadius, mHalfLength) = collider.Shape.Upright;
            mLayer = collider.Layer;
            mStops = world.Stops(mLayer);
        }
        Slide(new Vector2(body.Velocity.X, body.Velocity.Z) * dt);

        // Walls take speed away. Being pushed, out of a wall or by another body, gives none.
        float wanted = body.Velocity.Length(), reached = (mPosition - mStart).Length() / dt;
        mVelocity = reached > 0 ? (mPosition - mStart) / dt * MathF.Min(1, wanted / reached) : default;
    }

    public void Finish()
    {
        var way = mPosition - mStart;
        if (way != default) body.Node.Position += way;
        body.Reached(mVelocity, default);
    }

    public Circle Circle => new(mPosition.X, mPosition.Z, mRadius);

    public bool IsStoppedBy(CharacterController other) => (mStops & other.mLayer) != 0;

    /// <summary>Pushes two that overlap apart, each by one half, as bodies of equal mass.</summary>
    public static void Separate(CharacterController a, CharacterController b)
    {
        float x = a.mPosition.X - b.mPosition.X, z = a.mPosition.Z - b.mPosition.Z, reach = a.mRadius + b.mRadius;
        if (x * x + z * z >= reach * reach) return;
        if (MathF.Abs(a.mPosition.Y - b.mPosition.Y) >= a.mHalfLength + b.mHalfLength + reach) return;
        float distance = MathF.Sqrt(x * x + z * z);
        var push = (distance > 1e-6f ? new Vector2(x, z) / distance : Vector2.UnitX) * (reach - distance) / 2;
        a.Slide(push);
        b.Slide(-push);
    }

    /// <summary>
    /// Moves it along walls. Its strides are shorter than its radius, so that it jumps over none. It leaves the deepest wall first, so that no seam
    /// between two of them catches it. A stride that ends deeper in a wall than it began is taken back.
    /// </summary>
    private void Slide(Vector2 way)
    {
        float length = way.Length();
        if (!(length < FarthestStep)) return;
        if (mRadius == 0)
        {
            mPosition += new Vector3(way.X, 0, way.Y);
            return;
        }
        var walls = world.Around(mPosition, mRadius + length, mStops);
        walls.RemoveAll(wall => wall.Carrier is { Upright: true });
        int strides = 1 + (int)(length / (mRadius * 0.75f));
        var stride = new Vector3(way.X, 0, way.Y) / strides;
        for (; strides > 0; strides--)
        {
            var before = mPosition;
            mPosition += stride;
            var push = Deepest(walls, mPosition);
            for (int i = 0; push != default && i < 8; i++)
            {
                mPosition += push;
                push = Deepest(walls, mPosition);
            }
            if (push == default || push.LengthSquared() <= Deepest(walls, before).LengthSquared()) continue;
            mPosition = before;
            return;
        }
    }

    /// <summary>The way out of the wall in which it stands deepest.</summary>
    private Vector3 Deepest(List<Collider> walls, Vector3 position)
    {
        Vector2 deepest = default;
        float depth = Touching * Touching;
        foreach (var wall in walls)
        {
            var push = wall.Shape.PushOut(position, mRadius, mHalfLength);
            if (push.LengthSquared() <= depth) continue;
            deepest = push;
            depth = push.LengthSquared();
        }
        return new Vector3(deepest.X, 0, deepest.Y);
    }
}
