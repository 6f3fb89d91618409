using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>Plain: the sprite times the colour. Glass: the blurred scene behind, tinted. Grey: the sprite without its colours.</summary>
internal enum Look { Plain, Glass, Grey }

/// <summary>The part of the window that may be painted, in pixels from the upper left corner.</summary>
internal readonly record struct ClipArea(float Left, float Top, float Right, float Bottom)
{
    public bool IsEmpty => Left >= Right || Top >= Bottom;
}

/// <summary>What widgets draw themselves with, in units of their node from its lower left corner, y up.</summary>
internal sealed class Brush(Atlas atlas, CanvasTriangles triangles)
{
    private const float LargestTexture = 2000, MostEnlarged = 1.5f;

    private Matrix3x2 mToPixels, mNode;
    private float mOpacity, mScale, mCanvasScale;
    private bool mUpright;

    // Sprites and letters are drawn for their size on the screen; in a node that grows or shrinks, for the nearest tenth of it.
    private float mDrawnScale, mStretch;

    // The line of text that is being written.
    private Vector2 mPen;
    private int mOutline;

    public Vector2 Size { get; private set; }
    public Look Look { get; set; }
    public ClipArea Clip { get; set; }

    /// <summary>Set by what moves by itself: the canvas is painted again in the next frame.</summary>
    public bool Moves { get; set; }

    /// <summary>True if glass lies over the whole window.</summary>
    public bool AllBehindGlass { get; private set; }

    public void Begin(int width, int height, float scale)
    {
        AllBehindGlass = false;
        mCanvasScale = scale;
        mToPixels = new Matrix3x2(scale, 0, 0, -scale, 0, height);
        Clip = new ClipArea(0, 0, width, height);
        Moves = false;
        triangles.Clear();
    }

    /// <summary>Moves all that follows, in canvas units.</summary>
    public void Shift(float x, float y) => mToPixels = Matrix3x2.CreateTranslation(x, y) * mToPixels;

    public void StandIn(Node node, float opacity)
    {
        (Size, mOpacity, mNode) = (node.Size, opacity, node.ToCanvas * mToPixels);
        mUpright = MathF.Abs(mNode.M12) + MathF.Abs(mNode.M21) < 1e-5f;
        mScale = MathF.Sqrt(mNode.M11 * mNode.M11 + mNode.M12 * mNode.M12);
        mDrawnScale = MathF.Max(0.1f, MathF.Round(mScale / mCanvasScale * 10) / 10) * mCanvasScale;
        mStretch = mScale / mDrawnScale;
        if (MathF.Abs(mStretch - 1) < 0.004f) mStretch = 1;
    }

    public void TakeGlass()
    {
        Look = Look.Glass;
        AllBehindGlass |= Size.X >= Scene.Canvas.Width && Size.Y >= Scene.Canvas.Height;
    }

    /// <summary>True if the node is so far outside that nothing in it can be seen, even what stands out of it a little.</summary>
    public bool IsFarOutside
    {
        get
        {
            if (!mUpright) return false;
            Vector2 a = ToPixels(0, 0), b = ToPixels(Size.X, Size.Y), from = Vector2.Min(a, b), to = Vector2.Max(a, b), reach = to - from;
            return from.X - reach.X > Clip.Right || from.Y - reach.Y > Clip.Bottom || to.X + reach.X < Clip.Left || to.Y + reach.Y < Clip.Top;
        }
    }

    /// <summary>Clips what follows to a rectangle of the node. A rotated node cannot clip.</summary>
    public void ClipTo(float left, float bottom, float right, float top)
    {
        if (!mUpright) return;
        Vector2 a = ToPixels(left, top), b = ToPixels(right, bottom);
        Clip = new ClipArea(
            MathF.Max(Clip.Left, MathF.Round(a.X)), MathF.Max(Clip.Top, MathF.Round(a.Y)),
            MathF.Min(Clip.Right, MathF.Round(b.X)), MathF.Min(Clip.Bottom, MathF.Round(b.Y)));
    }

