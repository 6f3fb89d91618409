namespace Vorrelund;

/// What lies on the ground.
public class LootVisual(Loot loot)
{
    private const float AboveGround = 0.2f;

    private Node? mSceneObject;

    /// Loot without a model stays unseen.
    public void Load()
    {
        if (!StageBattle.IsLoaded() || loot.GetModel() == "") return;
        mSceneObject = new Node("Loot", Scene.World)
        {
            Position = loot.GetPosition() + AboveGround * Vector3.UnitY,
            Rotation = loot.GetRotation(),
            Layer = RenderLayer.Entity,
            Active = loot.IsVisible(),
        };
        var model = Utility.GetTemplate(AssetBundleNames.Item, loot.GetModel(), null);
        ShowRocket(model);
        if (loot.GetLootType() != LootType.LT_AIRDROP) PlaceProperly(model);
        model.Parent = mSceneObject;
    }

    public void Destroy() => mSceneObject?.Destroy();
    public void HandleVisibilityChanged() => mSceneObject?.Active = loot.IsVisible();

    /// One sees whether a rocket launcher is loaded.
    private void ShowRocket(Node model)
    {
        if (loot.GetNumSlots() == 1 && loot.PickSlotWithItem()?.GetItem() is ItemGun gun) gun.ShowRocket(model);
    }

    /// Lays the model on its largest side, with its middle over the loot's place.
    private static void PlaceProperly(Node model)
    {
        var size = model.Bounds.Size;
        float front = size.X * size.Y, flank = size.Z * size.Y, top = size.X * size.Z;
        if (flank > front && flank >= top) model.LocalRotation *= Quaternion.FromAngles(0, 0, 90);
        else if (front >= top) model.LocalRotation *= Quaternion.FromAngles(90, 0, 0);

        var box = model.Bounds;
        model.Position -= new Vector3(box.Center.X, box.Min.Y, box.Center.Z);
    }
}
