using Raylib_cs;

namespace Vorrelund.Engine;

/// <summary>
/// The offscreen target of one view. High quality: HDR, then bloom and tone mapping. Low: finished colours, straight to the window.
/// </summary>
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
        if (quality.Fine) mSamples = CreateMultisampleBuffer();
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>Whether it was drawn into in this frame.</summary>
    public bool Used { get; set; }

    public bool Fits(int width, int height, RenderQuality quality) => (Width, Height, mQuality) == (width, height, quality);

    /// <summary>The framebuffer of the window or texture that is being drawn.</summary>
    public uint Destination { get; set; }

    /// <summary>
    /// What the cameras draw into. Finished colours go straight to their destination: without a GPU even a copy takes milliseconds.
    /// </summary>
    public uint Framebuffer => mQuality.Fine ? mSamples : Destination;

    // Each is made when first needed: a portrait at the low level needs none.
    private RenderTarget Hdr => field ??= MakeTarget(1);
    private RenderTarget Half => field ??= MakeTarget(2);
    private RenderTarget Quarter => field ??= MakeTarget(4);
    private RenderTarget Spare => field ??= MakeTarget(4);
    private RenderTarget Bloom => field ??= MakeTarget(4);

    private RenderTarget MakeTarget(int timesSmaller)
    {
        mTargets.Add(new RenderTarget(Width / timesSmaller, Height / timesSmaller, mQuality.Fine));
        return mTargets[^1];
    }

    /// <summary>What is on it so far becomes a blurred background, over which the next camera draws.</summary>
    public void Blur()
    {
        Downsample();
        mScreen.Blur(Quarter, Spare, 5, 1.6f);
        mScreen.Copy(Quarter.Texture, Framebuffer, Width, Height);
    }

    public void ToneMap(Sky sky, bool transparent)
    {
        if (!mQuality.Fine) return;
        Resolve();
        var bloom = Bloom;      // before a texture is enabled: making one disables it
        mShaders.Get("screen", "bright").Use();
        Rlgl.EnableTexture(Hdr.Texture);
        mScreen.Fill(bloom.Framebuffer, bloom.Width, bloom.Height);
        mScreen.Blur(bloom, Spare, 4, 1.6f);
        ToneMap(Hdr.Texture, Destination, Width, Height, sky, transparent);
    }

    /// <summary>A small blurred copy of the finished image.</summary>
    public uint GetBlurredCopy(Sky sky)
    {
        if (mQuality.Fine)
        {
            ToneMap(Hdr.Texture, Half.Framebuffer, Half.Width, Half.Height, sky, false);
            mScreen.Copy(Half.Texture, Quarter);
        }
        else Downsample();
        mScreen.Blur(Quarter, Spare, 5, 1.9f);
        return Quarter.Texture;
    }

    private void ToneMap(uint light, uint framebuffer, int width, int height, Sky sky, bool transparent)
    {
        var toneMap = mShaders.Get("screen", "tonemap").Use();
        toneMap.Set("vignette", transparent ? 0 : sky.Vignette);
        toneMap.Set("bloomShare", sky.Bloom);
        toneMap.Set("bloom", 1);
        Rlgl.ActiveTextureSlot(1);
        Rlgl.EnableTexture(Bloom.Texture);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(light);
        mScreen.Fill(framebuffer, width, height);
    }

    private void Downsample()
    {
        Resolve();
        mScreen.Copy(Hdr.Texture, Half);
        mScreen.Copy(Half.Texture, Quarter);
    }

    private void Resolve() => Gl.CopyPixels(Framebuffer, Hdr.Framebuffer, Width, Height);

    private uint CreateMultisampleBuffer()
    {
        uint framebuffer = Rlgl.LoadFramebuffer();
        fixed (uint* buffers = mBuffers) Gl.GenRenderbuffers(2, buffers);
        Gl.BindFramebuffer(Gl.Framebuffer, framebuffer);
        Attach(mBuffers[0], Gl.Rgba16F, Gl.ColorAttachment);
        Attach(mBuffers[1], Gl.Depth24Stencil8, Gl.DepthStencilAttachment);
        return framebuffer;

        void Attach(uint buffer, uint format, uint attachment)
        {
            Gl.BindRenderbuffer(Gl.Renderbuffer, buffer);
            Gl.RenderbufferStorageMultisample(Gl.Renderbuffer, mQuality.Samples, format, Width, Height);
            Gl.FramebufferRenderbuffer(Gl.Framebuffer, attachment, Gl.Renderbuffer, buffer);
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
