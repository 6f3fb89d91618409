namespace Vorrelund.Engine;

/// <summary>One scene target for each size of view that is in use.</summary>
internal sealed class SceneTargets(ShaderLibrary shaders, ScreenPass screen)
{
    private readonly List<SceneTarget> mScenes = [];

    public SceneTarget Get(int width, int height)
    {
        var scene = mScenes.Find(known => known.Fits(width, height, RenderQuality.Now));
        if (scene == null)
        {
            scene = new SceneTarget(width, height, RenderQuality.Now, shaders, screen);
            mScenes.Add(scene);
        }
        scene.Used = true;
        return scene;
    }

    public void EndFrame()
    {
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
