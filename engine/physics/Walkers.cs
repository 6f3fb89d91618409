using System.Numerics;

namespace Vorrelund.Engine;

/// Upright bodies: units and creatures. An upright capsule that keeps its height is a circle among rectangles.
internal sealed class Walkers(PhysicsWorld world)
{
    private const int Rounds = 4;

    private readonly List<Walker> mWalkers = [];
    private readonly List<(Walker, Walker)> mNeighbours = [];

    public void Add(Body body) => mWalkers.Add(new Walker(world, body));
    public void Remove(Body body) => mWalkers.RemoveAll(walker => walker.Body == body);

    public void Step(float dt)
    {
        foreach (var walker in mWalkers) walker.Start(dt);

        mNeighbours.Clear();
        for (int i = 0; i < mWalkers.Count; i++)
            for (int j = i + 1; j < mWalkers.Count; j++)
                if (mWalkers[i].IsNear(mWalkers[j])) mNeighbours.Add((mWalkers[i], mWalkers[j]));
        for (int round = 0; round < Rounds; round++)
            foreach (var (a, b) in mNeighbours) Walker.Separate(a, b);

        foreach (var walker in mWalkers) walker.Finish();
    }
}

internal sealed class Walker(PhysicsWorld world, Body body)
{
    private const float Touching = 1e-4f;       // less deep than this is outside
    private const float FarthestStep = 20;      // a longer one is a mistake

    private Vector3 mStart, mPlace, mVelocity;
    private float mRadius, mHalfLength;
    private uint mLayer, mStops;

    public Body Body => body;

    public void Start(float dt)
    {
        mRadius = 0;
        if (body.Colliders.Count == 0) mStart = mPlace = body.Node.Position;
        else
        {
            var collider = body.Colliders[0];
            mStart = mPlace = collider.Shape.Center;
            (mRadius, mHalfLength) = collider.Shape.Upright;
            mLayer = collider.Layer;
            mStops = world.Stops(mLayer);
        }
        Slide(new Vector2(body.Velocity.X, body.Velocity.Z) * dt);

        // Walls take speed away. Being pushed, out of a wall or by another body, gives none.
        float wanted = body.Velocity.Length(), reached = (mPlace - mStart).Length() / dt;
        mVelocity = reached > 0 ? (mPlace - mStart) / dt * MathF.Min(1, wanted / reached) : default;
    }

    public void Finish()
    {
        var way = mPlace - mStart;
        if (way != default) body.Node.Position += way;
        body.Reached(mVelocity, default);
    }

    /// True if the two may come to overlap while all are pushed apart.
    public bool IsNear(Walker other)
    {
        float x = mPlace.X - other.mPlace.X, z = mPlace.Z - other.mPlace.Z, reach = (mRadius + other.mRadius) * 2;
        return x * x + z * z < reach * reach && (mStops & other.mLayer) != 0;
    }

    /// Pushes two that overlap apart, each by one half, as bodies of equal mass.
    public static void Separate(Walker a, Walker b)
    {
        float x = a.mPlace.X - b.mPlace.X, z = a.mPlace.Z - b.mPlace.Z, reach = a.mRadius + b.mRadius;
        if (x * x + z * z >= reach * reach) return;
        if (MathF.Abs(a.mPlace.Y - b.mPlace.Y) >= a.mHalfLength + b.mHalfLength + reach) return;
        float distance = MathF.Sqrt(x * x + z * z);
        var push = (distance > 1e-6f ? new Vector2(x, z) / distance : Vector2.UnitX) * (reach - distance) / 2;
        a.Slide(push);
        b.Slide(-push);
    }

    /// Moves it along walls. Its strides are shorter than its radius, so that it jumps over none. It leaves the deepest wall first, so that no seam
    /// between two of them catches it. A stride that ends deeper in a wall than it began is taken back.
    private void Slide(Vector2 way)
    {
        float length = way.Length();
        if (!(length < FarthestStep)) return;
        if (mRadius == 0)
        {
            mPlace += new Vector3(way.X, 0, way.Y);
            return;
        }
        var walls = world.Around(mPlace, mRadius + length, mStops);
        walls.RemoveAll(wall => wall.Carrier is { Upright: true });
        int strides = 1 + (int)(length / (mRadius * 0.75f));
        var stride = new Vector3(way.X, 0, way.Y) / strides;
        for (; strides > 0; strides--)
        {
            var before = mPlace;
            mPlace += stride;
            var push = Deepest(walls, mPlace);
            for (int i = 0; push != default && i < 8; i++)
            {
                mPlace += push;
                push = Deepest(walls, mPlace);
            }
            if (push == default || push.LengthSquared() <= Deepest(walls, before).LengthSquared()) continue;
            mPlace = before;
            return;
        }
    }

    /// The way out of the wall in which it stands deepest.
    private Vector3 Deepest(List<Collider> walls, Vector3 place)
    {
        Vector2 deepest = default;
        float depth = Touching * Touching;
        foreach (var wall in walls)
        {
            var push = wall.Shape.PushOut(place, mRadius, mHalfLength);
            if (push.LengthSquared() <= depth) continue;
            deepest = push;
            depth = push.LengthSquared();
        }
        return new Vector3(deepest.X, 0, deepest.Y);
    }
}
