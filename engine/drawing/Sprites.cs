using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Vorrelund.Engine;

internal record struct BandEnd(Vector3 Position, float Width, Color Color);

internal enum SpriteShape { Puff, Glow, Streak, Ring, Plain, Flame, Star, Cloud, Blot, Tongue }

/// <summary>The sprites in the world that one camera sees.</summary>
internal sealed unsafe class Sprites
{
    /// <summary>In place of a shine: the sprite has exactly its colour, in light and shade.</summary>
    public const float Flat = -1;

    private const int Most = 16_000;

    /// <summary>What lies on a surface counts as so much farther away: all that stands on it is drawn over it.</summary>
    private const float Beneath = 10_000;

    private Sprite[] mSprites = new Sprite[256];
    private float[] mDistances = new float[256];
    private Sprite[] mSorted = new Sprite[256];
    private uint mArray, mBuffer, mTexture;
    private Vector3 mRight, mUp, mForward, mEye;
    private Frustum mFrustum;

    public int Count { get; private set; }

    public void Begin(Camera camera)
    {
        Count = 0;
        var node = camera.Node;
        mEye = node.Position;
        mForward = node.Forward;
        mRight = node.Right;
        mUp = Vector3.Transform(Vector3.UnitY, node.Rotation);
        mFrustum = new Frustum(camera.ViewProjection);
    }

    public Vector3 TowardsEye(Vector3 position) => (mEye - position).Normalized;
    public bool Sees(Vector3 center, float radius) => mFrustum.Sees(center, radius);

    /// <summary>Adds a sprite that faces the camera. One that shines adds its light instead of covering what is behind it.</summary>
    public void Spot(Vector3 position, float size, float angle, Color color, float shine, SpriteShape shape)
    {
        var (sine, cosine) = MathF.SinCos(angle);
        Vector3 right = (mRight * cosine + mUp * sine) * size, up = (mUp * cosine - mRight * sine) * size;
        Add(position - right - up, position - right + up, position + right - up, position + right + up, color, color, shine, shape);
    }

    /// <summary>Adds a sprite that lies on a surface; the surface looks along the rotation's Forward.</summary>
    public void Mark(Vector3 position, float size, Quaternion rotation, Color color, float shine, SpriteShape shape)
    {
        Vector3 right = Vector3.Transform(Vector3.UnitX * size, rotation), up = Vector3.Transform(Vector3.UnitY * size, rotation);
        Add(position - right - up, position - right + up, position + right - up, position + right + up, color, color, shine, shape, Beneath);
    }

    /// <summary>Adds a flat band between two points, turned towards the camera.</summary>
    public void Band(BandEnd from, BandEnd to, float shine, SpriteShape shape)
    {
        var side = Vector3.Cross(to.Position - from.Position, from.Position - mEye).Normalized / 2;
        Vector3 left = side * from.Width, right = side * to.Width;
        Add(from.Position - left, to.Position - right, from.Position + left, to.Position + right, from.Color, to.Color, shine, shape);
    }

    private void Add(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Color from, Color to, float shine, SpriteShape shape, float farther = 0)
    {
        if (Count == Most) return;
        if (Count == mSprites.Length)
        {
            Array.Resize(ref mSprites, Count * 2);
            Array.Resize(ref mDistances, Count * 2);
        }
        mDistances[Count] = Vector3.Dot((a + d) / 2 - mEye, mForward) + farther;
        // Half a point inside its tile, so that the neighbour does not shine through.
        const float Edge = 1f / 1024, Tile = 0.25f - 2 * Edge;
        var (x, y) = ((int)shape % 4 * 0.25f + Edge, (int)shape / 4 * 0.25f + Edge);
        mSprites[Count++] = new Sprite(
            new Vertex(a, new Vector2(x, y), from, shine), new Vertex(b, new Vector2(x, y + Tile), to, shine),
            new Vertex(c, new Vector2(x + Tile, y), from, shine), new Vertex(d, new Vector2(x + Tile, y + Tile), to, shine));
    }

    public float Distance(int sprite) => mDistances[sprite];

    /// <summary>Uploads the sprites in the order in which they will be drawn.</summary>
    public void Upload(ReadOnlySpan<int> order)
    {
        if (order.Length == 0) return;
        if (mArray == 0) Make();
        if (mSorted.Length < mSprites.Length) mSorted = new Sprite[mSprites.Length];
        for (int i = 0; i < order.Length; i++) mSorted[i] = mSprites[order[i]];
        Rlgl.EnableVertexBuffer(mBuffer);
        fixed (Sprite* first = mSorted) Gl.BufferData(Gl.ArrayBuffer, order.Length * sizeof(Sprite), first, Gl.StreamDraw);
    }

    public void Draw(int first, int count)
    {
        Rlgl.EnableTexture(mTexture);
        Rlgl.EnableVertexArray(mArray);
        Rlgl.DrawVertexArrayElements(first * 6, count * 6, null);
    }

    private void Make()
    {
        mTexture = SpriteShapes.Texture();
        mArray = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(mArray);
        mBuffer = Rlgl.LoadVertexBuffer(null, sizeof(Sprite), true);
        Attribute(0, 3, Gl.Float, 0);
        Attribute(1, 2, Gl.Float, 12);
        Attribute(2, 4, Gl.UnsignedByte, 20);
        Attribute(3, 1, Gl.Float, 24);
        var triangles = new ushort[Most * 6];
        for (int i = 0; i < Most; i++)
            for (int vertex = 0; vertex < 6; vertex++) triangles[i * 6 + vertex] = (ushort)(i * 4 + "012213"[vertex] - '0');
        fixed (ushort* first = triangles) Rlgl.LoadVertexBufferElement(first, triangles.Length * sizeof(ushort), false);
    }

    private static void Attribute(uint index, int count, int type, int offset)
    {
        Rlgl.SetVertexAttribute(index, count, type, type == Gl.UnsignedByte, sizeof(Vertex), offset);
        Rlgl.EnableVertexAttribute(index);
    }

    [StructLayout(LayoutKind.Sequential)]
    private record struct Vertex(Vector3 Position, Vector2 TextureCoordinate, Color Color, float Shine);

    [StructLayout(LayoutKind.Sequential)]
    private record struct Sprite(Vertex A, Vertex B, Vertex C, Vertex D);
}
