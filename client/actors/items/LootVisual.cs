namespace Vorrelund;

/// What lies on the ground.
public class LootVisual(Loot loot)
{
    private const float AboveGround = 0.2f;

    private Node? mSceneObject;

    /// Of a map's thousands only those get a model that the player comes near. Loot without one stays unseen.
    public void Load()
    {
        if (mSceneObject != null || !loot.IsVisible() || !StageBattle.IsLoaded() || loot.GetModel() == "") return;
        mSceneObject = new Node("Loot", loot.GetBattle().GetLootRoot())
        {
            Position = loot.GetPosition() + AboveGround * Vector3.UnitY,
            Rotation = loot.GetRotation(),
            Layer = RenderLayer.Entity,
        };
        var model = Utility.GetTemplate(AssetBundleNames.Item, loot.GetModel(), null);
        ShowRocket(model);
        if (loot.GetLootType() != LootType.LT_AIRDROP) PlaceProperly(model);
        model.Parent = mSceneObject;
    }

    public void Destroy() => mSceneObject?.Destroy();

    public void HandleVisibilityChanged()
    {
        Load();
        mSceneObject?.Active = loot.IsVisible();
    }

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
