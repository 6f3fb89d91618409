using System.Numerics;
using Raylib_cs;

namespace Vorrelund.Engine;

/// <summary>The canvas on the GPU: its triangles and the atlas. It goes with the window.</summary>
internal sealed unsafe class GpuCanvas
{
    private readonly Shader mShader = new("canvas.vert", "canvas.frag");
    private readonly uint mPointArray = Rlgl.LoadVertexArray();
    private uint mPoints;
    private int mRoom, mGeneration;
    private RenderTarget mAtlas = new(1, 1);

    /// <summary>Uploads what has changed since the last call.</summary>
    public void Load(CanvasTriangles triangles, Atlas atlas)
    {
        Rlgl.DrawRenderBatchActive();
        if (triangles.Count > mRoom) MakeRoom(Math.Max(triangles.Count, mRoom * 2));
        fixed (CanvasPoint* points = triangles.Points) Rlgl.UpdateVertexBuffer(mPoints, points, triangles.Count * sizeof(CanvasPoint), 0);

        if ((atlas.Width, atlas.Generation) != (mAtlas.Width, mGeneration)) Renew(atlas);
        foreach (var (u, v, pixels) in atlas.Pieces)
            Rlgl.UpdateTexture(mAtlas.Texture, u, v, pixels.Width, pixels.Height, PixelFormat.UncompressedR8G8B8A8, (void*)pixels.GetPixels());
        atlas.DropPieces();
    }

    /// <summary>An empty texture of the atlas's size. If the atlas has only grown, what it held is copied over.</summary>
    private void Renew(Atlas atlas)
    {
        using var former = mAtlas;
        mAtlas = new RenderTarget(atlas.Width, Atlas.Height);
        Gl.BindFramebuffer(Gl.Framebuffer, mAtlas.Framebuffer);
        Gl.ClearColor(0, 0, 0, 0);
        Gl.Clear(Gl.ColorBit);
        if (atlas.Generation == mGeneration) Gl.CopyPixels(former.Framebuffer, mAtlas.Framebuffer, former.Width, former.Height);
        Gl.BindFramebuffer(Gl.Framebuffer, 0);
        mGeneration = atlas.Generation;
    }

    private void MakeRoom(int count)
    {
        if (mPoints != 0) Rlgl.UnloadVertexBuffer(mPoints);
        mRoom = count;
        Rlgl.EnableVertexArray(mPointArray);
        mPoints = Rlgl.LoadVertexBuffer(null, count * sizeof(CanvasPoint), true);
        Attribute(0, 2, Gl.Float, false, 0);
        Attribute(1, 2, Gl.Float, false, 8);
        Attribute(2, 4, Gl.UnsignedByte, true, 16);
        Attribute(3, 1, Gl.Float, false, 20);
        Rlgl.DisableVertexArray();

        static void Attribute(uint place, int numbers, int type, bool share, int offset)
        {
            Rlgl.SetVertexAttribute(place, numbers, type, share, sizeof(CanvasPoint), offset);
            Rlgl.EnableVertexAttribute(place);
        }
    }

    public void Draw(CanvasTriangles triangles, Vector2 size, uint blurredScene)
    {
        if (triangles.Count == 0) return;
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);          // takes the shader away, so it comes first
        mShader.Use();
        mShader.Set("size", size);
        mShader.Set("atlas", 0);
        mShader.Set("scene", 1);
        mShader.Set("hasScene", blurredScene != 0 ? 1f : 0);
        Rlgl.ActiveTextureSlot(1);
        Rlgl.EnableTexture(blurredScene);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableVertexArray(mPointArray);
        for (int i = 0; i < triangles.Parts.Count; i++)
        {
            var (texture, first) = triangles.Parts[i];
            int end = i + 1 < triangles.Parts.Count ? triangles.Parts[i + 1].First : triangles.Count;
            if (first == end) continue;
            mShader.Set("textureSize", texture == 0 ? new Vector2(mAtlas.Width, mAtlas.Height) : Vector2.One);
            Rlgl.EnableTexture(texture == 0 ? mAtlas.Texture : texture);
            Rlgl.DrawVertexArray(first, end - first);
        }
        Rlgl.DisableVertexArray();
        Rlgl.ActiveTextureSlot(1);
        Rlgl.DisableTexture();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableBackfaceCulling();
    }
}
