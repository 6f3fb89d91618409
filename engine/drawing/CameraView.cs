/*
 * Draws one camera's view: the shadow map if it is due, solid batches from near to far,
 * silhouettes just before the first mesh that has one, then the sky and the transparent pass.
 * Collect comes first and fills two lists, mCasters for the shadow map and mSeen for the view,
 * whose batches are ranges in one shared instance buffer. The passes hand state on through OpenGL
 * itself (depth, stencil, colour mask, texture slots), so their order matters. BeginFrame empties
 * the bone rows, while the instances start anew with each Render.
 */
using System.Numerics;
using Raylib_cs;

namespace Vorrelund.Engine;

/// <summary>Renders one camera: culling, the shadow map, solid meshes, silhouettes, the sky, and all that is transparent.</summary>
internal sealed unsafe class CameraView
{
    /// <summary>The width of a silhouette's outline, in half pixels.</summary>
    private const float OutlineWidth = 4;
    /// <summary>
    /// Four directions, each a quarter turn from the one before, and tilted so that each copy moves
    /// both across and up or down.
    /// </summary>
    private static readonly Vector2[] sSides = [new(1, 0.4f), new(-0.4f, 1), new(-1, -0.4f), new(0.4f, -1)];

    private readonly InstanceBuffer mInstances = new();
    private readonly BoneRows mBones = new();
    private readonly DrawList mCasters, mSeen;
    private readonly Lighting mLighting = new();
    private readonly SunShadow mShadow = new();
    private readonly ViewShaders mShaders;
    private readonly TransparentPass mTransparents;
    private readonly ScreenPass mScreen;
    private readonly uint mGrain = Noise.Grain();

    /// <summary>The shadow map is drawn anew for this camera: at the low level in every second frame only.</summary>
    private bool mCastsAnew;

    public CameraView(ShaderLibrary shaders)
    {
        mCasters = new DrawList(mInstances, mBones);
        mSeen = new DrawList(mInstances, mBones);
        mShaders = new ViewShaders(shaders, mLighting, mShadow);
        mTransparents = new TransparentPass(mShaders, mInstances);
        mScreen = new ScreenPass(shaders);
    }

    public Sky Sky => mLighting.Sky;

    public void BeginFrame() => mBones.Clear();

    /// <summary>Draws the camera's view into the scene target, over what is there already.</summary>
    public void Render(SceneTarget scene, Camera camera, bool first)
    {
        Collect(camera, scene.Height);
        mShaders.Begin(camera);
        SolidState();
        Bind(2, mBones.Texture);
        Bind(3, mGrain);
        if (mCastsAnew)
        {
            mShadow.Begin();
            foreach (var batch in mCasters.Batches)
            {
                if (!batch.Surface.Shadow) continue;
                mShaders.UseForShadow(batch.Data, batch.Surface);
                mInstances.Draw(batch.Data, batch.First, batch.Meshes.Count);
            }
        }
        Bind(1, mShadow.Texture);
        Gl.Bind(scene.Framebuffer, scene.Width, scene.Height);
        bool sky = Clear(camera, first);
        bool silhouettes = false, marks = false;
        foreach (var batch in mSeen.Batches)
        {
            // Close sorts lying surfaces to the end, so no solid batch can follow.
            if (batch.Surface.Lying) break;
            if (batch.HasSilhouette != marks)
            {
                marks = batch.HasSilhouette;
                Gl.Use(marks ? Gl.Stencil.Mark : Gl.Stencil.Off);
            }
            // What may hide these meshes is in the depth buffer by now, and they themselves are
            // not. Later, each would be tested against its own depth.
            if (batch.HasSilhouette && !silhouettes)
            {
                silhouettes = true;
                DrawSilhouettes(new Vector2(scene.Width, scene.Height));
            }
            mShaders.UseFor(batch.Data, batch.Surface, batch.Texture);
            mInstances.Draw(batch.Data, batch.First, batch.Meshes.Count);
        }
        Gl.Use(Gl.Stencil.Off);
        if (sky) DrawSky(camera);
        mTransparents.Draw(camera, mSeen);
    }

    /// <summary>Draws silhouettes only where something nearer hides the meshes. These are drawn afterwards, so none hides itself.</summary>
    private void DrawSilhouettes(Vector2 size)
    {
        // Only pixels behind something already drawn pass. Were depth written, the farther value
        // would replace that of the thing in front, and the mesh drawn next would show through it.
        Gl.DepthFunction(Gl.Greater);
        Rlgl.DisableDepthMask();
        // The view is 2 wide and 2 high in these units, so 4 / 1920 of them makes 2 pixels on a
        // target 1920 wide.
        if (mSeen.Batches.Exists(batch => batch is { HasSilhouette: true, Outlined: true })) DrawOutlines(new Vector2(OutlineWidth) / size);
        DrawSilhouettes(outlined: false, default);
        Rlgl.EnableDepthMask();
        Gl.DepthFunction(Gl.LessOrEqual);
    }