    // ---------- rectangles and sprites

    /// <summary>
    /// Paints a plain rectangle, at least one pixel wide and high: in small windows a line of one unit would vanish here and there.
    /// </summary>
    public void Plain(float left, float bottom, float right, float top, Color color)
    {
        if (right <= left || top <= bottom) return;
        Box(left, bottom, MathF.Max(right, left + 1 / mScale), MathF.Max(top, bottom + 1 / mScale), Patch.White, color);
    }

    /// <summary>Paints a sprite over the whole node. A border keeps its width; a sprite that keeps its shape stands in the middle.</summary>
    public void Texture(Texture? texture, Color color, Keep keep = Keep.No)
    {
        if (texture == null) Plain(0, 0, Size.X, Size.Y, color);
        else if (texture.Border > 0) Stretch(texture, color);
        else
        {
            var scale = Size / texture.Size;
            if (keep == Keep.Yes) scale = new Vector2(MathF.Min(scale.X, scale.Y));
            if (keep == Keep.Cover) scale = new Vector2(MathF.Max(scale.X, scale.Y));
            var from = (Size - texture.Size * scale) / 2;
            var to = Size - from;
            if (texture.Drawing == null) CameraTexture(texture, from, to, color);
            else Box(from.X, from.Y, to.X, to.Y, PatchOf(texture, to - from), color);
        }
    }

    /// <summary>What a camera draws into, a draw call of its own. Its rows begin at the bottom.</summary>
    private void CameraTexture(Texture texture, Vector2 from, Vector2 to, Color color)
    {
        Moves |= texture.Target == null;          // the camera has not seen anything yet
        if (texture.Target == null) return;
        triangles.Use(texture.Target.Texture);
        Place(from.X, from.Y, to.X, to.Y, new Patch(0, 1, 1, 0), color);
        triangles.Use(0);
    }

    private Patch PatchOf(Texture texture, Vector2 size)
    {
        var pixels = Vector2.Clamp(size * mDrawnScale, Vector2.One, new Vector2(LargestTexture));
        // A file gets no sharper in the atlas: one that is shown much larger than it is takes only its own size there.
        bool enlarged = texture.Image != null && Vector2.GreaterThanAll(pixels, texture.Size * MostEnlarged);
        if (enlarged) pixels = texture.Size;
        int width = texture.SameColumns ? 4 : (int)MathF.Round(pixels.X), height = texture.SameRows ? 4 : (int)MathF.Round(pixels.Y);
        var region = atlas.Find(texture, width, height, pixels.Y / texture.Size.Y);
        float inside = enlarged ? 0.5f : 0;          // what is stretched never reaches for its neighbours
        float x = texture.SameColumns ? 1 : inside, y = texture.SameRows ? 1 : inside;
        return new Patch(region.U + x, region.V + y, region.U + region.Width - x, region.V + region.Height - y);
    }

    /// <summary>Nine pieces: corners as they are, edges stretched along the node.</summary>
    private void Stretch(Texture texture, Color color)
    {
        int width = (int)MathF.Round(texture.Size.X * mDrawnScale), height = (int)MathF.Round(texture.Size.Y * mDrawnScale);
        var region = atlas.Find(texture, width, height, mDrawnScale);
        float edge = MathF.Round(texture.Border * mDrawnScale), border = MathF.Min(edge / mDrawnScale, MathF.Min(Size.X, Size.Y) / 2);
        ReadOnlySpan<float> x = [0, border, Size.X - border, Size.X], y = [Size.Y, Size.Y - border, border, 0];
        ReadOnlySpan<float> u = [region.U, region.U + edge, region.U + width - edge, region.U + width];
        ReadOnlySpan<float> v = [region.V, region.V + edge, region.V + height - edge, region.V + height];
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
            {
                if (texture.Hollow && row == 1 && column == 1) continue;
                float inU = column == 1 ? 0.5f : 0, inV = row == 1 ? 0.5f : 0;
                var patch = new Patch(u[column] + inU, v[row] + inV, u[column + 1] - inU, v[row + 1] - inV);
                Box(x[column], y[row + 1], x[column + 1], y[row], patch, color);
            }
    }

