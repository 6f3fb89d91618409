using Raylib_cs;

namespace Vorrelund.Engine;

/// <summary>Draws the world as its cameras see it: first those that draw into a texture, then those of the window, one over the other.</summary>
internal sealed unsafe class WorldRenderer
{
    private readonly SceneTargets mScenes;
    private readonly CameraView mView;
    private readonly List<Camera> mCameras = [];

    public WorldRenderer()
    {
        var shaders = new ShaderLibrary();
        mScenes = new SceneTargets(shaders, new ScreenPass(shaders));
        mView = new CameraView(shaders);
    }

    /// <summary>
    /// Draws all cameras. Gives the blurred copy that stands behind glass, or 0: the low level makes one only if all lies behind glass.
    /// </summary>
    public uint Draw(int width, int height, bool allBehindGlass)
    {
        Rlgl.DrawRenderBatchActive();
        mView.BeginFrame();
        mCameras.Clear();
        mCameras.AddRange(Game.Current.Single<Scenery>().Cameras);
        mCameras.Sort((a, b) => a.Order.CompareTo(b.Order));

        foreach (var camera in mCameras)
            if (camera.Target is { } target && FindFirst(target) == camera) Fill(target);
        uint blurred = FillWindow(width, height, allBehindGlass);
        mScenes.EndFrame();
        Leave(width, height);
        return blurred;
    }

    private Camera? FindFirst(Texture target) => mCameras.Find(camera => camera.Target == target);

    private void Fill(Texture target)
    {
        var scene = mScenes.Get((int)target.Size.X, (int)target.Size.Y);
        var sky = Render(scene, target);
        scene.ToneMap(sky!, transparent: true);
        // Mesa's software renderer keeps the textures of a pass until as many passes wait at once again: a map's ground outlived its battle.
        if (Gl.IsSoftware) Gl.Finish();
    }

    private uint FillWindow(int width, int height, bool allBehindGlass)
    {
        var scene = mScenes.Get(width, height);
        if (Render(scene, null) is { } sky)
        {
            scene.ToneMap(sky, transparent: false);
            return RenderQuality.Now.Fine || allBehindGlass ? scene.GetBlurredCopy(sky) : 0;
        }
        Gl.Bind(0, width, height);
        Rlgl.ClearColor(0, 0, 0, 255);
        Rlgl.ClearScreenBuffers();
        return 0;
    }

    /// <summary>Draws all cameras of one target into the scene target. Gives the sky of the first: it decides about the tone mapping.</summary>
    private Sky? Render(SceneTarget scene, Texture? target)
    {
        Sky? sky = null;
        scene.Destination = target?.AsTarget().Framebuffer ?? 0;
        foreach (var camera in mCameras)
        {
            if (camera.Target != target) continue;
            mView.Render(scene, camera, first: sky == null);
            if (camera.Blurred) scene.Blur();
            sky ??= mView.Sky;
        }
        return sky;
    }

    /// <summary>Restores the state that raylib's own drawing expects.</summary>
    private static void Leave(int width, int height)
    {
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        for (int slot = 3; slot >= 0; slot--)
        {
            Rlgl.ActiveTextureSlot(slot);
            Rlgl.DisableTexture();
        }
        Rlgl.SetCullFace(1);
        Rlgl.DisableDepthTest();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Gl.Bind(0, width, height);
    }
}
