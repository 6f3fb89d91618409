namespace Vorrelund.Server;

/// <summary>What a unit carries and wears, and what follows from it.</summary>
internal sealed partial class ServerInventory
{
    private readonly ServerUnit mOwner;
    private readonly CharacterSkinData? mLook;

    /// <summary>The skins that he has brought along. An item gets its own when he takes it.</summary>
    private readonly List<SkinRecord> mSkins;

    public ServerInventory(ServerUnit owner, uint look, List<SkinRecord> skins)
    {
        mOwner = owner;
        mLook = CharacterSkinDataManager.Instance.GetData(look);
        mSkins = skins;
        Slots.SetStorageBaseCapacity((ushort)(owner.Data.mInventoryCapacity + (int)owner.Perks.GetTalent(TalentKind.TK_STORAGE)));
        foreach (var data in EquipmentDataManager.Instance.GetDataList().Values.Where(data => data.mSubType >= (int)EquipmentType.ET_APPEARANCE))
        {
            var clothes = (ItemEquipment)Battle.Items.Make(ItemType.IT_EQUIPMENT, data.mKind);
            if (Dress(clothes) != null || data.mDefaultSkin[Body] != 0) Slots.GetEquipmentSlot(data.mSubType)!.SetItem(clothes);
        }
        CalcCapacity();
    }

    public Inventory Slots { get; } = new();
    private ServerBattle Battle => mOwner.Battle;
    private int Body => mLook?.mBodyType ?? 0;

    private static IEnumerable<Item> ItemsIn(ItemSlotManager slots) => slots.GetSlotsWithItem().Select(slot => slot.GetItem()!);
    private static bool IsClothes(ItemSlot slot) => slot.GetPosition() >= (int)EquipmentSlot.ES_APPEARANCE;

    public IEnumerable<Item> Stored => ItemsIn(Slots.GetStorageSlots());
    public IEnumerable<Item> Weapons => ItemsIn(Slots.GetWeaponSlots());
    public IEnumerable<ItemEquipment> Worn => ItemsIn(Slots.GetEquipmentSlots()).Cast<ItemEquipment>();

    /// <summary>The slots of all that he carries, but not of his clothes and the attachments on his guns.</summary>
    private List<ItemSlot> CarriedSlots =>
    [
        .. Slots.GetStorageSlots().GetSlotsWithItem(), .. Slots.GetWeaponSlots().GetSlotsWithItem(),
        .. Slots.GetEquipmentSlots().GetSlotsWithItem().Where(slot => !IsClothes(slot)),
    ];

    // ---------- skins

    public SkinRecord? FindSkin(SkinApplicableType type, uint kind)
        => mSkins.Find(skin => SkinDataManager.Instance.GetData(skin.Kind) is { } data && data.mApplicableType == (int)type
            && data.mApplicableKind == kind);

    private SkinRecord? FindSkin(Item item) => item switch
    {
        ItemGun => FindSkin(SkinApplicableType.SAT_GUN, item.GetKind()),
        ItemMelee => FindSkin(SkinApplicableType.SAT_MELEE, item.GetKind()),
        ItemEquipment => FindSkin(SkinApplicableType.SAT_EQUIPMENT, item.GetKind()),
        _ => null,
    };

    /// <summary>A skin's stats as the clients read them from the wire.</summary>
    public static SkinStats GetStats(SkinRecord skin) => new(new NetReader(ServerPacket.Of(NetMessage.MSG_NULL, skin, Skins.WriteStats).ToBytes()));

    /// <summary>Gives the item his skin for it, and returns that. It keeps its former owner's if his would take room from the storage.</summary>
    private SkinRecord? Dress(ItemSkinnable item)
    {
        if (FindSkin(item) is not { } skin) return null;
        var stats = GetStats(skin);
        if (Utility.GetSkinAttribute(stats, SkinAttribute.SA_CAPACITY) < item.GetSkinAttribute(SkinAttribute.SA_CAPACITY)) return null;
        item.SetSkin(stats);
        return skin;
    }

    // ---------- room

    private static float GetRoom(Item? item) => item?.GetExtraCapacity() ?? 0;

    private void CalcCapacity() => Slots.SetStorageExtraCapacity(
        (mLook == null ? 0 : Utility.GetCharacterSkinStat(mLook, ItemStat.IS_CAPACITY)) + Weapons.Concat(Worn).Sum(GetRoom));

    /// <summary>Closes the storage up before it shrinks. False if his things would not fit.</summary>
    private bool GiveUpRoom(float room) => room <= 0 || Slots.FreeStorageCapacity(Slots.CalcStorageCapacityLoss(room));

