using System.Numerics;
using Raylib_cs;

namespace Vorrelund.Engine;

/// <summary>Full-screen passes: fills, copies and blurs.</summary>
internal sealed class ScreenPass(ShaderLibrary shaders)
{
    private readonly uint mEmpty = Rlgl.LoadVertexArray();

    /// <summary>Whatever the shader draws, over a whole framebuffer.</summary>
    public void Fill(uint framebuffer, int width, int height)
    {
        Gl.Bind(framebuffer, width, height);
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableColorBlend();
        Triangle();
    }

    /// <summary>Draws a triangle over the whole viewport, and leaves the render state as it is.</summary>
    public void Triangle()
    {
        Rlgl.EnableVertexArray(mEmpty);
        Rlgl.DrawVertexArray(0, 3);
    }

    public void Copy(uint texture, RenderTarget into) => Copy(texture, into.Framebuffer, into.Width, into.Height);

    public void Copy(uint texture, uint framebuffer, int width, int height)
    {
        shaders.Get("screen", "copy").Use();
        Rlgl.EnableTexture(texture);
        Fill(framebuffer, width, height);
    }

    /// <summary>Blurs a target with the help of another one of its size.</summary>
    public void Blur(RenderTarget target, RenderTarget spare, int times, float reach)
    {
        var blur = shaders.Get("screen", "blur");
        for (int i = 0; i < times; i++)
        {
            Pass(target, spare, new Vector2(reach / target.Width, 0));
            Pass(spare, target, new Vector2(0, reach / target.Height));
        }

        void Pass(RenderTarget from, RenderTarget to, Vector2 along)
        {
            blur.Use().Set("along", along);
            Rlgl.EnableTexture(from.Texture);
            Fill(to.Framebuffer, to.Width, to.Height);
        }
    }
}
