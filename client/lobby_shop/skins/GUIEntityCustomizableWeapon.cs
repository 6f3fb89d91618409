namespace Vorrelund;

/// <summary>The skins of all guns and blades. It opens on a rifle.</summary>
public class GUIEntityCustomizableWeapon : GUIEntityCustomizableItem
{
    protected override Category[] GetCategories() =>
    [
        Category.Of(GunType.GT_PISTOL), Category.Of(GunType.GT_SUBMACHINE_GUN), Category.Of(GunType.GT_RIFLE), Category.Of(GunType.GT_SHOTGUN),
        Category.Of(GunType.GT_SNIPER_RIFLE), Category.Of(GunType.GT_LIGHT_MACHINE_GUN), Category.Of(GunType.GT_RPG),
        Category.Of(MeleeType.MT_MACHETE),
    ];

    public override void Initialise()
    {
        base.Initialise();
        DefaultSelect(category: 2, item: 2, skin: 6);
    }
}
