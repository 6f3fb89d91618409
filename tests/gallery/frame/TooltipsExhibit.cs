namespace Vorrelund.Gallery;

/// <summary>Each general kind beside its widget, as if a pointer rested on all of them.</summary>
public class TooltipsExhibit : WindowExhibit
{
    protected override void OpenWindows()
    {
        Sample.Point(new Vector2(-500, 0), TextTooltip.Name, (TextTooltip.DataText, Utility.GetText(10239, Utility.GetText(10093))));
        Sample.Point(new Vector2(0, 0), StandardTooltip.Name,
            (StandardTooltip.DataTitle, Utility.GetText(10316)), (StandardTooltip.DataDescription, Utility.GetText(10317)));
        Sample.Point(new Vector2(500, 0), PellGroupTooltip.Name, (PellGroupTooltip.DataText, Utility.GetText(10136)));
    }
}

/// <summary>The tooltips of things that lie in a bag.</summary>
public class ItemTooltipsExhibit : LobbyExhibit
{
    protected override void OpenWindow() => ShowItem(
        Pick(ItemType.IT_GUN, GunDataManager.Instance.GetDataList().Values.First(gun => gun.mSubType == (int)GunType.GT_SNIPER_RIFLE).mKind));

    private static Item Pick(ItemType type, uint kind) => Item.Create(1, type, kind)!;
    private static void ShowItem(Item item) => Sample.Point(Vector2.Zero, ItemTooltip.Name, (ItemTooltip.DataItem, item));
}