    /// <summary>Paints a part of a sprite, cut like a pie that begins at the top.</summary>
    public void Pie(Texture? texture, float amount, bool clockwise, Color color)
    {
        if (texture is { Drawing: null }) return;
        var patch = texture == null ? Patch.White : PatchOf(texture, Size);
        var (middle, end) = (Size / 2, amount * MathF.Tau);
        const float piece = MathF.PI / 4;                  // the corners of the rectangle lie between two pieces
        for (float from = 0; from < end - 1e-4f; from += piece)
            triangles.Add([Corner(middle), Corner(Edge(from)), Corner(Edge(MathF.Min(end, from + piece)))], Clip);

        Vector2 Edge(float angle)
        {
            var way = new Vector2(clockwise ? MathF.Sin(angle) : -MathF.Sin(angle), MathF.Cos(angle));
            return middle + way / MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Y)) * middle;
        }
        CanvasPoint Corner(Vector2 at)
        {
            var share = at / Size;
            return Point(ToPixels(at.X, at.Y), float.Lerp(patch.U0, patch.U1, share.X), float.Lerp(patch.V1, patch.V0, share.Y), color);
        }
    }

    // ---------- lines

    /// <summary>Paints a line with soft edges through all points, which count from the node's pivot.</summary>
    public void Path(ReadOnlySpan<Vector3> points, Vector2 pivot, float width, Color color)
    {
        var pixels = new Vector2[points.Length];
        for (int i = 0; i < points.Length; i++) pixels[i] = ToPixels(points[i].X + pivot.X * Size.X, points[i].Y + pivot.Y * Size.Y);
        bool closed = points.Length > 2 && points[0] == points[^1];
        float half = MathF.Max(1, width * mScale) / 2;
        var clear = color with { A = 0 };
        ReadOnlySpan<(float Far, Color Color)> rims = [(half + 0.5f, clear), (half - 0.5f, color), (0.5f - half, color), (-half - 0.5f, clear)];

        for (int i = 0; i + 1 < pixels.Length; i++)
        {
            if (pixels[i] == pixels[i + 1]) continue;
            Vector2 from = Across(i), to = Across(i + 1);
            for (int rim = 0; rim < 3; rim++)
                triangles.Add(
                [
                    Rim(pixels[i], from, rims[rim]), Rim(pixels[i + 1], to, rims[rim]),
                    Rim(pixels[i + 1], to, rims[rim + 1]), Rim(pixels[i], from, rims[rim + 1]),
                ], Clip);
        }

        CanvasPoint Rim(Vector2 at, Vector2 across, (float Far, Color Color) rim)
            => Point(at + across * rim.Far, Atlas.White, Atlas.White, rim.Color);

        // Where two pieces meet they share an edge, halfway between theirs.
        Vector2 Across(int i)
        {
            int last = pixels.Length - 2, before = i - 1, after = i;
            if (before < 0) before = closed ? last : 0;
            if (after > last) after = closed ? 0 : last;
            Vector2 into = Way(before), outOf = Way(after);
            var across = (into + outOf).Normalized;
            return across / MathF.Max(0.4f, Vector2.Dot(across, outOf));
        }
        Vector2 Way(int i)
        {
            var way = (pixels[i + 1] - pixels[i]).Normalized;
            return new Vector2(-way.Y, way.X);
        }
    }

    // ---------- letters

    /// <summary>Begins a line of text: pen is where its first letter stands, on the baseline.</summary>
    public void BeginLine(Vector2 pen, float outline)
    {
        mOutline = outline > 0 ? Math.Max(2, (int)MathF.Round(outline * mDrawnScale * 4)) : 0;
        mPen = ToPixels(pen.X, pen.Y);
        if (mUpright && mStretch == 1) mPen = Rounded(mPen);
    }

    public void Letter(in Letter letter, Color color)
    {
        // Chinese stands on whole pixels, Latin letters on quarters.
        bool chinese = letter.Code >= Fonts.FirstChinese;
        float x = letter.X * mDrawnScale, whole = chinese ? MathF.Round(x) : MathF.Floor(x + 0.125f);
        int phase = chinese ? 0 : Math.Clamp((int)MathF.Round((x - whole) * 4), 0, 3);
        var region = atlas.Find(letter.Face, letter.Code, Math.Max(16, (int)MathF.Round(letter.Font * mDrawnScale * 4)), phase, mOutline);
        if (region.Width == 0) return;

        Vector2 right = mUpright ? new(mStretch, 0) : new Vector2(mNode.M11, mNode.M12) / mScale * mStretch;
        Vector2 down = mUpright ? new(0, mStretch) : -new Vector2(mNode.M21, mNode.M22) / mScale * mStretch;
        var a = mPen + right * (whole + region.X) + down * region.Y;
        Vector2 b = a + right * region.Width, d = a + down * region.Height;
        Quad(a, b, b + d - a, d, new Patch(region.U, region.V, region.U + region.Width, region.V + region.Height), color);
    }

    // ---------- triangles

    /// <summary>A rectangle of the atlas.</summary>
    private readonly record struct Patch(float U0, float V0, float U1, float V1)
    {
        public static readonly Patch White = new(Atlas.White, Atlas.White, Atlas.White, Atlas.White);
    }

    private Vector2 ToPixels(float x, float y) => Vector2.Transform(new Vector2(x, y), mNode);
    private static Vector2 Rounded(Vector2 pixels) => new(MathF.Round(pixels.X), MathF.Round(pixels.Y));

    private void Box(float left, float bottom, float right, float top, Patch patch, Color color)
    {
        if (!mUpright && patch != Patch.White)
        {
            // Where a rotated sprite ends, the free pixel around it makes its edge soft.
            float pixel = 1 / mScale;
            if (left == 0) (left, patch) = (left - pixel, patch with { U0 = patch.U0 - 1 });
            if (bottom == 0) (bottom, patch) = (bottom - pixel, patch with { V1 = patch.V1 + 1 });
            if (right == Size.X) (right, patch) = (right + pixel, patch with { U1 = patch.U1 + 1 });
            if (top == Size.Y) (top, patch) = (top + pixel, patch with { V0 = patch.V0 - 1 });
        }
        Place(left, bottom, right, top, patch, color);
    }

    private void Place(float left, float bottom, float right, float top, Patch patch, Color color)
    {
        Vector2 a = ToPixels(left, top), b = ToPixels(right, top), c = ToPixels(right, bottom), d = ToPixels(left, bottom);
        if (mUpright) Quad(Rounded(a), Rounded(b), Rounded(c), Rounded(d), patch, color);
        else Quad(a, b, c, d, patch, color);
    }

    private void Quad(Vector2 a, Vector2 b, Vector2 c, Vector2 d, Patch patch, Color color) => triangles.Add(
    [
        Point(a, patch.U0, patch.V0, color), Point(b, patch.U1, patch.V0, color),
        Point(c, patch.U1, patch.V1, color), Point(d, patch.U0, patch.V1, color),
    ], Clip);

    /// <summary>Colours are multiplied by their opacity. Glass keeps the tint whole and fades as one.</summary>
    private CanvasPoint Point(Vector2 at, float u, float v, Color color)
    {
        float opacity = Math.Clamp(mOpacity, 0, 1);
        uint alpha = (uint)(color.A * (Look == Look.Glass ? 1 : opacity) + 0.5f);
        uint packed = color.R * alpha / 255 | color.G * alpha / 255 << 8 | color.B * alpha / 255 << 16 | alpha << 24;
        return new CanvasPoint(at.X, at.Y, u, v, packed, Look switch { Look.Glass => 1 + opacity, Look.Grey => 3, _ => 0 });
    }
}
