/*
 * Shows health, weapon and ammunition of the unit that the given LocalController holds. SetLocal
 * must come before the first Update, since both read mLocal. Health and counts are read anew in
 * each frame, while the weapon's icon changes only through RefreshWeapon.
 */
namespace Vorrelund;

/// <summary>The health of the player's unit, and what it holds.</summary>
public class GUIEntityBattleStats : GUIEntity
{
    private const float IconScale = 0.7f;

    private static readonly Color sEmpty = new(255, 0, 0);

    private LocalController mLocal = null!;
    private float mBarWidth;

    public override void Initialise()
    {
        Open("Stats");
        // The full width is kept here, before UpdateHealth starts to shrink the bar.
        mBarWidth = mWindow.Get("HealthBar/Bar").Width;
    }

    public void SetLocal(LocalController local)
    {
        mLocal = local;
        RefreshWeapon();
    }

    public void HandleWeaponSwitched(Unit unit)
    {
        // Switches by other units are ignored.
        if (unit == mLocal.GetUnit()) RefreshWeapon();
    }

    public void RefreshWeapon()
    {
        var icon = mWindow.Get<Image>("Weapon");
        var weapon = mLocal.GetUnit()?.GetWeapon();
        icon.Enabled = weapon != null;
        if (weapon == null) return;
        icon.Sprite = Utility.GetAsset<Texture>(AssetBundleNames.GUI, weapon.GetFlatIcon());
        // UpdateAmmo turns the icon red for an empty gun. Without this, the colour would stay on a
        // next item that is no gun.
        icon.Color = Color.White;
        icon.Node.Size = icon.Sprite.Size * IconScale;
    }

    public override void Update(float deltaTime)
    {
        if (mLocal.GetUnit() is not { } unit) return;
        UpdateHealth(unit);
        UpdateCount(unit);
        UpdateAmmo(unit);
    }

    private void UpdateHealth(Unit unit)
    {
        mWindow.Get("HealthBar").Active = !unit.IsDead();
        // A unit with 30 of 120 health gets 0.25, a quarter of the bar. The clamp keeps the bar
        // inside its frame if health exceeds the maximum.
        float health = Math.Clamp(Utility.SafeDivide(unit.GetHealth(), unit.GetMaxHealth()), 0, 1);
        var bar = mWindow.Get<Image>("HealthBar/Bar");
        bar.Node.Width = mBarWidth * health;
        bar.Color = Color.Mix(sEmpty, Color.White, health);
    }

    private void UpdateCount(Unit unit)
    {
        var item = unit.GetWeapon();
        // Only items that are neither guns nor melee weapons show a total from the inventory;
        // empty hands show none.
        bool counts = item is not (null or ItemMelee or ItemGun);
        mWindow.Get("Count").Active = counts;
        if (counts) mWindow.Get<Text>("Count").Content = unit.GetInventory().GetStorageItemTotalCount(item!.GetItemType(), item.GetKind()).ToText();
    }

    private void UpdateAmmo(Unit unit)
    {
        var gun = unit.GetWeapon() as ItemGun;
        mWindow.Get("Ammo").Active = gun != null;
        if (gun == null) return;
        var loaded = mWindow.Get<Text>("Ammo/Loaded");
        loaded.Content = gun.GetAmmo().ToText();
        loaded.Color = mWindow.Get<Image>("Weapon").Color = gun.GetAmmo() > 0 ? Color.White : sEmpty;
        mWindow.SetText("Ammo/Reserved", Utility.GetReserveText(unit, gun));
    }
}
