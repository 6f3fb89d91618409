namespace Vorrelund;

/// <summary>The scene in which a chest opens. Its camera draws it sharp over the blurred camp.</summary>
public class ChestOpen
{
    /// <summary>
    /// The distance at which the canvas fills the view. It keeps the reward above the chest, whatever the size of the game's window.
    /// </summary>
    private const float CanvasDistance = 1303.7f;

    private Node mScene = null!;

    public void Setup()
    {
        Scene.Camera.Layers &= ~RenderLayer.ChestOpen;
        foreach (var light in Scene.World.All<Light>()) light.Layers &= ~RenderLayer.ChestOpen;
        mScene = Utility.GetTemplate(AssetBundleNames.Chest, "ChestOpen", Scene.World);
        Update();
    }

    public void Update() => mScene.Get<Camera>("Camera").FieldOfView = CampCameraController.GetFieldOfView(CanvasDistance);

    /// <summary>Adds the chest's model and the effect, which play by themselves.</summary>
    public void Play(ChestData chest)
    {
        Utility.GetTemplate(AssetBundleNames.Chest, chest.mModel, mScene);
        Utility.GetTemplate(AssetBundleNames.Effect, "VL_Effect_Chest_Open_1", mScene);
    }

    public void Destroy() => mScene.Destroy();
}
