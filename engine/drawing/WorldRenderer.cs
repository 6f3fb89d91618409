using System.Numerics;
using Raylib_cs;

namespace Vorrelund.Engine;

/// Draws the world as the cameras see it.
internal sealed unsafe class WorldRenderer
{
    private readonly Shader mSolid = new("solid.vert", "solid.frag");
    private readonly uint mInstances = Rlgl.LoadVertexBuffer(null, sizeof(Instance), true);

    /// Into the window. Gives the blurred copy that stands behind glass, or 0.
    public uint Draw(int width, int height)
    {
        var camera = Scene.Camera;
        var sky = camera.Background ?? new Color(150, 160, 175);
        Begin(width, height);
        Rlgl.ClearColor(sky.R, sky.G, sky.B, 255);
        Rlgl.ClearScreenBuffers();

        mSolid.Use();
        mSolid.Set("toPicture", camera.ToPicture);
        mSolid.Set("eye", camera.Node.Position);
        mSolid.Set("sun", new Vector3(-0.62f, 0.6f, 0.51f).Normalized);
        mSolid.Set("sunColor", new Vector3(2.35f, 1.72f, 1.05f));
        mSolid.Set("skyColor", new Vector3(0.33f, 0.4f, 0.55f));
        mSolid.Set("groundColor", new Vector3(0.27f, 0.2f, 0.13f));
        mSolid.Set("exposure", 0.78f);
        foreach (var mesh in Game.Current.Single<Scenery>().Meshes)
        {
            if (mesh.Data == null) continue;
            var instance = new Instance { Tint = mesh.Color };
            instance.StandAt(mesh.Node.World);
            Rlgl.EnableVertexBuffer(mInstances);
            Gl.BufferData(Gl.ArrayBuffer, sizeof(Instance), &instance, Gl.StreamDraw);
            (mesh.Data.OnCard ??= new CardMesh(mesh.Data)).Draw(mInstances, 0, 1);
        }
        End(width, height);
        return 0;
    }

    private static void Begin(int width, int height)
    {
        Rlgl.DrawRenderBatchActive();
        Rlgl.Viewport(0, 0, width, height);
        Rlgl.DisableColorBlend();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(0);       // the world is left-handed: faces that look here appear clockwise
    }

    /// Leaves everything as raylib's own drawing expects it.
    private static void End(int width, int height)
    {
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.SetCullFace(1);
        Rlgl.DisableDepthTest();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.Viewport(0, 0, width, height);
    }
}
