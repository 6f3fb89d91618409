namespace Vorrelund;

/// <summary>A column of the weapons that the player carries, the blade or fist at its foot. The gun in hand shows its ammunition.</summary>
public class WeaponPanel : GamepadPanel
{
    private const float SlotDistance = 98;

    /// <summary>The sides of the icons, which are squares as wide as their weapon is long.</summary>
    private const float LongIcon = 124, ShortIcon = 68;

    private static readonly Color NotSelectedColor = new(139, 139, 139), sEmptyColor = new(255, 0, 0);

    private readonly Unit mUnit;
    private readonly List<(ArmType Type, Node Group)> mSlots = [];
    private Node? mSelected;
    private uint? mShownAmmo;

    public WeaponPanel(LocalController controller) : base("WeaponPanel")
    {
        mUnit = controller.GetUnit()!;
        for (var next = ArmType.AT_MELEE; next >= ArmType.AT_WEAPON_1; next--)
        {
            var type = next;      // the click needs a copy that stays
            var group = Utility.GetTemplate(AssetBundleNames.GUI, "WeaponPanelSlot", mWindow);
            group.Get<Button>().Clicked += () => controller.SwitchWeapon(type);
            group.Get<Text>("Key/Text").Content = ((int)type + 1).ToText();
            mSlots.Add((type, group));
        }
        Refresh();
    }

    /// <summary>Called after a change of the weapons, of the one in hand or of the ammunition in the bag. Empty slots leave no gaps.</summary>
    public void Refresh()
    {
        (mSelected, mShownAmmo) = (null, null);
        int row = 0;
        foreach (var (type, group) in mSlots)
        {
            var weapon = mUnit.GetInventory().GetWeaponSlot((ushort)type)?.GetItem();
            group.Active = weapon != null || type == ArmType.AT_MELEE;
            if (!group.Active) continue;
            group.Y = row * SlotDistance;
            row++;
            Show(group, weapon, selected: weapon == mUnit.GetWeapon());
        }
        Update();
    }

    private void Show(Node group, Item? weapon, bool selected)
    {
        group.Get<Image>().Sprite = GetSprite(selected ? "VL_UI_GamePad_WeaponPanel_Selected" : "VL_UI_GamePad_WeaponPanel_NotSelected");
        var icon = group.Get<Image>("Icon");
        icon.Sprite = GetSprite(weapon?.GetFlatIcon() ?? "VL_UI_Icon_Flat_Fist");
        icon.Color = selected ? Color.White : NotSelectedColor;
        icon.Node.Size = new Vector2(weapon == null || weapon is ItemGun && weapon.GetSubType() == (int)GunType.GT_PISTOL ? ShortIcon : LongIcon);
        group.Get("AmmoGroup").Active = selected && weapon is ItemGun;
        if (!selected || weapon is not ItemGun gun) return;

        mSelected = group;
        group.Get<Text>("AmmoGroup/Reserved").Content = Utility.GetReserveText(mUnit, gun);
    }

    /// <summary>Shows the magazine. It changes with every shot, without an event.</summary>
    public void Update()
    {
        if (mSelected == null || mUnit.GetWeapon() is not ItemGun gun || gun.GetAmmo() == mShownAmmo) return;
        mShownAmmo = gun.GetAmmo();
        var loaded = mSelected.Get<Text>("AmmoGroup/Loaded");
        loaded.Content = gun.GetAmmo().ToText();
        loaded.Color = mSelected.Get<Image>("Icon").Color = mShownAmmo == 0 ? sEmptyColor : Color.White;
    }
}
