namespace Vorrelund;

/// <summary>The skins of blades and clubs.</summary>
public class GUIEntityCustomizableMelee : GUIEntityCustomizableItem
{
    protected override Category[] GetCategories() => [Category.Of(MeleeType.MT_MACHETE)];
}
