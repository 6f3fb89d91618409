namespace Vorrelund;

public partial class GUIEntityCustomizableItem
{
    /// <summary>A tile: an owned copy, or without one a locked skin or the item's default skin.</summary>
    private record SkinItem(SkinData Data, Skin? Copy)
    {
        public uint ID => Copy?.GetInstance().mID ?? Defines.INVALID_ID;
        public bool IsExpired => Copy?.GetInstance().IsExpired == true;
    }

    /// <summary>
    /// The skins of one item. A click selects a tile to look at and to equip; while the player salvages, it picks the tile for that.
    /// </summary>
    private class SkinWidget
    {
        private const uint TextOwned = 15338, TextInUse = 15339, TextNotOwned = 15340;

        private static readonly Color sCommon = new(99, 165, 198), sLocked = new(255, 255, 255, 70);
        private static readonly Color sInUse = new(0, 255, 0), sExpired = new(231, 45, 7);

        private readonly Node mRoot;
        private readonly SkinDetailWidget mDetailWidget;
        private readonly SalvageBar mSalvageBar;
        private readonly Button mEquipSkinButton;
        private readonly Rows<SkinItem> mItemList;
        private SkinApplicableType mType;
        private uint mKind;
        private SkinItem? mSelected;

        public SkinWidget(Node root, SkinDetailWidget detail)
        {
            (mRoot, mDetailWidget) = (root, detail);
            mItemList = new(root.Get("Scroll View/Viewport/Content"), "ProfileSkinItem", FillTile)
            {
                Start = new(12, -12), Step = new(180, 175), Columns = 2, Foot = 4,
            };
            mSalvageBar = new SalvageBar(root.Get("SalvageGroup"), changed: () => Select(null));
            mEquipSkinButton = root.AddButton("SalvageGroup/ButtonEquip", HandleButtonEquipClicked);
            ChangeWatcher.Add(root, () => mItemList.Entries.Count(item => item.IsExpired), RefreshList);
            Hide();
        }

        private static LocalPlayer Player => LocalPlayer.Instance;
        private static uint Character => Player.GetPlayerInfo().mCharacter;

        /// <summary>True if no skin is shown, and none is being picked for salvage.</summary>
        public bool AwaitsChoice => mSelected == null && !mSalvageBar.mSalvageSelecting;

        private Skin? Applied => Player.GetSkinApplying(Character, mType, mKind);

        public void Hide()
        {
            mRoot.Active = false;
            mSalvageBar.SetSelecting(false);
        }

        /// <summary>Lists the skins of an item: first those that the player owns, and of one skin the best copy.</summary>
        public void Refresh(SkinApplicableType type, uint kind)
        {
            bool isOther = (type, kind) != (mType, mKind);
            (mType, mKind, mRoot.Active) = (type, kind, true);
            mItemList.Show(
                from data in SkinDataManager.Instance.GetDataList(type, kind)
                orderby Player.HasSkin(data.mKind) descending, data.mQuality, data.mKind
                from copy in Player.GetDepot().GetSkinsByKind(data.mKind)
                    .OrderByDescending(copy => copy.GetValue()).ThenBy(copy => copy.GetInstance().mID).DefaultIfEmpty()
                select new SkinItem(data, copy), toTop: isOther);
            mSalvageBar.SetSelecting(false);
        }

        /// <summary>Refreshes the tiles in place. The selection stays.</summary>
        public void RefreshList()
        {
            foreach (var (tile, item) in mItemList.Shown) RefreshTile(tile, item);
            mEquipSkinButton.Usable = CanEquip(mSelected);
            if (mSelected != null) mDetailWidget.DisplaySkin(mSelected.Data, mSelected.Copy);
            else mDetailWidget.Hide();
        }

        public void DefaultSelect(int place)
        {
            if (mItemList.Entries.Count > 0) Select(mItemList.Entries[Math.Min(place, mItemList.Entries.Count - 1)]);
        }

        public void Update()
        {
            foreach (var (tile, item) in mItemList.Shown) RefreshExpiry(tile, item);
        }

        private void OnItemSelected(SkinItem item)
        {
            if (mSalvageBar.mSalvageSelecting) mSalvageBar.Toggle(item);
            else Select(item);
        }

        private void Select(SkinItem? item)
        {
            mSelected = item;
            RefreshList();
        }

        // ---------- equipping

        private bool CanEquip(SkinItem? item)
            => item is { IsExpired: false } && Player.HasSkin(item.Data.mKind) && Applied?.GetInstance().mID != item.ID;

        private bool IsSkinApplying(SkinItem item)
            => Applied is { } applied ? applied.GetInstance().mID == item.ID : item.Data == Utility.GetDefaultSkin(mType, mKind, BodyType.BT_DEFAULT);

        /// <summary>Equips the selected tile. That of the default skin has no id, which takes the applied skin off.</summary>
        private void HandleButtonEquipClicked()
        {
            if (!CanEquip(mSelected)) return;
            Send(new NetPacket(NetMessage.MSG_SKIN_APPLY).Push(Character).Push((ushort)mType).Push(mKind).Push(mSelected!.ID));
        }

        // ---------- tiles

        private void FillTile(Node tile, SkinItem item)
        {
            ShowIcon(tile.Get("Content/Icon"), item.Data);
            tile.AddButton("Button", () => OnItemSelected(item));
            RefreshTile(tile, item);
            RefreshExpiry(tile, item);
        }

        private void RefreshTile(Node tile, SkinItem item)
        {
            bool owned = Player.HasSkin(item.Data.mKind), inUse = owned && IsSkinApplying(item);
            var quality = (Quality)item.Data.mQuality;
            var status = tile.Get<Text>("Status");
            var background = quality == Quality.QT_COMMON ? sCommon : Utility.GetQualityColor(quality);
            tile.Get<Image>("Content").Color = owned ? background : sLocked;
            tile.Get("Content/Lock").Active = tile.Get<Image>("Content/Icon").Grey = !owned;
            tile.Get("Content/Max").Active = item.Copy != null && RolledAttribute.Of(item.Copy).All(attribute => attribute.IsMax);
            tile.Get("Content/SelectFrame").Active = item == mSelected;
            tile.Get("Content/Salvaged").Active = mSalvageBar.IsPicked(item);
            uint ownedText = inUse ? TextInUse : TextOwned;
            status.Content = Utility.GetText(owned ? ownedText : TextNotOwned);
            status.Color = inUse ? sInUse : Color.White;
        }

        private static void RefreshExpiry(Node tile, SkinItem item)
        {
            var text = tile.Get<Text>("Content/ExpireTime");
            long end = item.Copy?.GetInstance().mExpireTime ?? 0, left = end - Utility.GetServerTime();
            text.Enabled = end != 0;
            if (end == 0) return;
            text.Content = left > 0 ? Utility.GetTimeShortString(left) : Utility.GetText(TextDefines.TEXT_EXPIRED);
            text.Color = left > 0 ? Color.White : sExpired;
        }
    }
}
