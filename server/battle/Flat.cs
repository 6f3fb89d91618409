namespace Vorrelund.Server;

/// <summary>Battles are flat: places and directions are seen from above, x and z of the world. Yaws are degrees, clockwise from north.</summary>
internal static class Flat
{
    private const float Degree = MathF.PI / 180;

    public static Vector2 Direction(float yaw) => new(MathF.Sin(yaw * Degree), MathF.Cos(yaw * Degree));
    public static float Yaw(Vector2 direction) => MathF.Atan2(direction.X, direction.Y) / Degree;

    extension(Vector3 point)
    {
        public Vector2 Ground => new(point.X, point.Z);
    }

    extension(Vector2 point)
    {
        public Vector3 At(float height) => new(point.X, height, point.Y);
        public float To(Vector2 other) => Vector2.Distance(point, other);

        /// <summary>The length of the way from here over all these waypoints.</summary>
        public float Along(IEnumerable<Vector2> waypoints) => waypoints.Prepend(point).Zip(waypoints, Vector2.Distance).Sum();
    }
}
