using System.Numerics;
using Raylib_cs;

namespace Vorrelund.Engine;

/// <summary>The sun's shadow map.</summary>
internal sealed unsafe class SunShadow
{
    private const float Highest = 12, Behind = 100;
    private uint mFramebuffer, mTexture;

    /// <summary>The camera that the map was drawn for, and its eye and direction then; null once the map has served a second time.</summary>
    private Camera? mFresh;
    private Vector3 mEye, mForward;

    public int Size { get; private set; }
    public uint Texture => mTexture;
    public Matrix4x4 ToMap { get; private set; }

    /// <summary>The matrix from the world to a position in the texture and the depth to compare with.</summary>
    public Matrix4x4 ToTexture => ToMap * Matrix4x4.CreateScale(0.5f) * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0.5f - 0.0007f);

    /// <summary>
    /// True if the map of the frame before can serve once more: the camera has not jumped, and no other one has used the map since.
    /// </summary>
    public bool ServesAgain(Camera camera, int size)
    {
        const float Jump = 1, Turn = 0.9999f;
        bool serves = mFresh == camera && Size == size
            && Vector3.Distance(camera.Node.Position, mEye) < Jump && Vector3.Dot(camera.Node.Forward, mForward) > Turn;
        mFresh = null;
        return serves;
    }

    /// <summary>Turns the map towards the part of the ground that the camera sees.</summary>
    public void Fit(Camera camera, Vector3 toSun, float ground, int size)
    {
        if (Size != size) Make(size);
        (mFresh, mEye, mForward) = (camera, camera.Node.Position, camera.Node.Forward);
        var away = -toSun;
        var right = Vector3.Cross(MathF.Abs(away.Y) > 0.999f ? Vector3.UnitZ : Vector3.UnitY, away).Normalized;
        var up = Vector3.Cross(away, right);
        var rotation = new Matrix4x4(right.X, up.X, away.X, 0, right.Y, up.Y, away.Y, 0, right.Z, up.Z, away.Z, 0, 0, 0, 0, 1);

        var (low, high) = SeenGround(camera, ground, rotation);
        // A whole number of units large and moved by whole texels, or the edges of shadows crawl.
        float width = MathF.Ceiling(high.X - low.X + 2), height = MathF.Ceiling(high.Y - low.Y + 2);
        var center = new Vector3(Whole((low.X + high.X) / 2, width / size), Whole((low.Y + high.Y) / 2, height / size), (low.Z + high.Z) / 2);
        float depth = high.Z - low.Z + Behind;
        ToMap = rotation * Matrix4x4.CreateTranslation(-center) * Matrix4x4.CreateScale(2 / width, 2 / height, 2 / depth);

        static float Whole(float value, float step) => MathF.Floor(value / step) * step;
    }

    /// <summary>
    /// The box around what the camera sees between the ground and the height of a house, as far as shadows matter; rotated as the map is.
    /// </summary>
    private static Box SeenGround(Camera camera, float ground, Matrix4x4 turn)
    {
        var (eye, node) = (camera.Node.Position, camera.Node);
        float above = eye.Y - ground;
        var right = node.Right * camera.Slope * camera.Aspect;
        var up = Vector3.Transform(Vector3.UnitY, node.Rotation) * camera.Slope;
        ReadOnlySpan<Vector3> rays = [node.Forward - right - up, node.Forward + right - up, node.Forward - right + up, node.Forward + right + up];

        float nearest = float.MaxValue;
        foreach (var ray in rays) nearest = MathF.Min(nearest, Reach(ray, 0));
        if (nearest >= camera.Far) nearest = camera.Near;
        float farthest = MathF.Min(camera.Far, nearest + MathF.Max(60, nearest * 0.5f));
        var seen = new Box(new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var ray in rays)
        {
            Add(ray, ray.Y < 0 && above > Highest ? Reach(ray, Highest) : camera.Near);
            Add(ray, Reach(ray, 0));
        }
        return seen;

        void Add(Vector3 ray, float distance)
        {
            var point = Vector3.Transform(eye + ray * Math.Clamp(distance, camera.Near, farthest), turn);
            seen = seen.Around(new Box(point, point));
        }
        float Reach(Vector3 ray, float height) => ray.Y < 0 && above > height ? (height - above) / ray.Y : float.MaxValue;
    }

    private void Make(int size)
    {
        if (mFramebuffer != 0)
        {
            Rlgl.UnloadFramebuffer(mFramebuffer);
            Rlgl.UnloadTexture(mTexture);
        }
        Size = size;
        mFramebuffer = Rlgl.LoadFramebuffer();
        mTexture = Rlgl.LoadTextureDepth(size, size, false);
        Gl.Filter(mTexture, Gl.Linear, Gl.ClampToEdge);
        Rlgl.EnableTexture(mTexture);
        Gl.TexParameter(Gl.Texture2D, Gl.CompareMode, Gl.CompareToTexture);      // the GPU compares while it reads, which softens the edges
        Gl.TexParameter(Gl.Texture2D, Gl.CompareFunction, Gl.LessOrEqual);
        Rlgl.DisableTexture();
        Rlgl.FramebufferAttach(mFramebuffer, mTexture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        Gl.BindFramebuffer(Gl.Framebuffer, mFramebuffer);
        Gl.DrawBuffer(0);
    }

    public void Begin()
    {
        Gl.Bind(mFramebuffer, Size, Size);
        Gl.Clear(Gl.DepthBit);
    }
}
