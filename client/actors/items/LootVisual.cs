namespace Vorrelund;

/// <summary>The model of loot on the ground.</summary>
public class LootVisual(Loot loot)
{
    private const float AboveGround = 0.2f;

    /// <summary>All models grow, small ones to this length: at its true size a grip or a grenade would be a few dots on the screen.</summary>
    private const float LeastLength = 1.45f, LeastGrowth = 1.45f;

    private Node? mSceneObject;

    /// <summary>Loads the model, if the player is near enough to see the loot: a map holds thousands. Loot without a model stays unseen.</summary>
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
        if (loot.GetLootType() != LootType.LT_AIRDROP)
        {
            PlaceProperly(model);
            AddSpot(mSceneObject);
        }
        model.Parent = mSceneObject;
    }

    public void Destroy() => mSceneObject?.Destroy();

    public void HandleVisibilityChanged()
    {
        Load();
        mSceneObject?.Active = loot.IsVisible();
    }

    /// <summary>Shows whether a rocket launcher is loaded.</summary>
    private void ShowRocket(Node model)
    {
        if (loot.GetNumSlots() == 1 && loot.PickSlotWithItem()?.GetItem() is ItemGun gun) gun.ShowRocket(model);
    }

    /// <summary>Adds a spot of light, whose colour tells from afar what kind of thing lies there.</summary>
    private void AddSpot(Node parent)
    {
        var spot = Utility.GetTemplate(AssetBundleNames.Effect, "LootSpot", parent);
        spot.Rotation = Quaternion.Identity;
        var color = (loot.GetNumSlots() > 1 ? null : loot.PickSlotWithItem()?.GetItem()?.GetItemType()) switch
        {
            ItemType.IT_GUN or ItemType.IT_MELEE or ItemType.IT_THROWABLE => new Color(255, 150, 80),
            ItemType.IT_AMMUNITION => new Color(255, 232, 130),
            ItemType.IT_ATTACHMENT => new Color(110, 205, 255),
            ItemType.IT_EQUIPMENT => new Color(195, 150, 255),
            ItemType.IT_CONSUMABLE => new Color(80, 235, 170),
            _ => Color.White,
        };
        foreach (var mesh in spot.All<Mesh>()) mesh.Color = color;
    }

    /// <summary>Lays the model on its largest side, with its middle over the loot's place.</summary>
    private static void PlaceProperly(Node model)
    {
        var size = model.Bounds.Size;
        float front = size.X * size.Y, flank = size.Z * size.Y, top = size.X * size.Z;
        if (flank > front && flank >= top) model.LocalRotation *= Quaternion.FromAngles(0, 0, 90);
        else if (front >= top) model.LocalRotation *= Quaternion.FromAngles(90, 0, 0);

        model.Scale *= MathF.Max(LeastGrowth, Utility.SafeDivide(LeastLength, MathF.Max(size.X, MathF.Max(size.Y, size.Z))));
        var box = model.Bounds;
        model.Position -= new Vector3(box.Center.X, box.Min.Y, box.Center.Z);
    }
}
