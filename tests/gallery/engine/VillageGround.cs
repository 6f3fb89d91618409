/*
 * Makes a square of ground with a painted texture and scatters tufts of grass over its middle.
 * Make places the tufts and the mesh, and the texture calls Paint when it is drawn, which asks At
 * for the colour of each dot. Path decides both where the earth shows and where no grass may grow,
 * so the two agree. That works because Path and Noise depend on nothing but the coordinates.
 */
using SkiaSharp;

namespace Vorrelund.Gallery;

/// <summary>Grass and trodden paths, four dots to a unit.</summary>
internal static class VillageGround
{
    private const int Side = 160, Dots = 4;

    public static void Make(Node parent, Node grass)
    {
        var random = new Random(7);
        for (int i = 0; i < 400; i++)
        {
            // Up to 45 units from the middle, while the ground reaches 80. Tries that hit a path
            // are dropped, so fewer than 400 tufts may remain.
            var position = new Vector3(random.NextSingle() - 0.5f, 0, random.NextSingle() - 0.5f) * 90;
            if (Path(position.X, position.Z) > 0.1f) continue;
            var tuft = grass.Copy(parent);
            tuft.Position = position;
            // Steps of 77 degrees turn neighbouring tufts differently without another random
            // number.
            tuft.Rotation = Quaternion.FromAngles(0, i * 77, 0);
            tuft.Scale = new Vector3(0.7f + random.NextSingle() * 0.6f);
        }
        var texture = new Texture(Side * Dots, Side * Dots) { Drawing = (canvas, _) => Paint(canvas) };
        const float Half = Side / 2f;
        new Node("Ground", parent).Add(new Mesh
        {
            Material = "Ground",
            Texture = texture,
            Data = new MeshData
            {
                Positions = [new(-Half, 0, -Half), new(-Half, 0, Half), new(Half, 0, Half), new(Half, 0, -Half)],
                Normals = [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY, Vector3.UnitY],
                Colors = [new(1, 1, 1, 0), new(1, 1, 1, 0), new(1, 1, 1, 0), new(1, 1, 1, 0)],
                TextureCoordinates = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
                Triangles = [0, 1, 2, 0, 2, 3],
                Bounds = new Box(new Vector3(-Half, 0, -Half), new Vector3(Half, 0, Half)),
            },
        });
    }

    private static void Paint(SKCanvas canvas)
    {
        using var bitmap = new SKBitmap(Side * Dots, Side * Dots);
        for (int y = 0; y < bitmap.Height; y++)
            for (int x = 0; x < bitmap.Width; x++)
            {
                // Dot 0 is at -80 and dot 639 at 79.75, with y running along Z as in the mesh's
                // texture coordinates. The square root brightens the colour for the picture: 0.165
                // becomes about 0.41, so 103. Values stay well below 1, so the bytes do not
                // overflow.
                var color = Vector3.SquareRoot(At(x / (float)Dots - Side / 2f, y / (float)Dots - Side / 2f)) * 255;
                bitmap.SetPixel(x, y, new SKColor((byte)color.X, (byte)color.Y, (byte)color.Z));
            }
        canvas.DrawBitmap(bitmap, 0, 0, SKSamplingOptions.Default);
    }

    private static Vector3 At(float x, float z)
    {
        Vector3 grass = new(0.165f, 0.185f, 0.058f), dry = new(0.33f, 0.275f, 0.115f);
        Vector3 earth = new(0.42f, 0.285f, 0.155f), dark = new(0.3f, 0.2f, 0.11f);
        float fine = Noise(x * 1.9f, z * 2.1f);
        var meadow = Vector3.Lerp(grass, dry, Noise(x * 0.17f + 3, z * 0.19f) * 0.75f);
        // The fine noise changes the brightness between 0.92 and 1.08, on grass and earth alike.
        return Vector3.Lerp(meadow, Vector3.Lerp(earth, dark, fine * 0.5f), Path(x, z)) * (0.92f + 0.16f * fine);
    }

    /// <summary>1 on the trodden paths.</summary>
    private static float Path(float x, float z)
    {
        // Turns the coordinates by 45 degrees, so the paths cross the square diagonally.
        float right = (x - z) * 0.7071f, up = (x + z) * 0.7071f;
        // Each value is the distance inside a path's edge, negative outside. The sines bend the
        // middle lines, and 3.1 and 2.5 are half the widths.
        float along = 3.1f - MathF.Abs(up + 1.5f - MathF.Sin(right * 0.11f) * 3.2f), across = 2.5f - MathF.Abs(right - 2 - MathF.Sin(up * 0.13f) * 3);
        float yard = 5.5f - new Vector2(right - 1, up + 1).Length();
        // The largest value joins both paths and the round yard. Noise shifts the edge by up to
        // one unit, and the factor makes it soft: one unit inside, with noise at 0.5, gives 0.55,
        // and from about 1.8 units it is 1.
        return Math.Clamp((MathF.Max(yard, MathF.Max(along, across)) + (Noise(x * 0.8f, z * 0.8f) - 0.5f) * 2) * 0.55f, 0, 1);
    }

    /// <summary>
    /// Nested waves that give a smooth, repeatable value from 0 to 1.
    /// </summary>
    private static float Noise(float x, float y)
        => MathF.Sin(x * 1.3f + MathF.Sin(y * 0.9f) * 1.6f) * MathF.Cos(y * 1.1f + MathF.Sin(x * 0.7f) * 1.3f) * 0.5f + 0.5f;
}
