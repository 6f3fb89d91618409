using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>Draws the canvas over the finished image of the world. What has not changed is not painted anew.</summary>
internal sealed class Painter : IDisposable
{
    private const float Invisible = 0.002f;

    private readonly Atlas mAtlas = new();
    private readonly Brush mBrush;
    private GpuCanvas? mGpu;
    private (long Change, int Width, int Height) mPainted = (-1, 0, 0);

    public Painter() => mBrush = new Brush(mAtlas, Triangles);

    public CanvasTriangles Triangles { get; } = new();

    /// <summary>True if glass lay over the whole world in the last frame.</summary>
    public bool CoversAllWithGlass => mBrush.AllBehindGlass;

    /// <summary>Draws the canvas. The size is in pixels; blurredScene is the texture behind glass, or 0.</summary>
    public void Draw(int width, int height, uint blurredScene)
    {
        mGpu ??= new GpuCanvas();
        if (Paint(width, height)) mGpu.Load(Triangles, mAtlas);
        mGpu.Draw(Triangles, new Vector2(width, height), blurredScene);
    }

    /// <summary>Gives up all sprites and letters that were drawn so far.</summary>
    public void Forget()
    {
        mAtlas.Reset();
        mPainted = (-1, 0, 0);
    }

    /// <summary>Paints the canvas. False if nothing has changed since the last time. Needs no window.</summary>
    internal bool Paint(int width, int height)
    {
        var world = Game.Current.Single<WorldWidgets>();
        bool moved = world.HaveMoved();
        var now = (Layout.Now, width, height);
        if (now == mPainted && !moved && !mBrush.Moves) return false;

        int generation = mAtlas.Generation;
        PaintAll(width, height, world);
        if (generation != mAtlas.Generation)          // the atlas was full on the way and began anew
        {
            generation = mAtlas.Generation;
            PaintAll(width, height, world);
            if (generation != mAtlas.Generation) Log.Once("The windows show more pictures at once than there is room for: some are wrong");
        }
        mPainted = now;
        return true;
    }

    private void PaintAll(int width, int height, WorldWidgets world)
    {
        mBrush.Begin(width, height, width / Scene.Canvas.Width);
        foreach (var root in world.Roots)
            if (root.ActiveInScene) Paint(root, root.Parent!.OpacityInScene);
        Paint(Scene.Canvas, 1);
    }

    private void Paint(Node node, float opacity)
    {
        opacity *= node.Opacity;
        if (!node.Active || opacity < Invisible) return;

        bool clips = false, hasImage = false;
        float below = 0;
        foreach (var component in node.Components)
        {
            if (!component.Running) continue;
            if (component is Image) hasImage = true;
            else if (component is Mask) clips = true;
            else if (component is Button { Usable: false }) opacity *= Button.UnusableOpacity;
            else if (component is Appear appear)
            {
                (float left, below) = appear.Now;
                opacity *= 1 - left;
                mBrush.Moves |= left > 0;
            }
        }
        mBrush.Shift(0, -below);
        if (node.Components.Length > 0) mBrush.StandIn(node, opacity);
        if (!hasImage || !mBrush.IsFarOutside) PaintInside(node, opacity, clips);
        mBrush.Shift(0, below);
    }

    private void PaintInside(Node node, float opacity, bool clips)
    {
        foreach (var component in node.Components)
            if (component.Running) component.Paint(mBrush);

        var clip = mBrush.Clip;
        if (clips) mBrush.ClipTo(0, 0, mBrush.Size.X, mBrush.Size.Y);
        if (!mBrush.Clip.IsEmpty)
            foreach (var child in node.Children) Paint(child, opacity);
        mBrush.Clip = clip;

        foreach (var component in node.Components)
        {
            if (!component.Running || !component.PaintsOver) continue;
            mBrush.StandIn(node, opacity);
            component.PaintOver(mBrush);
        }
    }

    public void Dispose() => mAtlas.Dispose();
}
