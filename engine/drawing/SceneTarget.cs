using Raylib_cs;

namespace Vorrelund.Engine;

/// Catches what the cameras of one picture see: as light at the fine level, which is then developed; as finished colours at the low one.
internal sealed unsafe class SceneTarget : IDisposable
{
    private readonly RenderQuality mQuality;
    private readonly ShaderLibrary mShaders;
    private readonly ScreenPass mScreen;
    private readonly RenderTarget mLight, mHalf, mQuarter, mSpare;
    private readonly RenderTarget? mBloom, mBloomSpare;
    private readonly uint mSamples;
    private readonly uint[] mBuffers = new uint[2];

    public SceneTarget(int width, int height, RenderQuality quality, ShaderLibrary shaders, ScreenPass screen)
    {
        (Width, Height, mQuality, mShaders, mScreen) = (width, height, quality, shaders, screen);
        mLight = new RenderTarget(width, height, quality.Fine, depth: quality.Samples == 0);
        mHalf = new RenderTarget(width / 2, height / 2, quality.Fine);
        mQuarter = new RenderTarget(width / 4, height / 4, quality.Fine);
        mSpare = new RenderTarget(width / 4, height / 4, quality.Fine);
        if (quality.Fine)
        {
            mBloom = new RenderTarget(width / 4, height / 4, light: true);
            mBloomSpare = new RenderTarget(width / 4, height / 4, light: true);
        }
        if (quality.Samples > 0) mSamples = ManySamples();
    }

    public int Width { get; }
    public int Height { get; }

    /// In this frame.
    public bool Used { get; set; }

    public bool Fits(int width, int height, RenderQuality quality) => (Width, Height, mQuality) == (width, height, quality);

    /// Finished colours go straight into the window: without a graphics card even a copy takes milliseconds.
    public uint Frame => mSamples != 0 ? mSamples : IsForWindow ? 0 : mLight.Frame;

    public bool IsForWindow { get; set; }

    /// What is on it so far becomes a soft background, over which the next camera draws.
    public void Blur()
    {
        Shrink();
        mScreen.Soften(mQuarter, mSpare, 5, 1.6f);
        mScreen.Copy(mQuarter.Texture, Frame, Width, Height);
    }

    public void Develop(uint into, Sky sky, bool transparent)
    {
        if (!mQuality.Fine)
        {
            CopyPixels(Frame, into);
            return;
        }
        Resolve();
        mShaders.Get("screen", "bright").Use();
        Rlgl.EnableTexture(mLight.Texture);
        mScreen.Fill(mBloom!.Frame, mBloom.Width, mBloom.Height);
        mScreen.Soften(mBloom, mBloomSpare!, 4, 1.6f);
        Colors(mLight.Texture, into, Width, Height, sky, transparent);
    }

    /// A small soft copy of the developed picture.
    public uint Softened(Sky sky)
    {
        if (mQuality.Fine)
        {
            Colors(mLight.Texture, mHalf.Frame, mHalf.Width, mHalf.Height, sky, false);
            mScreen.Copy(mHalf.Texture, mQuarter);
        }
        else Shrink();
        mScreen.Soften(mQuarter, mSpare, 5, 1.9f);
        return mQuarter.Texture;
    }

    private void Colors(uint light, uint frame, int width, int height, Sky sky, bool transparent)
    {
        var develop = mShaders.Get("screen", "develop").Use();
        develop.Set("vignette", transparent ? 0 : sky.Vignette);
        develop.Set("bloomShare", sky.Bloom);
        develop.Set("bloom", 1);
        Rlgl.ActiveTextureSlot(1);
        Rlgl.EnableTexture(mBloom!.Texture);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(light);
        mScreen.Fill(frame, width, height);
    }

    private void Shrink()
    {
        Resolve();
        mScreen.Copy(mLight.Texture, mHalf);
        mScreen.Copy(mHalf.Texture, mQuarter);
    }

    private void Resolve() => CopyPixels(Frame, mLight.Frame);

    private void CopyPixels(uint from, uint to)
    {
        if (from == to) return;
        Gl.BindFramebuffer(Gl.ReadFramebuffer, from);
        Gl.BindFramebuffer(Gl.DrawFramebuffer, to);
        Gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, Width, Height, Gl.ColorBit, Gl.Nearest);
    }

    private uint ManySamples()
    {
        uint frame = Rlgl.LoadFramebuffer();
        fixed (uint* buffers = mBuffers) Gl.GenRenderbuffers(2, buffers);
        Gl.BindFramebuffer(Gl.Framebuffer, frame);
        Attach(mBuffers[0], Gl.Rgba16F, Gl.ColorAttachment);
        Attach(mBuffers[1], Gl.Depth24, Gl.DepthAttachment);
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
        foreach (var target in new[] { mLight, mHalf, mQuarter, mSpare, mBloom, mBloomSpare }) target?.Dispose();
        if (mSamples == 0) return;
        Rlgl.UnloadFramebuffer(mSamples);
        fixed (uint* buffers = mBuffers) Gl.DeleteRenderbuffers(2, buffers);
    }
}
