/*
 * Lends out scene targets by size and quality, and disposes of those that a whole frame did
 * without. Get marks what it returns as used, and EndFrame, called once a frame, clears the mark
 * or drops the target.
 */
namespace Vorrelund.Engine;

/// <summary>One scene target for each size of view that is in use.</summary>
internal sealed class SceneTargets(ShaderLibrary shaders, ScreenPass screen)
{
    private readonly List<SceneTarget> mScenes = [];

    public SceneTarget Get(int width, int height)
    {
        foreach (var known in mScenes)
            if (known.Fits(width, height, RenderQuality.Now)) return Use(known);
        var scene = new SceneTarget(width, height, RenderQuality.Now, shaders, screen);
        mScenes.Add(scene);
        return Use(scene);
    }

    private static SceneTarget Use(SceneTarget scene)
    {
        scene.Used = true;
        return scene;
    }

    public void EndFrame()
    {
        // Backwards, so that RemoveAt shifts only entries that were already visited.
        for (int i = mScenes.Count - 1; i >= 0; i--)
        {
            var scene = mScenes[i];
            if (scene.Used)
            {
                scene.Used = false;
                continue;
            }
            scene.Dispose();
            mScenes.RemoveAt(i);
        }
    }
}
