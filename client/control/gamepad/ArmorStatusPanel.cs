namespace Vorrelund;

/// Helmet and vest: their level, and how much of them is worn down.
public class ArmorStatusPanel : GamepadPanel
{
    private static readonly Color sMissingColor = new(255, 255, 255, 80);

    private readonly Inventory mInventory;

    public ArmorStatusPanel(Unit unit) : base("ArmorStatusPanel")
    {
        mInventory = unit.GetInventory();
        Refresh();
    }

    public void Refresh()
    {
        Show(mWindow.Get("Helmet"), EquipmentSlot.ES_HELMET);
        Show(mWindow.Get("Armor"), EquipmentSlot.ES_VEST);
    }

    private void Show(Node group, EquipmentSlot slot)
    {
        var armor = mInventory.GetEquipmentSlot((ushort)slot)?.GetItem() as ItemArmor;
        group.Get<Image>("Icon").Color = armor == null ? sMissingColor : Color.White;
        ShowLevel(group.Get("Level").Children, armor);

        var wear = group.Get<Image>("Durability");
        wear.Enabled = armor != null;
        if (armor != null) wear.Amount = 1 - Math.Clamp(Utility.SafeDivide(armor.GetDurability(), armor.GetMaxDurability()), 0, 1);
    }
}
