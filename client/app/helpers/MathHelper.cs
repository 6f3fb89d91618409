namespace Vorrelund;

/// <summary>
/// Helpers for numbers, angles and vectors. Angles are in degrees, and wrapped once: from between -540 and 540 to between -180 and 180.
/// </summary>
public static class MathHelper
{
    /// <summary>True if the numbers are equal apart from rounding. Only zero equals zero.</summary>
    public static bool Approximately(float a, float b)
        => MathF.Abs(a - b) < MathF.Max(0.000001f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), 8 * float.Epsilon);

    /// <summary>-1, 0 or 1.</summary>
    public static float Sign(float f)
    {
        if (f == 0) return 0;
        return f > 0 ? 1 : -1;
    }

    // ---------- angles

    public static float AngleClamp(float angle)
    {
        if (angle > 180) return angle - 360;
        return angle < -180 ? angle + 360 : angle;
    }

    /// <summary>The difference between two angles, 0 to 180.</summary>
    public static float AngleDelta(float from, float to)
    {
        float delta = MathF.Abs(AngleClamp(from) - AngleClamp(to));
        return MathF.Min(delta, 360 - delta);
    }

    /// <summary>Turns an angle one step towards another, the shorter way round. The step may lead past the goal.</summary>
    public static float AngleShift(float from, float to, float delta)
    {
        from = AngleClamp(from);
        to = AngleClamp(to);
        float plus = AngleClamp(from + delta), minus = AngleClamp(from - delta);
        return AngleDelta(plus, to) < AngleDelta(minus, to) ? plus : minus;
    }

    /// <summary>Moves a number one step towards another, never past it.</summary>
    public static float MoveTowards(float current, float target, float delta)
        => MathF.Abs(target - current) <= delta ? target : current + Sign(target - current) * delta;

    /// <summary>
    /// Turns an angle one step towards another, the shorter way round and never past it, for angles from 0 to 360. The result may lie below 0.
    /// </summary>
    public static float MoveTowardsAngle(float current, float target, float delta)
    {
        if (MathF.Abs(target - current) > 180)
        {
            if (target > 180) target -= 360;
            if (current > 180) current -= 360;
        }
        float next = current + Sign(target - current) * delta;
        bool beyond = (current < target && next > target) || (current > target && next < target);
        return beyond ? target : next;
    }

    /// <summary>The angle from one direction to the other about the axis: -180 to 180.</summary>
    public static float AngleAroundAxis(Vector3 from, Vector3 to, Vector3 axis)
    {
        from -= Project(from, axis);
        to -= Project(to, axis);
        float angle = Angle(from, to);
        return Vector3.Dot(axis, Vector3.Cross(from, to)) < 0 ? -angle : angle;
    }

    /// <summary>The yaw of a direction: clockwise from +z.</summary>
    public static float Yaw(Vector3 direction) => float.RadiansToDegrees(MathF.Atan2(direction.X, direction.Z));

    /// <summary>The unit direction of a yaw.</summary>
    public static Vector3 Heading(float yaw)
    {
        var (sin, cos) = float.SinCos(float.DegreesToRadians(yaw));
        return new Vector3(sin, 0, cos);
    }

    private static Vector3 Project(Vector3 vector, Vector3 axis)
        => axis.LengthSquared() is > 0 and var squared ? axis * (Vector3.Dot(vector, axis) / squared) : Vector3.Zero;

    private static float Angle(Vector3 a, Vector3 b)
    {
        float lengths = a.Length() * b.Length();
        return lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / lengths, -1, 1)) * 180 / MathF.PI;
    }

    // ---------- the ground plane

    public static Vector3 Vector2To3(Vector2 v, float y) => new(v.X, y, v.Y);
    public static Vector2 Vector3To2(Vector3 v) => new(v.X, v.Z);
    public static bool Vector2Equal(Vector2 a, Vector2 b) => Approximately((a - b).LengthSquared(), 0);

    /// <summary>The vector after a quarter turn anticlockwise.</summary>
    public static Vector2 Perpendicular(Vector2 v) => new(-v.Y, v.X);
    public static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    /// <summary>Twice the area, positive if the corners run clockwise.</summary>
    public static float TriArea2(Vector2 a, Vector2 b, Vector2 c) => -Cross(b - a, c - a);

    /// <summary>The scale at which a box fits into another.</summary>
    public static float Fit(Vector2 src, Vector2 dest) => MathF.Min(dest.X / src.X, dest.Y / src.Y);

    /// <summary>True inside and on the border, whichever way the corners run.</summary>
    public static bool PointInTri2D(Vector2 p, Vector2 a, Vector2 b, Vector2 c)
    {
        float ab = Side(a, b), bc = Side(b, c), ca = Side(c, a);
        return ab * bc >= 0 && ab * ca >= 0 && bc * ca >= 0;

        float Side(Vector2 from, Vector2 to)
        {
            float cross = Cross(to - from, p - from);
            return Approximately(cross, 0) ? 0 : Sign(cross);
        }
    }

    public static Vector2 ClosestPointOnSegment(Vector2 a, Vector2 b, Vector2 point)
    {
        var direction = (b - a).Normalized;
        float along = Vector2.Dot(point - a, direction);
        if (along < 0) return a;
        return along > (b - a).Length() ? b : a + direction * along;
    }

    // ---------- space

    /// <summary>Normalised; a zero quaternion becomes the identity.</summary>
    public static Quaternion Turn(float w, float x, float y, float z)
        => new Quaternion(x, y, z, w) is var rotation && rotation.LengthSquared() is > 0 and < float.PositiveInfinity
            ? Quaternion.Normalize(rotation) : Quaternion.Identity;

    /// <summary>A curve from p0, which it leaves along v0, to p1, which it reaches along v1.</summary>
    public static Vector3 Hermite(Vector3 p0, Vector3 v0, Vector3 p1, Vector3 v1, float t)
    {
        if (Approximately(t, 0)) return p0;
        if (Approximately(t, 1)) return p1;
        float left = t - 1;
        return (1 + 2 * t) * left * left * p0 + t * left * left * v0 + t * t * (3 - 2 * t) * p1 + t * t * left * v1;
    }

    public static Vector3 CalculateBasicFaceNormal(Vector3 v1, Vector3 v2, Vector3 v3)
    {
        var normal = CalculateBasicFaceNormalWithoutNormalize(v1, v2, v3);
        return normal.Length() > 0.00001f ? Vector3.Normalize(normal) : Vector3.Zero;
    }

    public static Vector3 CalculateBasicFaceNormalWithoutNormalize(Vector3 v1, Vector3 v2, Vector3 v3) => Vector3.Cross(v2 - v1, v3 - v1);
}
