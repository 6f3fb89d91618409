using System.Numerics;
using Raylib_cs;

namespace Vorrelund.Engine;

/// The canvas on the graphics card: its triangles and the atlas. It goes with the window.
internal sealed unsafe class GpuCanvas
{
    private readonly Shader mShader = new("canvas.vert", "canvas.frag");
    private readonly uint mPointArray = Rlgl.LoadVertexArray();
    private uint mPoints, mAtlas;
    private int mRoom;
    private Vector2 mAtlasSize;

    /// What has changed since it was last loaded.
    public void Load(CanvasTriangles triangles, Atlas atlas)
    {
        Rlgl.DrawRenderBatchActive();
        if (triangles.Count > mRoom) MakeRoom(Math.Max(triangles.Count, mRoom * 2));
        fixed (CanvasPoint* points = triangles.Points) Rlgl.UpdateVertexBuffer(mPoints, points, triangles.Count * sizeof(CanvasPoint), 0);

        if (new Vector2(atlas.Width, atlas.Height) is var size && size != mAtlasSize)
        {
            if (mAtlas != 0) Rlgl.UnloadTexture(mAtlas);
            mAtlasSize = size;
            mAtlas = Rlgl.LoadTexture(null, atlas.Width, atlas.Height, PixelFormat.UncompressedR8G8B8A8, 1);
            Rlgl.TextureParameters(mAtlas, (int)Gl.MinFilter, (int)Gl.Linear);          // for what is turned or growing
            Rlgl.TextureParameters(mAtlas, (int)Gl.MagFilter, (int)Gl.Linear);
        }
        foreach (var (first, count) in atlas.Changed)
            Rlgl.UpdateTexture(mAtlas, 0, first, atlas.Width, count, PixelFormat.UncompressedR8G8B8A8, (uint*)atlas.Pixels + first * atlas.Width);
        atlas.Changed.Clear();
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
            mShader.Set("textureSize", texture == 0 ? mAtlasSize : Vector2.One);
            Rlgl.EnableTexture(texture == 0 ? mAtlas : texture);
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
