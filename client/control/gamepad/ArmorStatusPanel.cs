namespace Vorrelund;

/// <summary>Helmet and vest: their level, and how much of them is worn down.</summary>
public class ArmorStatusPanel : GamepadPanel
{
    private static readonly Color sMissingColor = new(255, 255, 255, 80);

    private readonly Inventory mInventory;

    public ArmorStatusPanel(Unit unit) : base("ArmorStatusPanel")
    {
        mInventory = unit.GetInventory();
        HandleArmorStatusChanged();
    }

    public void HandleArmorStatusChanged()
    {
        Show(mWindow.Get("Helmet"), EquipmentSlot.ES_HELMET, "VL_UI_GamePad_Helmet");
        Show(mWindow.Get("Armor"), EquipmentSlot.ES_VEST, "VL_UI_GamePad_Vest");
    }

    private void Show(Node group, EquipmentSlot slot, string outline)
    {
        var armor = mInventory.GetEquipmentSlot((ushort)slot)?.GetItem() as ItemArmor;
        var icon = group.Get<Image>("Icon");
        icon.Sprite = armor == null ? GetSprite(outline) : Utility.GetAsset<Texture>(AssetBundleNames.Icon, armor.GetIcon());
        icon.Color = armor == null ? sMissingColor : Color.White;
        ShowLevel(group.Get("Level").Children, armor);

        var wear = group.Get<Image>("Durability");
        wear.Enabled = armor != null;
        if (armor != null) wear.Amount = 1 - Math.Clamp(Utility.SafeDivide(armor.GetDurability(), armor.GetMaxDurability()), 0, 1);
    }
}
