using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>Rotations in degrees. y is up, z forward, x right; angles turn about z, then x, then y, and positive pitch looks down.</summary>
public static class Directions
{
    private const float Degree = MathF.PI / 180;

    extension(Quaternion)
    {
        public static Quaternion FromAngles(float x, float y, float z) => Quaternion.CreateFromYawPitchRoll(y * Degree, x * Degree, z * Degree);

        /// <summary>Forward points along the direction, up stays as high as it can.</summary>
        public static Quaternion Towards(Vector3 direction)
        {
            float flat = MathF.Sqrt(direction.X * direction.X + direction.Z * direction.Z);
            if (flat == 0 && direction.Y == 0) return Quaternion.Identity;
            return Quaternion.CreateFromYawPitchRoll(MathF.Atan2(direction.X, direction.Z), -MathF.Atan2(direction.Y, flat), 0);
        }
    }

    extension(Quaternion rotation)
    {
        /// <summary>The angles about x, y and z, each from 0 to 360.</summary>
        public Vector3 Angles
        {
            get
            {
                var (x, y, z, w) = (rotation.X, rotation.Y, rotation.Z, rotation.W);
                float sine = 2 * (w * x - y * z);
                if (MathF.Abs(sine) > 0.999999f)      // straight up or down: yaw and roll are one turn
                    return Positive(new Vector3(MathF.CopySign(90, sine), 2 * MathF.Atan2(y, w) / Degree, 0));
                return Positive(new Vector3(
                    MathF.Asin(sine),
                    MathF.Atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y)),
                    MathF.Atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z))) / Degree);
            }
        }
    }

    extension(Matrix4x4)
    {
        /// <summary>Scales, then rotates, then moves.</summary>
        internal static Matrix4x4 Placing(Vector3 position, Quaternion rotation, Vector3 size)
        {
            var matrix = Matrix4x4.CreateFromQuaternion(rotation);
            if (size != Vector3.One) matrix = Matrix4x4.CreateScale(size) * matrix;
            matrix.Translation = position;
            return matrix;
        }
    }

    extension(Vector3 vector)
    {
        /// <summary>The same direction with a length of 1; zero stays zero.</summary>
        public Vector3 Normalized => vector.LengthSquared() is > 1e-10f and var squared ? vector / MathF.Sqrt(squared) : Vector3.Zero;
    }

    extension(Vector2 vector)
    {
        public Vector2 Normalized => vector.LengthSquared() is > 1e-10f and var squared ? vector / MathF.Sqrt(squared) : Vector2.Zero;
    }

    private static Vector3 Positive(Vector3 angles) => new(Positive(angles.X), Positive(angles.Y), Positive(angles.Z));
    private static float Positive(float angle) => angle < 0 ? angle + 360 : angle;
}