    private void HandleChange()
    {
        foreach (var gun in Weapons.OfType<ItemGun>()) gun.RecalcStats();
        CalcCapacity();
        mOwner.CalcMaxHealth();
    }

    // ---------- armour

    /// <summary>How much of a hit his armour takes: each piece its share of what is left.</summary>
    public float Absorb(float damage, float penetration)
        => damage - Worn.OfType<ItemArmor>().Aggregate(damage, (left, armor) => left * (1 - armor.GetDamageReduction() * (1 - penetration)));

    /// <summary>Wears out his armour. The pieces share what it took evenly; one that breaks is gone.</summary>
    public void Wear(float absorbed)
    {
        ItemArmor[] pieces = [.. Worn.OfType<ItemArmor>()];
        foreach (var armor in pieces)
        {
            armor.TakeDamage(absorbed / pieces.Length);
            if (armor.IsBroken()) Slots.GetEquipmentSlotByItem(armor.GetID())!.SetItem(null);
        }
        HandleChange();
    }

    // ---------- using things up; the message that tells of the use is enough for the clients

    public void Consume(Item item) => Take(Slots.GetStorageSlotByItem(item.GetID())!, 1);

    public uint CountRounds(ItemGun gun) => Slots.GetStorageItemTotalCount(ItemType.IT_AMMUNITION, gun.GetData().mAmmunition);

    /// <summary>Takes rounds from the back of the storage.</summary>
    public void ConsumeRounds(ItemGun gun, uint count)
    {
        while (count > 0 && Slots.GetStorageSlotByItemFromBack(ItemType.IT_AMMUNITION, gun.GetData().mAmmunition) is { } slot)
        {
            uint part = Math.Min(count, slot.GetItem()!.GetCount());
            Take(slot, part);
            count -= part;
        }
    }

    private static void Take(ItemSlot slot, uint count)
    {
        var item = slot.GetItem()!;
        item.SetCount(item.GetCount() - count);
        if (item.GetCount() == 0) slot.SetItem(null);
    }

    // ---------- all at once

    /// <summary>New items in place of all that he carries. The clients hear of them with the next WriteCarried.</summary>
    public void Issue(IEnumerable<Item> items)
    {
        foreach (var slot in CarriedSlots) slot.SetItem(null);
        HandleChange();
        foreach (var item in items)
        {
            var address = FindAddress(item);
            if (address.Type != ItemSlotType.IST_STORAGE) Dress((ItemSkinnable)item);
            var slot = address.Type == ItemSlotType.IST_STORAGE ? Slots.GetStorageSlotForItem(ItemType.IT_NONE, 0) : GetSlot(address);
            slot?.SetItem(item);
            HandleChange();
        }
        mOwner.Operators.ArmFirst();
    }

    /// <summary>What he carried becomes one crate. The clients take his clothes, too, but they are not in it.</summary>
    public void DropAll()
    {
        List<Item> items = [.. CarriedSlots.Select(slot => slot.GetItem()!)];
        if (items.Count == 0) return;
        foreach (var gun in Weapons.OfType<ItemGun>())
        {
            gun.GetAttachments(items);
            gun.ClearAttachments();
        }
        Slots.ClearItems();
        HandleChange();
        mOwner.Operators.ArmFirst();

        var packet = new ServerPacket(NetMessage.MSG_DROP_ALL).U32(mOwner.UnitId);
        Battle.Loots.WritePosition(packet, Battle.Loots.Add(mOwner.Ground, items));
        packet.U16(items.Count);
        foreach (var item in items) packet.U32(item.GetID());
        Battle.Broadcast(packet);
    }

    // ---------- how it is written

    public void WriteSkins(ServerPacket packet) => packet.List(mSkins, Skins.WriteStats);

    /// <summary>Storage, weapons and gear.</summary>
    public void WriteCarried(ServerPacket packet)
    {
        WriteSlots(packet, Slots.GetStorageSlots().GetSlotsWithItem());
        WriteSlots(packet, Slots.GetWeaponSlots().GetSlotsWithItem());
        WriteSlots(packet, Slots.GetEquipmentSlots().GetSlotsWithItem().FindAll(slot => !IsClothes(slot)));
    }

    public void WriteClothes(ServerPacket packet) => WriteSlots(packet, Slots.GetEquipmentSlots().GetSlotsWithItem().FindAll(IsClothes));

    private void WriteSlots(ServerPacket packet, List<ItemSlot> slots)
    {
        packet.U16(slots.Count);
        foreach (var slot in slots)
        {
            var item = slot.GetItem()!;
            Items.Write(packet.U16(slot.GetPosition()), item, FindSkin(item), Body);
            if (item is ItemGun gun) WriteSlots(packet, gun.GetAttachmentSlots().GetSlotsWithItem());
        }
    }
}
