using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>
/// How a figure really moves over the ground, so that its legs keep step: faster or slower, sideways or backwards, while the chest looks ahead.
/// </summary>
internal sealed class Gait
{
    private const float MostTwist = 65, TwistInASecond = 500, Slowest = 0.5f, TeleportSpeed = 40;

    private Vector3? mPosition;
    private Vector3 mVelocity;

    /// <summary>How far the hips turn to the right, in degrees.</summary>
    public float Twist { get; private set; }
    public bool Backwards { get; private set; }

    /// <summary>
    /// How much faster than usual to play a clip that was made for some speed, so that the feet do not slide. 1 for a figure that stands.
    /// </summary>
    public float Pace(float madeFor)
    {
        float speed = mVelocity.Length();
        return speed < Slowest ? 1 : Math.Clamp(speed / madeFor, 0.6f, 1.6f);
    }

    public void Step(Node figure, float dt, bool walks)
    {
        if (dt <= 0) return;
        var (position, before) = (figure.Position, mPosition);
        mPosition = position;
        var velocity = (position - (before ?? position)) / dt;
        if (velocity.Length() < TeleportSpeed) mVelocity = Vector3.Lerp(mVelocity, velocity, MathF.Min(1, dt * 12));

        float goal = walks && mVelocity.Length() >= Slowest ? TwistFor(Vector3.Transform(mVelocity, Quaternion.Conjugate(figure.Rotation))) : 0;
        Twist += Math.Clamp(goal - Twist, -TwistInASecond * dt, TwistInASecond * dt);
    }

    private float TwistFor(Vector3 way)
    {
        float angle = MathF.Atan2(way.X, way.Z) * 180 / MathF.PI;
        Backwards = MathF.Abs(angle) > (Backwards ? 75 : 105);      // two limits, or they would hesitate in between
        if (Backwards) angle -= MathF.CopySign(180, angle);
        return Math.Clamp(angle, -MostTwist, MostTwist);
    }
}
