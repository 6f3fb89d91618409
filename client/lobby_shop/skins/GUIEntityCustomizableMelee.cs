namespace Vorrelund;

/// The skins of blades and clubs.
public class GUIEntityCustomizableMelee : GUIEntityCustomizableItem
{
    protected override Category[] GetCategories() => [Category.Of(MeleeType.MT_MACHETE)];
}
