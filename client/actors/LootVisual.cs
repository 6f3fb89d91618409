namespace Vorrelund;

/// What lies on the ground.
public class LootVisual(Loot loot)
{
    private const float AboveGround = 0.2f;

    private Node? mSceneObject;

    public void Load()
    {
        if (loot.GetModel() == "") return;
        mSceneObject = new Node("Loot", Scene.World)
        {
            Position = loot.GetPosition() + AboveGround * Vector3.UnitY,
            Rotation = loot.GetRotation(),
            Layer = RenderLayer.Entity,
            Active = loot.IsVisible(),
        };
        var model = Utility.GetTemplate(AssetBundleNames.Item, loot.GetModel(), mSceneObject);
        if (loot.GetLootType() != LootType.LT_AIRDROP) PlaceProperly(model);
    }

    public void Destroy() => mSceneObject?.Destroy();
    public void HandleVisibilityChanged() => mSceneObject?.Active = loot.IsVisible();

    /// Lays the model on its largest side, with its middle over the loot's place.
    private static void PlaceProperly(Node model)
    {
    }
}
