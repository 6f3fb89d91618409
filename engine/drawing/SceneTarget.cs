using Raylib_cs;

namespace Vorrelund.Engine;

/// Catches what the cameras of one picture see: as light at the fine level, which is then developed; as finished colours at the low one.
internal sealed unsafe class SceneTarget : IDisposable
{
    private readonly RenderQuality mQuality;
    private readonly ShaderLibrary mShaders;
    private readonly ScreenPass mScreen;
    private readonly List<RenderTarget> mTargets = [];
    private readonly uint mSamples;
    private readonly uint[] mBuffers = new uint[2];

    public SceneTarget(int width, int height, RenderQuality quality, ShaderLibrary shaders, ScreenPass screen)
    {
        (Width, Height, mQuality, mShaders, mScreen) = (width, height, quality, shaders, screen);
        if (quality.Fine) mSamples = ManySamples();
    }

    public int Width { get; }
    public int Height { get; }

    /// Whether it was drawn into in this frame.
    public bool Used { get; set; }

    public bool Fits(int width, int height, RenderQuality quality) => (Width, Height, mQuality) == (width, height, quality);

    /// The frame of the window or picture that is being drawn.
    public uint Destination { get; set; }

    /// What the cameras draw into. Finished colours go straight to their destination: without a graphics card even a copy takes milliseconds.
    public uint Frame => mQuality.Fine ? mSamples : Destination;

    // Each is made when first needed: a portrait at the low level needs none.
    private RenderTarget Light => field ??= MakeTarget(1);
    private RenderTarget Half => field ??= MakeTarget(2);
    private RenderTarget Quarter => field ??= MakeTarget(4);
    private RenderTarget Spare => field ??= MakeTarget(4);
    private RenderTarget Bloom => field ??= MakeTarget(4);

    private RenderTarget MakeTarget(int timesSmaller)
    {
        mTargets.Add(new RenderTarget(Width / timesSmaller, Height / timesSmaller, mQuality.Fine));
        return mTargets[^1];
    }

    /// What is on it so far becomes a soft background, over which the next camera draws.
    public void Blur()
    {
        Shrink();
        mScreen.Soften(Quarter, Spare, 5, 1.6f);
        mScreen.Copy(Quarter.Texture, Frame, Width, Height);
    }

    public void Develop(Sky sky, bool transparent)
    {
        if (!mQuality.Fine) return;
        Resolve();
        var bloom = Bloom;      // before a texture is enabled: making one disables it
        mShaders.Get("screen", "bright").Use();
        Rlgl.EnableTexture(Light.Texture);
        mScreen.Fill(bloom.Frame, bloom.Width, bloom.Height);
        mScreen.Soften(bloom, Spare, 4, 1.6f);
        Colors(Light.Texture, Destination, Width, Height, sky, transparent);
    }

    /// A small soft copy of the developed picture.
    public uint Softened(Sky sky)
    {
        if (mQuality.Fine)
        {
            Colors(Light.Texture, Half.Frame, Half.Width, Half.Height, sky, false);
            mScreen.Copy(Half.Texture, Quarter);
        }
        else Shrink();
        mScreen.Soften(Quarter, Spare, 5, 1.9f);
        return Quarter.Texture;
    }

    private void Colors(uint light, uint frame, int width, int height, Sky sky, bool transparent)
    {
        var develop = mShaders.Get("screen", "develop").Use();
        develop.Set("vignette", transparent ? 0 : sky.Vignette);
        develop.Set("bloomShare", sky.Bloom);
        develop.Set("bloom", 1);
        Rlgl.ActiveTextureSlot(1);
        Rlgl.EnableTexture(Bloom.Texture);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(light);
        mScreen.Fill(frame, width, height);
    }

    private void Shrink()
    {
        Resolve();
        mScreen.Copy(Light.Texture, Half);
        mScreen.Copy(Half.Texture, Quarter);
    }

    private void Resolve() => Gl.CopyPixels(Frame, Light.Frame, Width, Height);

    private uint ManySamples()
    {
        uint frame = Rlgl.LoadFramebuffer();
        fixed (uint* buffers = mBuffers) Gl.GenRenderbuffers(2, buffers);
        Gl.BindFramebuffer(Gl.Framebuffer, frame);
        Attach(mBuffers[0], Gl.Rgba16F, Gl.ColorAttachment);
        Attach(mBuffers[1], Gl.Depth24Stencil8, Gl.DepthStencilAttachment);
        return frame;

        void Attach(uint buffer, uint format, uint place)
        {
            Gl.BindRenderbuffer(Gl.Renderbuffer, buffer);
            Gl.RenderbufferStorageMultisample(Gl.Renderbuffer, mQuality.Samples, format, Width, Height);
            Gl.FramebufferRenderbuffer(Gl.Framebuffer, place, Gl.Renderbuffer, buffer);
        }
    }

    public void Dispose()
    {
        foreach (var target in mTargets) target.Dispose();
        if (mSamples == 0) return;
        Rlgl.UnloadFramebuffer(mSamples);
        fixed (uint* buffers = mBuffers) Gl.DeleteRenderbuffers(2, buffers);
    }
}
