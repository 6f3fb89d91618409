namespace Vorrelund;

/// <summary>Quick slots for consumables, which a tap uses at once, and for grenades, which it puts into the hand.</summary>
public class ItemPanel : GamepadPanel
{
    private static readonly Color sMissingColor = new(128, 128, 128);

    internal static readonly (ItemType Type, uint Kind, string FlatIcon)[] Slots =
    [
        (ItemType.IT_CONSUMABLE, 1, "VL_UI_GamePad_Bandage"),
        (ItemType.IT_CONSUMABLE, 2, "VL_UI_GamePad_Medkit"),
        (ItemType.IT_THROWABLE, 3, "VL_UI_GamePad_Smoke"),
        (ItemType.IT_THROWABLE, 2, "VL_UI_GamePad_Incendiary"),
        (ItemType.IT_THROWABLE, 1, "VL_UI_GamePad_Grenade"),
    ];

    private readonly LocalController mController;
    private readonly Unit mUnit;

    public ItemPanel(LocalController controller) : base("ItemPanel")
    {
        mController = controller;
        mUnit = controller.GetUnit()!;
        foreach (var (index, slot) in Slots.Index()) GetSlot(index).Get<Button>("Button").Clicked += () => OnSlotClick(slot.Type, slot.Kind);
        Refresh();
    }

    private Node GetSlot(int index) => mWindow.Get($"ItemPanelSlot_{index}");

    /// <summary>The button of the item in hand; null if that has no slot here.</summary>
    public Node? GetArmedButton()
        => Array.FindIndex(Slots, slot => IsArmed(slot.Type, slot.Kind)) is >= 0 and var index ? GetSlot(index).Get("Button") : null;

    private bool IsArmed(ItemType type, uint kind) => mUnit.GetWeapon()?.IsSameKind(type, kind) == true;

    public void Refresh()
    {
        foreach (var (index, (type, kind, flatIcon)) in Slots.Index())
        {
            var slot = GetSlot(index);
            uint carried = mUnit.GetInventory().GetStorageItemTotalCount(type, kind);
            var count = slot.Get<Text>("Count");
            count.Enabled = carried > 0;
            count.Content = carried.ToText();
            var icon = slot.Get<Image>("Icon");
            icon.Sprite = carried > 0 ? GetSlotIcon(type, kind) : GetSprite(flatIcon);
            icon.Color = carried > 0 ? Color.White : sMissingColor;
            slot.Get("Chosen").Active = IsArmed(type, kind);
        }
    }

    private static Texture? GetSlotIcon(ItemType type, uint kind)
    {
        uint? skin = type == ItemType.IT_THROWABLE
            ? ThrowableDataManager.Instance.GetData(kind)?.mDefaultSkin : ConsumableDataManager.Instance.GetData(kind)?.mDefaultSkin;
        return SkinDataManager.Instance.GetData(skin ?? Defines.INVALID_KIND) is { } data
            ? Utility.GetAsset<Texture>(AssetBundleNames.Icon, data.mIcon) : null;
    }

    private void OnSlotClick(ItemType type, uint kind)
    {
        if (mController.PutOff(() => OnSlotClick(type, kind), type == ItemType.IT_CONSUMABLE)) return;
        if (!mUnit.GetInventory().GetStorageItems(type).TryGetValue(kind, out var items)) return;
        mController.RequestSwitchWeapon(items[0].GetID());
        if (type == ItemType.IT_CONSUMABLE) mController.RequestOperate();
    }
}
