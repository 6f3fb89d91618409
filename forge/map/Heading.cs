using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>Directions on the ground. A Vector2 stands for x and z; yaw is clockwise from above.</summary>
internal static class Heading
{
    public static Vector2 Ahead(float yaw)
    {
        var (sine, cosine) = MathF.SinCos(yaw * MathF.PI / 180);
        return new Vector2(sine, cosine);
    }

    public static float Yaw(Vector2 ahead) => MathF.Atan2(ahead.X, ahead.Y) * 180 / MathF.PI;
    public static Vector2 Right(Vector2 ahead) => new(ahead.Y, -ahead.X);
}
