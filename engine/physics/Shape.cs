using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>The form of a collider, and where it is in the world.</summary>
internal abstract class Shape
{
    public Vector3 Center { get; protected set; }
    public Quaternion Rotation { get; protected set; }

    /// <summary>Half of what it covers on the ground, along the world's x and z.</summary>
    public abstract Vector2 GroundHalf { get; }
    public abstract float Volume { get; }

    /// <summary>The upright capsule that walks in its place: its radius, and half the distance of its two round ends.</summary>
    public abstract (float Radius, float HalfLength) Upright { get; }

    public Shape Copy() => (Shape)MemberwiseClone();

    public abstract void Place(Vector3 center, Quaternion rotation, Vector3 scale);
    public abstract bool Contains(Vector3 point);

    /// <summary>How far a ray goes before it enters; negative if it passes by or starts inside.</summary>
    public abstract float Enter(Vector3 from, Vector3 direction, out Vector3 normal);

    /// <summary>The shortest way over the ground on which an upright capsule leaves this shape.</summary>
    public abstract Vector2 PushOut(Vector3 capsule, float radius, float halfLength);

    /// <summary>What is left of a capsule's radius at the height of something that only its round end reaches.</summary>
    protected static float RadiusAcross(float gap, float radius)
    {
        if (gap <= 0) return radius;
        return gap >= radius ? 0 : MathF.Sqrt(radius * radius - gap * gap);
    }
}

/// <summary>A box, rotated as its node is.</summary>
internal sealed class BoxShape(Vector3 size) : Shape
{
    private Vector3 mHalf, mX, mY, mZ;

    // Seen from above: the direction of its first side, half of its sides, and half of its height.
    private Vector2 mAcross, mFoot;
    private float mHalfHeight;

    public Vector3 Size => mHalf * 2;
    public override Vector2 GroundHalf => new(Extent(Vector3.UnitX), Extent(Vector3.UnitZ));
    public override float Volume => 8 * mHalf.X * mHalf.Y * mHalf.Z;
    public override (float, float) Upright => (MathF.Min(mHalf.X, mHalf.Z), MathF.Max(0, mHalf.Y - MathF.Min(mHalf.X, mHalf.Z)));

    public override void Place(Vector3 center, Quaternion rotation, Vector3 scale)
    {
        (Center, Rotation) = (center, rotation);
        mHalf = Vector3.Abs(size * scale) / 2;
        mX = Vector3.Transform(Vector3.UnitX, rotation);
        mY = Vector3.Transform(Vector3.UnitY, rotation);
        mZ = Vector3.Transform(Vector3.UnitZ, rotation);
        mAcross = Vector2.Normalize(MathF.Abs(mX.Y) < 0.9f ? new Vector2(mX.X, mX.Z) : new Vector2(mZ.Z, -mZ.X));
        mFoot = new Vector2(Extent(new Vector3(mAcross.X, 0, mAcross.Y)), Extent(new Vector3(-mAcross.Y, 0, mAcross.X)));
        mHalfHeight = Extent(Vector3.UnitY);
    }

    /// <summary>How far it reaches from its center in a direction.</summary>
    private float Extent(Vector3 direction) => Vector3.Dot(Vector3.Abs(ToLocal(direction)), mHalf);
    private Vector3 ToLocal(Vector3 way) => new(Vector3.Dot(way, mX), Vector3.Dot(way, mY), Vector3.Dot(way, mZ));

    public override bool Contains(Vector3 point)
    {
        var inside = Vector3.Abs(ToLocal(point - Center));
        return inside.X <= mHalf.X && inside.Y <= mHalf.Y && inside.Z <= mHalf.Z;
    }

    public override float Enter(Vector3 from, Vector3 direction, out Vector3 normal)
    {
        Vector3 start = ToLocal(from - Center), way = ToLocal(direction);
        Vector3 a = (-mHalf - start) / way, b = (mHalf - start) / way;
        Vector3 enter = Vector3.Min(a, b), leave = Vector3.Max(a, b);
        float distance = MathF.Max(enter.X, MathF.Max(enter.Y, enter.Z));
        if (distance == enter.X) normal = mX * -MathF.Sign(way.X);
        else if (distance == enter.Y) normal = mY * -MathF.Sign(way.Y);
        else normal = mZ * -MathF.Sign(way.Z);
        return distance <= MathF.Min(leave.X, MathF.Min(leave.Y, leave.Z)) ? distance : -1;
    }

