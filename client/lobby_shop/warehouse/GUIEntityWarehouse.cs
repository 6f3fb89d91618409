/*
 * Adds a panel for the selected item to the tabs of DepotScreen. The open page calls SetUseUI with
 * its selected item, or ShowUseUI(false) if it has none. SetUseUI shows a model for gun skins and
 * a large picture for everything else. The use button sends the item to the server and keeps its
 * data in mUsed, whose name the notice takes when WarehouseItemsChanged arrives.
 */
namespace Vorrelund;

/// <summary>The items that the player keeps, and beside them the selected one, to look at and to use.</summary>
public class GUIEntityWarehouse() : DepotScreen("Warehouse")
{
    private const uint TextUsed = 16102;

    private static readonly CameraConfig sGunCamera = new(new(-2.94f, 1.87f, -2.19f), new(20.8f, 19.4f, -17.3f), 60, new Vector3(0, -100, 0));

    private ModelView mModelDisplay = null!;
    private WarehouseItem? mSelectItem;

    /// <summary>The item that the server was last asked to use.</summary>
    private WarehouseItemData? mUsed;

    public override void Initialise()
    {
        // Must come first, as it opens the window that the next lines search. It also chooses the
        // first tab, so HandleTabChanged can run while mModelDisplay is still null; ShowUseUI
        // therefore must not touch the model.
        base.Initialise();
        mModelDisplay = mWindow.Get("UseObj/Model").Add(new ModelView());
        mWindow.Get<Button>("UseObj/ButtonUse").Clicked += UseBtnOnClick;
    }

    public override void HandleAccountEvent(AccountEvent accountEvent)
    {
        if (accountEvent is WarehouseItemsChanged && mUsed != null) GUIEntitySystemMessage.Notify(Utility.GetText(TextUsed, mUsed.mName));
    }

    public void ShowUseUI(bool visible)
    {
        mWindow.Get("UseObj").Active = visible;
        mWindow.Get("Hint").Active = !visible;
    }

    public void SetUseUI(WarehouseItem item)
    {
        mSelectItem = item;
        ShowUseUI(true);
        if (WarehouseItemDataManager.Instance.GetData(item.GetInstance().mKind) is not { } data) return;
        SetText("UseObj/Name", data.mName);
        SetText("UseObj/Des", data.mDescription);
        SetPicture("UseObj/Time", Utility.GetSpriteByWarehouseItemData(data));
        mWindow.Get<Image>("UseObj/Quality").Color = DepotPage.GetQualityColor(data);

        // Exactly one of the two nodes is active, so a picture left from an earlier item cannot
        // show behind a model.
        bool gun = data.mType == (int)WarehouseItemType.WIT_GUN_SKIN;
        mWindow.Get("UseObj/Model").Active = gun;
        mWindow.Get("UseObj/Icon").Active = !gun;
        if (gun) ShowModel(SkinDataManager.Instance.GetData(data.mLinkAvatarSkin));
        else SetPicture("UseObj/Icon", data.mIcon + "_Big");
    }

    /// <summary>
    /// The use button lies under UseObj, so hiding the panel takes it away although mSelectItem
    /// keeps its item.
    /// </summary>
    protected override void HandleTabChanged() => ShowUseUI(false);

    private void ShowModel(SkinData? skin)
        => mModelDisplay.Show(skin == null ? null : Utility.FindAsset<Node>(AssetBundleNames.Item, skin.mModel[0]), sGunCamera);

    private void UseBtnOnClick()
    {
        if (mSelectItem?.GetInstance() is not { } item) return;
        mUsed = WarehouseItemDataManager.Instance.GetData(item.mKind);
        // The order of the pushes is the packet's layout: the item's id, its kind, then an
        // unsigned 1.
        Send(new NetPacket(NetMessage.MSG_WAREHOUSE_ITEM_USE).Push(item.mID).Push(item.mKind).Push(1u));
    }
}
