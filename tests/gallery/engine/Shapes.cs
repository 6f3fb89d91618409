/*
 * Computes coloured meshes from a few numbers. Block builds a box around the origin from six
 * faces, and Field a level grid around the origin whose alpha comes from a function of the caller.
 * Both fill in the bounds themselves, so these must follow the points if the shape is changed.
 */
namespace Vorrelund.Gallery;

/// <summary>Plain meshes for scenes that need no models.</summary>
internal static class Shapes
{
    public static MeshData Block(Vector3 size, Vector3 color)
    {
        var points = new List<Vector3>();
        var normals = new List<Vector3>();
        foreach (var normal in (ReadOnlySpan<Vector3>)[Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitX, -Vector3.UnitY, -Vector3.UnitZ])
        {
            // Moving the coordinates round by one gives a vector at right angles to the normal: X
            // gives Z. The cross product gives the third direction.
            var side = new Vector3(normal.Y, normal.Z, normal.X);
            var up = Vector3.Cross(normal, side);
            // Each face has four points of its own, 24 in all, because points at a shared corner
            // need different normals.
            points.AddRange([normal - side - up, normal + side - up, normal + side + up, normal - side + up]);
            normals.AddRange([normal, normal, normal, normal]);
        }
        // The corners are at -1 and 1, so half the size scales them. Face 2 uses points 8 to 11,
        // as triangles 8, 9, 10 and 8, 10, 11.
        return new MeshData
        {
            Positions = [.. points.Select(point => point * size / 2)],
            Normals = [.. normals],
            Colors = [.. points.Select(_ => new Vector4(color, 0))],
            Triangles = [.. Enumerable.Range(0, 6).SelectMany(face => new[] { 0, 1, 2, 0, 2, 3 }.Select(corner => (ushort)(face * 4 + corner)))],
            Bounds = new Box(-size / 2, size / 2),
        };
    }

    /// <summary>A flat, wide mesh in squares of 1; each point's alpha depends on where it is.</summary>
    public static MeshData Field(int width, int depth, Vector3 color, Func<Vector3, float> alpha)
    {
        // Indices are ushort, so (width + 1) * (depth + 1) may not exceed 65536; 90 by 40 makes
        // 3731 points.
        var points = new List<Vector3>();
        var triangles = new List<ushort>();
        for (int x = 0; x <= width; x++)
            for (int z = 0; z <= depth; z++)
            {
                // Points are laid along the depth first, so the neighbour in x comes depth + 1
                // later.
                int here = points.Count, right = here + depth + 1;
                points.Add(new Vector3(x - width / 2f, 0, z - depth / 2f));
                // The last points on both sides only close the squares before them and start none.
                if (x == width || z == depth) continue;
                triangles.AddRange(new[] { here, here + 1, right + 1, here, right + 1, right }.Select(point => (ushort)point));
            }
        return new MeshData
        {
            Positions = [.. points],
            Normals = [.. points.Select(_ => Vector3.UnitY)],
            Colors = [.. points.Select(point => new Vector4(color, alpha(point)))],
            Triangles = [.. triangles],
            Bounds = new Box(new Vector3(-width / 2f, 0, -depth / 2f), new Vector3(width / 2f, 0, depth / 2f)),
        };
    }
}