    public override Vector2 PushOut(Vector3 capsule, float radius, float halfLength)
    {
        radius = RadiusAcross(MathF.Abs(capsule.Y - Center.Y) - halfLength - mHalfHeight, radius);
        var way = new Vector2(capsule.X - Center.X, capsule.Z - Center.Z);
        var side = new Vector2(-mAcross.Y, mAcross.X);
        var position = new Vector2(Vector2.Dot(way, mAcross), Vector2.Dot(way, side));
        var outside = position - Vector2.Clamp(position, -mFoot, mFoot);
        float distance = outside.Length();
        if (distance >= radius) return default;

        Vector2 push;
        if (distance > 1e-6f) push = outside * (radius / distance - 1);
        else
        {
            // The middle of the capsule is inside: the nearest side is the way out.
            var left = mFoot - Vector2.Abs(position) + new Vector2(radius);
            push = left.X < left.Y ? new Vector2(MathF.CopySign(left.X, position.X), 0) : new Vector2(0, MathF.CopySign(left.Y, position.Y));
        }
        return push.X * mAcross + push.Y * side;
    }
}

/// <summary>A capsule that stands upright, however its node is rotated.</summary>
internal sealed class CapsuleShape(float radius, float height) : Shape
{
    private float mRadius, mHalfLength;

    public override Vector2 GroundHalf => new(mRadius);
    public override float Volume => MathF.PI * mRadius * mRadius * (2 * mHalfLength + mRadius * 4 / 3);
    public override (float Radius, float HalfLength) Upright => (mRadius, mHalfLength);

    public override void Place(Vector3 center, Quaternion rotation, Vector3 scale)
    {
        scale = Vector3.Abs(scale);
        (Center, Rotation) = (center, Quaternion.Identity);
        mRadius = radius * MathF.Max(scale.X, scale.Z);
        mHalfLength = MathF.Max(0, height * scale.Y / 2 - mRadius);
    }

    public override bool Contains(Vector3 point)
    {
        var way = point - Center;
        way.Y -= Math.Clamp(way.Y, -mHalfLength, mHalfLength);
        return way.LengthSquared() <= mRadius * mRadius;
    }

    public override float Enter(Vector3 from, Vector3 direction, out Vector3 normal)
    {
        normal = default;
        var start = from - Center;
        float a = direction.X * direction.X + direction.Z * direction.Z;
        float b = start.X * direction.X + start.Z * direction.Z;
        float c = start.X * start.X + start.Z * start.Z - mRadius * mRadius;
        float root = b * b - a * c;
        if (root < 0 || c > 0 && b >= 0) return -1;     // it passes by, or leads away

        // Where the ray enters an endless column, or begins in it.
        float distance = c > 0 ? (-b - MathF.Sqrt(root)) / a : 0;
        float height = start.Y + distance * direction.Y;
        if (MathF.Abs(height) <= mHalfLength)
        {
            normal = new Vector3(start.X + distance * direction.X, 0, start.Z + distance * direction.Z) / mRadius;
            return c > 0 ? distance : -1;
        }

        // Above or below the column's part only that round end can be hit.
        start.Y -= MathF.CopySign(mHalfLength, height);
        float middle = Vector3.Dot(start, direction);
        root = middle * middle - start.LengthSquared() + mRadius * mRadius;
        if (root < 0) return -1;
        distance = -middle - MathF.Sqrt(root);
        normal = (start + distance * direction) / mRadius;
        return distance;
    }

    public override Vector2 PushOut(Vector3 capsule, float radius, float halfLength)
    {
        radius = RadiusAcross(MathF.Abs(capsule.Y - Center.Y) - halfLength - mHalfLength, radius + mRadius);
        var outside = new Vector2(capsule.X - Center.X, capsule.Z - Center.Z);
        float distance = outside.Length();
        if (distance >= radius) return default;
        return distance > 1e-6f ? outside * (radius / distance - 1) : new Vector2(radius, 0);
    }
}
