/*
 * Bundles a framebuffer with its colour texture, and with a depth buffer on request, and frees
 * them together in Dispose.
 */
using Raylib_cs;

namespace Vorrelund.Engine;

/// <summary>A texture that can be drawn into.</summary>
internal sealed unsafe class RenderTarget : IDisposable
{
    public readonly int Width, Height;
    public readonly uint Framebuffer = Rlgl.LoadFramebuffer(), Texture;

    /// <summary>With light, it holds 16-bit floats (HDR).</summary>
    public RenderTarget(int width, int height, bool light = false, bool depth = false)
    {
        // A side of 0 becomes 1: a view 3 wide asked for at a quarter gives 3 / 4 = 0.
        Width = Math.Max(1, width);
        Height = Math.Max(1, height);
        Texture = Rlgl.LoadTexture(null, Width, Height, light ? PixelFormat.UncompressedR16G16B16A16 : PixelFormat.UncompressedR8G8B8A8, 1);
        Gl.Filter(Texture, Gl.Linear, Gl.ClampToEdge);
        Rlgl.FramebufferAttach(Framebuffer, Texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        if (!depth) return;
        // No field keeps this buffer, because unloading the framebuffer also deletes the depth
        // attached to it.
        uint buffer = Rlgl.LoadTextureDepth(Width, Height, true);
        Rlgl.FramebufferAttach(Framebuffer, buffer, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
    }

    public void Dispose()
    {
        Rlgl.UnloadFramebuffer(Framebuffer);       // with its depth
        Rlgl.UnloadTexture(Texture);
    }
}
