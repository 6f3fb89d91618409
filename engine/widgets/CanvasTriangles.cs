using System.Runtime.InteropServices;

namespace Vorrelund.Engine;

/// <summary>Position in pixels, position in the texture, colour, and look.</summary>
[StructLayout(LayoutKind.Sequential)]
internal readonly record struct CanvasPoint(float X, float Y, float U, float V, uint Color, float Look)
{
    public static CanvasPoint Between(in CanvasPoint a, in CanvasPoint b, float share) => new(
        float.Lerp(a.X, b.X, share), float.Lerp(a.Y, b.Y, share),
        float.Lerp(a.U, b.U, share), float.Lerp(a.V, b.V, share), Mix(a.Color, b.Color, share), a.Look);

    private static uint Mix(uint a, uint b, float share)
    {
        if (a == b) return a;
        uint mixed = 0;
        for (int part = 0; part < 32; part += 8) mixed |= (uint)float.Lerp(a >> part & 255, b >> part & 255, share) << part;
        return mixed;
    }
}

/// <summary>The painted canvas: one run of triangles. Clipping happens here, so scroll views cost no draw call.</summary>
internal sealed class CanvasTriangles
{
    private CanvasPoint[] mPoints = new CanvasPoint[6 * 1024];

    public int Count { get; private set; }
    public ReadOnlySpan<CanvasPoint> Points => mPoints.AsSpan(0, Count);

    /// <summary>The textures in the order of their use, each with its first point; 0 is the atlas.</summary>
    public List<(uint Texture, int First)> Parts { get; } = [];

    public void Clear()
    {
        Count = 0;
        Parts.Clear();
        Parts.Add((0, 0));
    }

    public void Use(uint texture) => Parts.Add((texture, Count));

    /// <summary>Adds a convex shape, as far as it lies inside the clip area.</summary>
    public void Add(ReadOnlySpan<CanvasPoint> shape, in ClipArea clip)
    {
        bool inside = true;
        foreach (ref readonly var point in shape)
            inside &= point.X >= clip.Left && point.X <= clip.Right && point.Y >= clip.Top && point.Y <= clip.Bottom;
        if (inside) Add(shape);
        else Add(Cut(shape, stackalloc CanvasPoint[shape.Length + 4], stackalloc CanvasPoint[shape.Length + 4], clip));
    }

    private void Add(ReadOnlySpan<CanvasPoint> shape)
    {
        if (shape.Length < 3) return;
        int needed = Count + (shape.Length - 2) * 3;
        if (needed > mPoints.Length) Array.Resize(ref mPoints, Math.Max(needed, mPoints.Length * 2));
        for (int i = 2; i < shape.Length; i++)
        {
            mPoints[Count++] = shape[0];
            mPoints[Count++] = shape[i - 1];
            mPoints[Count++] = shape[i];
        }
    }

    /// <summary>Cuts a shape along the four sides of the clip area, one after the other.</summary>
    private static ReadOnlySpan<CanvasPoint> Cut(ReadOnlySpan<CanvasPoint> shape, Span<CanvasPoint> cut, Span<CanvasPoint> spare, in ClipArea clip)
    {
        for (int side = 0; side < 4 && shape.Length > 0; side++)
        {
            int count = 0;
            for (int i = 0; i < shape.Length; i++)
            {
                ref readonly var from = ref shape[i];
                ref readonly var to = ref shape[(i + 1) % shape.Length];
                float a = Inside(from, side, clip), b = Inside(to, side, clip);
                if (a >= 0) cut[count++] = from;
                if (a < 0 != b < 0) cut[count++] = CanvasPoint.Between(from, to, a / (a - b));
            }
            shape = cut[..count];
            var next = spare;
            spare = cut;
            cut = next;
        }
        return shape;
    }

    private static float Inside(in CanvasPoint point, int side, in ClipArea clip) => side switch
    {
        0 => point.X - clip.Left,
        1 => point.Y - clip.Top,
        2 => clip.Right - point.X,
        _ => clip.Bottom - point.Y,
    };
}
