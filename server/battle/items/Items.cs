namespace Vorrelund.Server;

/// <summary>Makes the items of a battle. No record carries wear, so an item is written only once, and no id is used again.</summary>
internal sealed class Items(ServerBattle battle)
{
    private readonly FindData[] mFinds = [.. FindDataManager.Instance.GetDataList().Values];

    /// <summary>Makes a full stack; guns are loaded.</summary>
    public Item Make(ItemType type, uint kind)
    {
        var item = Item.Create(battle.MakeId(), type, kind) ?? throw new InvalidDataException($"The tables know no {type} of kind {kind}");
        item.SetCount(item.GetStackable());
        if (item is ItemGun gun) gun.SetAmmo(gun.GetStats().mMagazineSize);
        return item;
    }

    public IEnumerable<Item> MakeAmmunition(ItemGun gun, int stacks)
        => Enumerable.Range(0, stacks).Select(_ => Make(ItemType.IT_AMMUNITION, gun.GetData().mAmmunition));

    /// <summary>One of the kits of the battle's mode.</summary>
    public List<Item> MakeKit()
    {
        var kit = battle.Random.Pick([.. KitDataManager.Instance.GetDataList().Values.Where(kit => kit.mMode == battle.Rules.mMode)]);
        return [.. kit.mItems.Where(item => item.Kind != Defines.INVALID_KIND).Select(item => Make(item.Type, item.Kind))];
    }

    /// <summary>A random item that may be found at such a place, of one type or of any.</summary>
    public Item Draw(LootNodeKind place, ItemType? type = null)
    {
        var find = battle.Random.Pick(type == null ? mFinds : [.. mFinds.Where(find => find.mType == type)], find => find.GetWeight(place));
        return Make(find.mType, find.mKind);
    }

    /// <summary>A rare gun that a gunsmith has worked on, with all that goes with it.</summary>
    public List<Item> MakeSupplies()
    {
        var gun = (ItemGun)Draw(LootNodeKind.Supplies, ItemType.IT_GUN);
        gun.SetModify(true);
        gun.SetAmmo(gun.GetStats().mMagazineSize);
        ItemType[] others = [ItemType.IT_EQUIPMENT, ItemType.IT_EQUIPMENT, ItemType.IT_ATTACHMENT, ItemType.IT_CONSUMABLE];
        return [gun, .. MakeAmmunition(gun, 3), .. others.Select(type => Draw(LootNodeKind.Supplies, type))];
    }

    /// <summary>The body is that for which clothes without a skin are cut.</summary>
    public static void Write(ServerPacket packet, Item item, SkinRecord? skin = null, int body = 0)
    {
        packet.U32(item.GetID()).U16((int)item.GetItemType()).U32(item.GetKind()).U32(item.GetCount());
        if (item is ItemSkinnable) WriteSkin(packet, skin);
        if (item is ItemGun gun) packet.Flag(gun.GetModifyData() != null).U32(gun.GetAmmo());
        if (item is ItemEquipment) packet.U16(body);
    }

    public static void WriteSkin(ServerPacket packet, SkinRecord? skin)
    {
        packet.Flag(skin != null);
        if (skin != null) Skins.WriteStats(packet, skin);
    }
}
