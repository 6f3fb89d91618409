/*
 * Builds a coloured box as mesh data, six faces of two triangles each, centred on the origin.
 */
namespace Vorrelund.Gallery;

/// Plain meshes for scenes that need no models.
internal static class Shapes
{
    public static MeshData Block(Vector3 size, Vector3 color)
    {
        var (points, normals) = (new List<Vector3>(), new List<Vector3>());
        foreach (var normal in (ReadOnlySpan<Vector3>)[Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitX, -Vector3.UnitY, -Vector3.UnitZ])
        {
            // Shifting the components gives a vector at right angles to the normal. For UnitX,
            // side is (0, 0, 1) and up is (0, -1, 0), so the first corner is (1, 1, -1), later
            // scaled by half the size.
            var side = new Vector3(normal.Y, normal.Z, normal.X);
            var up = Vector3.Cross(normal, side);
            points.AddRange([normal - side - up, normal + side - up, normal + side + up, normal - side + up]);
            normals.AddRange([normal, normal, normal, normal]);
        }
        // Each face owns four points, so that its normal stays flat at the edges. Face 2 uses the
        // indices 8, 9, 10 and 8, 10, 11.
        return new MeshData
        {
            Points = [.. points.Select(point => point * size / 2)],
            Normals = [.. normals],
            Colors = [.. points.Select(_ => new Vector4(color, 0))],
            Triangles = [.. Enumerable.Range(0, 6).SelectMany(face => new[] { 0, 1, 2, 0, 2, 3 }.Select(corner => (ushort)(face * 4 + corner)))],
            Bounds = new Box(-size / 2, size / 2),
        };
    }
}
