namespace Vorrelund;

/// <summary>What the player owns. After the login each kind of item comes as a list; later single items are added, updated and removed.</summary>
internal static class DepotMessages
{
    public static readonly Dictionary<NetMessage, Action<NetReader>> Handlers = new()
    {
        [NetMessage.MSG_CHESTS_GET] = HandleChestsGet,
        [NetMessage.MSG_CHEST_ADD] = HandleChestAdd,

        [NetMessage.MSG_CHIPS_GET] = HandleChipsGet,
        [NetMessage.MSG_CHIP_ADD] = HandleChipAdd,
        [NetMessage.MSG_CHIP_UPDATE] = HandleChipUpdate,

        [NetMessage.MSG_BADGES_GET] = HandleBadgesGet,
        [NetMessage.MSG_BADGE_ADD] = HandleBadgeAdd,

        [NetMessage.MSG_SKINS_GET] = HandleSkinsGet,
        [NetMessage.MSG_SKIN_ADD] = HandleSkinAdd,
        [NetMessage.MSG_SKIN_UPDATE] = HandleSkinUpdate,

        [NetMessage.MSG_WAREHOUSE_ITEM_GET] = HandleWarehouseItemsGet,
        [NetMessage.MSG_WAREHOUSE_ITEM_USE] = HandleWarehouseItemsUsed,
        [NetMessage.MSG_WAREHOUSE_ITEM_USE_EFFECT] = HandleWarehouseItemsUsedEffect,
    };

    private static Depot Depot => LocalPlayer.Instance.GetDepot();

    private static void HandleChestsGet(NetReader br) => br.List(br => new Chest(new(br)), Depot.ClearChests, Depot.StoreChest);
    private static void HandleChipsGet(NetReader br) => br.List(br => new Chip(new(br)), Depot.ClearChips, Depot.StoreChip);
    private static void HandleChipAdd(NetReader br) => Depot.StoreChip(new(new(br)));
    private static void HandleChipUpdate(NetReader br) => Update(new ChipInstance(br), chip => Depot.GetChip(chip.mID));
    private static void HandleBadgesGet(NetReader br) => br.List(br => new Badge(new(br)), Depot.ClearBadges, Depot.StoreBadge);
    private static void HandleBadgeAdd(NetReader br) => Depot.StoreBadge(new(new(br)));
    private static void HandleSkinsGet(NetReader br) => br.List(br => new Skin(new(br)), Depot.ClearSkins, Depot.StoreSkin);
    private static void HandleSkinAdd(NetReader br) => Depot.StoreSkin(new(new(br)));
    private static void HandleSkinUpdate(NetReader br) => Update(new SkinInstance(br), skin => Depot.GetSkin(skin.mID));
    private static void HandleWarehouseItemsGet(NetReader br)
        => br.List(br => new WarehouseItem(new(br)), Depot.ClearWarehouseItems, Depot.StoreWarehouseItem);

    /// <summary>Updates an item in the depot. One that is not there is ignored.</summary>
    private static void Update<T>(T instance, Func<T, Owned<T>?> find) => find(instance)?.SetInstance(instance);

    private static void HandleChestAdd(NetReader br)
    {
        Depot.StoreChest(new Chest(new ChestInstance(br)));
        new ChestsChanged().Raise();
    }

    private static void HandleWarehouseItemsUsed(NetReader br)
    {
        uint id = br.U32();
        uint kind = br.U32();
        uint count = br.U32();
        Depot.RemoveWarehouseItem(id, kind, count);
        new WarehouseItemsChanged().Raise();
    }

    private static void HandleWarehouseItemsUsedEffect(NetReader br)
    {
        var player = LocalPlayer.Instance.GetPlayerInfo();
        player.mMoneyTime = br.Int64();
        player.mMoneyCount = br.U32();
        player.mExpTime = br.Int64();
        player.mExpCount = br.U32();
    }
}
