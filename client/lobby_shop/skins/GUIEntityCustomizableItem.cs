namespace Vorrelund;

/// <summary>
/// The skin browser: a column of categories, one of the chosen category's items, and one of the chosen item's skins.
/// Its pages differ only in their categories.
/// </summary>
public abstract partial class GUIEntityCustomizableItem : GUIEntity, GUIEntity.IModal, GUIEntityProfile.IPage
{
    /// <summary>A category such as the rifles: what its skins are for, the kinds of its items in the order of their table, and its icon.</summary>
    protected record Category(SkinApplicableType Type, uint[] Items, string Icon)
    {
        public static Category Of(GunType type)
            => new(SkinApplicableType.SAT_GUN, Kinds(GunDataManager.Instance.GetDataList(), gun => gun.mSubType == (int)type),
                Utility.GetGunTypeIcon(type));

        public static Category Of(MeleeType type)
            => new(SkinApplicableType.SAT_MELEE, Kinds(MeleeDataManager.Instance.GetDataList(), melee => melee.mSubType == (int)type),
                Utility.GetMeleeTypeIcon(type));

        public static Category Of(VehicleType type)
            => new(SkinApplicableType.SAT_VEHICLE, Kinds(VehicleDataManager.Instance.GetDataList(), vehicle => vehicle.mSubType == (int)type),
                Utility.GetVehicleTypeIcon(type));

        private static uint[] Kinds<T>(IEnumerable<KeyValuePair<uint, T>> table, Func<T, bool> belongs)
            => [.. table.Where(row => belongs(row.Value)).Select(row => row.Key)];
    }

    private const float GunIconScale = 1.22f;

    private static readonly Color sRestingIcon = new(180, 180, 180);

    private Rows<Category> mCategoryWidget = null!;
    private Rows<uint> mItems = null!;
    private Node mItemWidget = null!;
    private SkinWidget mItemSkinWidget = null!;
    private Category? mCategory;
    private uint mKind = Defines.INVALID_KIND;

    protected abstract Category[] GetCategories();

    public override void Initialise()
    {
        Open("ProfileSkinBrowser");
        mCategoryWidget = new(AddColumn("ProfileCategoryWidget").Get("Viewport/Content"), "ProfileCategoryItem", FillCategory)
        {
            Start = new(0, -2), Step = new(0, 99),
        };
        mItemWidget = AddColumn("ProfileItemWidget");
        mItemWidget.Active = false;
        mItems = new(mItemWidget.Get("Viewport/Content"), "ProfileItem", FillItem) { Start = new(10, -15), Step = new(0, 149) };
        mItemSkinWidget = new SkinWidget(AddColumn("ProfileSkinWidget"), new SkinDetailWidget(AddColumn("ProfileSkinDetail")));
        mCategoryWidget.Show(GetCategories());
        ShowPrize();
        RefreshHint();
    }

    public override void Update(float deltaTime)
    {
        mItemSkinWidget.Update();
        RefreshHint();
    }

    public override void HandleAccountEvent(AccountEvent accountEvent)
    {
        if (mCategory == null || mKind == Defines.INVALID_KIND) return;
        if (accountEvent is SkinsSalvaged) mItemSkinWidget.Refresh(mCategory.Type, mKind);
        if (accountEvent is SkinApplied or SkinReforged) mItemSkinWidget.RefreshList();
    }

    /// <summary>Selects an entry in each of the three columns by its place; in a list that is too short, the last.</summary>
    protected void DefaultSelect(int category, int item, int skin)
    {
        OnSelectCategory(mCategoryWidget.Entries[category]);
        if (mItems.Entries.Count == 0) return;
        OnSelectItem(mItems.Entries[Math.Min(item, mItems.Entries.Count - 1)]);
        mItemSkinWidget.DefaultSelect(skin);
    }

    private void OnSelectCategory(Category category)
    {
        if (category == mCategory) return;
        (mCategory, mKind) = (category, Defines.INVALID_KIND);
        foreach (var (row, each) in mCategoryWidget.Shown) RefreshCategory(row, each);
        mItemWidget.Active = true;
        mItems.Show(category.Items, toTop: true);
        mItemSkinWidget.Hide();
    }

    private void OnSelectItem(uint kind)
    {
        if (kind == mKind) return;
        mKind = kind;
        foreach (var (row, each) in mItems.Shown) row.Get("SelectFrame").Active = each == kind;
        mItemSkinWidget.Refresh(mCategory!.Type, kind);
    }

    private Node AddColumn(string template) => Utility.GetTemplate(AssetBundleNames.GUI, template, mWindow);
    /// <summary>While nothing is chosen: the finest skin that the page has.</summary>
    private void ShowPrize()
    {
        var skins = from category in mCategoryWidget.Entries
                    from kind in category.Items
                    from skin in SkinDataManager.Instance.GetDataList(category.Type, kind)
                    select skin;
        if (skins.MaxBy(skin => skin.mQuality) is not { } prize) return;
        var hint = mWindow.Get("Hint");
        ShowIcon(hint.Get("Prize"), prize);
        hint.SetText("Name", prize.mName);
        hint.Get<Text>("Name").Color = hint.Get<Image>("Glow").Color = Utility.GetQualityColor((Quality)prize.mQuality);
    }

    private void RefreshHint() => mWindow.Get("Hint").Active = mItemSkinWidget.AwaitsChoice;

    private void FillCategory(Node row, Category category)
    {
        row.SetPicture("Icon", category.Icon);
        row.AddButton("Button", () => OnSelectCategory(category));
        RefreshCategory(row, category);
    }

    private void RefreshCategory(Node row, Category category)
    {
        row.Get("Highlight").Active = category == mCategory;
        row.Get<Image>("Icon").Color = category == mCategory ? Color.White : sRestingIcon;
    }

    /// <summary>Icons are square and a gun fills only their middle band, so its icon may be larger than its place.</summary>
    private static void ShowIcon(Node icon, SkinData skin)
    {
        icon.SetPicture("", skin.mIcon, AssetBundleNames.Icon);
        if (skin.mApplicableType == (int)SkinApplicableType.SAT_GUN) icon.Scale = new Vector3(GunIconScale, GunIconScale, 1);
    }

    private void FillItem(Node row, uint kind)
    {
        if (Utility.GetDefaultSkin(mCategory!.Type, kind, BodyType.BT_DEFAULT) is { } look) ShowIcon(row.Get("Icon"), look);
        row.SetText("Name", Utility.GetSkinApplicableName(mCategory.Type, kind));
        row.Get("SelectFrame").Active = kind == mKind;
        row.AddButton("", () => OnSelectItem(kind));
    }
}
