using System.Numerics;
using Raylib_cs;

namespace Vorrelund.Engine;

/// Full-screen passes: fills, copies and blurs.
internal sealed class ScreenPass(ShaderLibrary shaders)
{
    private readonly uint mEmpty = Rlgl.LoadVertexArray();

    /// Whatever the shader draws, over a whole frame.
    public void Fill(uint frame, int width, int height)
    {
        Gl.Bind(frame, width, height);
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableColorBlend();
        Triangle();
    }

    /// Draws a triangle over the whole viewport, and leaves the render state as it is.
    public void Triangle()
    {
        Rlgl.EnableVertexArray(mEmpty);
        Rlgl.DrawVertexArray(0, 3);
    }

    public void Copy(uint texture, RenderTarget into) => Copy(texture, into.Frame, into.Width, into.Height);

    public void Copy(uint texture, uint frame, int width, int height)
    {
        shaders.Get("screen", "copy").Use();
        Rlgl.EnableTexture(texture);
        Fill(frame, width, height);
    }

    /// Softens a picture with the help of another one of its size.
    public void Soften(RenderTarget picture, RenderTarget spare, int times, float reach)
    {
        var blur = shaders.Get("screen", "blur");
        for (int i = 0; i < times; i++)
        {
            Pass(picture, spare, new Vector2(reach / picture.Width, 0));
            Pass(spare, picture, new Vector2(0, reach / picture.Height));
        }

        void Pass(RenderTarget from, RenderTarget to, Vector2 along)
        {
            blur.Use().Set("along", along);
            Rlgl.EnableTexture(from.Texture);
            Fill(to.Frame, to.Width, to.Height);
        }
    }
}
