/*
 * Shows the items of one warehouse page and tells GUIEntityWarehouse which one is selected.
 * RebuildItems picks them from the player's depot and gives them to mItems, which fills each cell
 * through SetupItem. A click stores the item in mSelectItem and calls SetSelectedShow, which
 * updates the frames and the warehouse's panel. After a change of items both steps run in that
 * order, because the selection is looked up among the rebuilt entries. Subclasses choose the cell
 * template, the page and the icon bundle.
 */
namespace Vorrelund;

/// <summary>The items of one page of the warehouse in a grid. The selected one is shown by the warehouse.</summary>
public abstract class DepotPage(string cellTemplate, WarehouseItemPage page, string iconBundle) : GUIEntity, DepotScreen.IPage
{
    private const uint TextCharacterOwned = 15236, TextExchangeQuestion = 15237;
    private const float FirstLine = 288;
    protected const int Columns = 3;
    protected const float Step = 208;

    private Node mItemGroup = null!;
    private Rows<WarehouseItem> mItems = null!;
    private WarehouseItem? mSelectItem;

    public static Color GetQualityColor(WarehouseItemData data)
        => data.mQuality == 0 ? new Color(99, 165, 198) : Utility.GetQualityColor((Quality)data.mQuality);

    /// <summary>The place of the first cell, and the way to the next column and line.</summary>
    protected virtual (Vector2 Start, Vector2 Step) Grid => (new(10, -15), new(Step));
    /// <summary>
    /// The integer division drops the remainder: 2 items give 288, 3 to 5 give 496, and 7 give 288
    /// + 2 * 208 = 704.
    /// </summary>
    protected virtual float GetContentHeight(int count) => FirstLine + count / Columns * Step;

    public override void Initialise()
    {
        Open("DepotFrame");
        mItemGroup = mWindow.Get("Scroll View/Viewport/Content");
        // Grid is read just once, here, so an override must have its values ready when Initialise
        // runs.
        mItems = new Rows<WarehouseItem>(mItemGroup, cellTemplate, SetupItem) { Start = Grid.Start, Step = Grid.Step, Columns = Columns };
        RebuildItems();
    }

    public override void HandleAccountEvent(AccountEvent accountEvent)
    {
        if (accountEvent is not (WarehouseItemsChanged or ChipExchanged)) return;
        RebuildItems();
        SetSelectedShow();
    }

    public void RebuildItems()
    {
        var items = LocalPlayer.Instance.GetDepot().GetWarehouseItems();
        // An item without a data row compares null with the page number and is left out. SetupItem
        // relies on this when it takes the row without a null check.
        mItems.Show(items.Where(item => GetData(item)?.mPage == (int)page && item.GetInstance().mCount != 0), toTop: true);
        mItemGroup.Height = GetContentHeight(mItems.Entries.Count);
        mWindow.Get("Empty").Active = mItems.Entries.Count == 0;
    }

    public void SetSelectedShow()
    {
        foreach (var (cell, item) in mItems.Shown) ShowSelectFrame(cell, item);
        var warehouse = GUISystem.Instance.GetEntity<GUIEntityWarehouse>();
        // The search covers the current entries, so an item that was used up is no longer found
        // and the panel hides. The warehouse is null if the page stands in another screen, such as
        // GUIEntityDepot, and then only the frames change.
        if (mItems.Entries.FirstOrDefault(IsSelected) is { } selected) warehouse?.SetUseUI(selected);
        else warehouse?.ShowUseUI(false);
    }

    protected static WarehouseItemData? GetData(WarehouseItem item) => WarehouseItemDataManager.Instance.GetData(item.GetInstance().mKind);
    /// <summary>
    /// Compares ids, not objects, so the selection does not depend on the depot keeping the same
    /// object for an item. With nothing selected the right side is null and no item matches.
    /// </summary>
    private bool IsSelected(WarehouseItem item) => item.GetInstance().mID == mSelectItem?.GetInstance().mID;
    private void ShowSelectFrame(Node cell, WarehouseItem item) => cell.Get("IconGroup/SelectFrame").Active = IsSelected(item);

    protected virtual void SetupItem(Node cell, WarehouseItem item)
    {
        var data = GetData(item)!;
        cell.Get<Image>("Background_1").Color = GetQualityColor(data);
        cell.SetPicture("IconGroup/Icon", data.mIcon, iconBundle);
        cell.SetText("Count", item.GetInstance().mCount.ToText());
        cell.SetPicture("Day", Utility.GetSpriteByWarehouseItemData(data));
        ShowSelectFrame(cell, item);
        // Find may give null, so a template without this button is accepted, unlike the nodes
        // fetched with Get.
        cell.Find("ButtonExchange")?.AddButton("", () => HandleButtonExchangeClicked(item));

        cell.Get("Button").Clicked += _ =>
        {
            mSelectItem = item;
            SetSelectedShow();
        };
    }

    /// <summary>The cells of the chip pages have this button, but their templates keep it hidden.</summary>
    protected virtual void HandleButtonExchangeClicked(WarehouseItem item)
    {
        // The item's kind doubles as the key into the chip table. An item without a chip row does
        // nothing, and a chip whose character is already owned brings a notice instead of the
        // question.
        if (ChipDataManager.Instance.GetData(item.GetInstance().mKind) is not { } chip) return;
        if (LocalPlayer.Instance.HasCharacter(chip.mPrototypeKind)) GUIEntitySystemMessage.Notify(Utility.GetText(TextCharacterOwned));
        else AskForExchange(item);
    }

    protected static void AskForExchange(WarehouseItem item)
    {
        MessageboxManager.Instance.Confirm(Utility.GetText(TextExchangeQuestion), () => GUIEntityDepot.RequestChipExchange(item.GetInstance().mID));
    }
}

/// <summary>Skins on loan.</summary>
public class GUIEntityGunSkin() : DepotPage("GunSkinItem", WarehouseItemPage.WIP_GUN_SKIN, AssetBundleNames.Icon);

/// <summary>Boosts of silver and experience.</summary>
public class GUIEntityProperty() : DepotPage("PropertyItem", WarehouseItemPage.WIP_OTHER, AssetBundleNames.GUI);

/// <summary>The older twins of these two. No tab leads to them.</summary>
public class GUIEntityCharacterChip() : DepotPage("CharacterChipItem", WarehouseItemPage.WIP_GUN_SKIN, AssetBundleNames.Icon);
/// <summary>
/// Differs from GUIEntityProperty in the cell template alone.
/// </summary>
public class GUIEntityMaterial() : DepotPage("MaterialItem", WarehouseItemPage.WIP_OTHER, AssetBundleNames.GUI);