    /// <summary>Draws each shape once to each side, but not over the shapes themselves.</summary>
    private void DrawOutlines(Vector2 aside)
    {
        // Leaves nothing but stencil marks where the shapes are hidden. It counts on the caller's
        // depth state and on Stencil.Mark, which Render has set.
        Rlgl.ColorMask(false, false, false, false);
        DrawSilhouettes(outlined: true, aside / 100);       // not quite 0, or it would be hatched
        Rlgl.ColorMask(true, true, true, true);
        Gl.Use(Gl.Stencil.SpareMarked);
        foreach (var side in sSides) DrawSilhouettes(outlined: true, aside * side);
        // The shapes' marks have served. No mesh has been marked yet, so clearing the whole
        // stencil loses nothing.
        Gl.Clear(Gl.StencilBit);
        Gl.Use(Gl.Stencil.Mark);
    }

    private void DrawSilhouettes(bool outlined, Vector2 aside)
    {
        foreach (var batch in mSeen.Batches)
        {
            if (!batch.HasSilhouette || batch.Outlined != outlined) continue;
            mShaders.Use("silhouette", "silhouette", batch.Data.Rig != null ? ShaderWords.Skinned : 0).Set("aside", aside);
            mInstances.Draw(batch.Data, batch.First, batch.Meshes.Count);
        }
    }

    private void Collect(Camera camera, int height)
    {
        var scenery = Game.Current.Single<Scenery>();
        var frustum = new Frustum(camera.ViewProjection);
        // Comes before the rest, which reads the chosen shadow strength, sun direction and sky.
        mLighting.Choose(scenery, camera, frustum);
        mInstances.Clear(Sky.Featured);
        // Pixels per unit at distance 1: a height of 1080 and a slope of 0.5 give 540 / 0.5 =
        // 1080, so at distance 10 a unit is 108 pixels long. Casters are measured from the
        // camera's eye, too, not from the sun.
        var (eye, unit) = (camera.Node.Position, height / 2 / camera.Slope);
        mCasters.Begin(eye, unit, RenderQuality.Now.InShadow);
        mSeen.Begin(eye, unit, RenderQuality.Now.Seen);
        // Without shadow nothing is cast. At the fine level the map is drawn for every view,
        // otherwise only when the last one does not serve again.
        mCastsAnew = mLighting.Shadow > 0 && (RenderQuality.Now.Fine || !mShadow.ServesAgain(camera, RenderQuality.Now.ShadowSize));
        if (mCastsAnew)
        {
            mShadow.Fit(camera, mLighting.ToSun, Sky.Ground, RenderQuality.Now.ShadowSize);
            scenery.Collect(new Frustum(mShadow.ToMap), camera.Layers, mCasters);
            // Must be closed before mSeen collects: open batches hang on the mesh data itself, and
            // mSeen would find those of mCasters there and add its meshes to them.
            mCasters.Close();
        }
        scenery.Collect(frustum, camera.Layers, mSeen);
        mSeen.Close();
        mInstances.Upload();
        mBones.Upload();
    }

    /// <summary>True when the sky is to fill what nothing covers.</summary>
    private bool Clear(Camera camera, bool first)
    {
        // A later camera without a background keeps the picture so far, and only its depth and
        // stencil start afresh.
        if (camera.Background == null && !first)
        {
            Gl.Clear(Gl.DepthBit | Gl.StencilBit);
            return false;
        }
        bool sky = camera is { Background: null, Target: null };
        var color = sky ? Tone.ForTarget(Sky.Horizon * Sky.Exposure) : Tone.ForTarget(camera.Background ?? Color.Clear);
        Gl.ClearColor(color.X, color.Y, color.Z, color.W);
        Gl.Clear(Gl.ColorBit | Gl.DepthBit | Gl.StencilBit);
        // A view wholly below the horizon keeps the plain horizon colour and saves the sky's pass.
        return sky && LooksUp(camera);
    }

    /// <summary>True if some corner of the view is above the horizon.</summary>
    private static bool LooksUp(Camera camera)
    {
        var up = Vector3.Transform(Vector3.UnitY, camera.Node.Rotation);
        // Height of the highest corner's ray; the absolute values pick that corner however the
        // camera is rolled. Looking down by 45 degrees with slope 0.5 gives -0.71 + 0.71 * 0.5 =
        // -0.35, so no sky.
        return camera.Node.Forward.Y + (MathF.Abs(up.Y) + MathF.Abs(camera.Node.Right.Y) * camera.Aspect) * camera.Slope > -0.05f;
    }

    private void DrawSky(Camera camera)
    {
        var shader = mShaders.Use("screen", "sky");
        shader.Set("forward", camera.Node.Forward);
        // Scaled to reach the view's edge: forward plus or minus right and up gives the rays
        // through the corners.
        shader.Set("right", camera.Node.Right * camera.Slope * camera.Aspect);
        shader.Set("up", Vector3.Transform(Vector3.UnitY, camera.Node.Rotation) * camera.Slope);
        Rlgl.DisableBackfaceCulling();
        mScreen.Triangle();
        Rlgl.EnableBackfaceCulling();
    }

    private static void SolidState()
    {
        Rlgl.DisableColorBlend();
        Rlgl.EnableDepthTest();
        // Clearing depth obeys this mask as well, so it must be on before Clear runs.
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(0);       // the world is left-handed: faces that look here appear clockwise
    }

    private static void Bind(int slot, uint texture)
    {
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        // Back to slot 0, or later texture calls would change this slot instead.
        Rlgl.ActiveTextureSlot(0);
    }
}
