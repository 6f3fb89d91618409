namespace Vorrelund;

/// <summary>Fills the widgets that show an item in the loot list and in the bag. Without an item they show nothing.</summary>
public static class ItemWidgets
{
    /// <summary>Icons are square, and a gun fills only a strip of its own.</summary>
    private const float GunScale = 1.25f;

    public static void ShowIcon(this Node row, string path, Item? item)
    {
        row.SetPicture(path, item?.GetIcon() ?? "", AssetBundleNames.Icon);
        row.Get(path).Scale = new Vector3(item is ItemGun ? GunScale : 1);
    }

    /// <summary>Shows how many items a stack has. A single item has no number.</summary>
    public static void ShowCount(this Node row, string path, Item? item) => row.SetText(path, item?.GetCount() > 1 ? item.GetCount().ToText() : "");

    /// <summary>The child "Durability" covers as much of the group as the armour has lost.</summary>
    public static void ShowWear(this Node row, string path, Item? item)
    {
        var group = row.Get(path);
        float wear = item is ItemArmor armor ? 1 - Math.Clamp(Utility.SafeDivide(armor.GetDurability(), armor.GetMaxDurability()), 0, 1) : 0;
        group.Active = wear > 0;
        group.Get("Durability").Height = wear * group.Height;
    }
}
