namespace Vorrelund;

public enum LootType : ushort { LT_NORMAL, LT_AIRDROP }

/// <summary>Items on the ground: what lay there, what somebody has dropped, or a crate from the sky.</summary>
public class Loot
{
    private const uint TextAirDrop = 18024, TextCrate = 7001;

    private readonly Battle mBattle;
    private readonly uint mID;
    private readonly bool m_IsDropLoot;
    private readonly ItemSlotManager mSlots = new();
    private readonly LootVisual mVisual;
    private LootType mType;
    private Vector3 mPosition;
    private Quaternion mRotation = Quaternion.Identity;
    private IReadOnlySet<Shelter>? mShelters;
    private bool mVisible = true;

    public Loot(Battle battle, uint id, bool isDropLoot)
    {
        (mBattle, mID, m_IsDropLoot) = (battle, id, isDropLoot);
        mVisual = new LootVisual(this);
    }

    public Battle GetBattle() => mBattle;
    public uint GetID() => mID;
    public LootVisual GetVisual() => mVisual;

    /// <summary>True for a single item that a unit has dropped. It is never picked up automatically.</summary>
    public bool getIsDropedLoot() => m_IsDropLoot;

    public LootType GetLootType() => mType;
    public Vector3 GetPosition() => mPosition;
    public void SetPosition(Vector3 position) => mPosition = position;
    public Quaternion GetRotation() => mRotation;
    public void SetRotation(Quaternion rotation) => mRotation = rotation;

    public void Read(NetReader br)
    {
        mType = (LootType)br.U16();
        mPosition = br.Vector3();
        mRotation = br.Quaternion();
    }

    // ---------- what it holds

    /// <summary>Reads the list of items that follows the loot in messages.</summary>
    public void ReadSlots(NetReader br)
    {
        for (int left = br.U16(); left > 0; left--)
        {
            uint id = br.U32();
            AddSlot(id == Defines.INVALID_ID ? null : new ItemRecord(id, br).AddTo(mBattle));
        }
    }

    public ItemSlot AddSlot(Item? item)
    {
        var slot = mSlots.GetSlot(GetNumSlots());
        slot.SetItem(item);
        return slot;
    }

    public ushort GetNumSlots() => mSlots.GetNumSlots();
    public ItemSlot? GetSlot(ushort position) => position < GetNumSlots() ? mSlots.GetSlot(position) : null;

    /// <summary>The first slot that is not empty.</summary>
    public ItemSlot? PickSlotWithItem() => mSlots.GetFirstSlotWithItem();
    public bool IsEmpty() => PickSlotWithItem() == null;

    /// <summary>All items, with the attachments on guns.</summary>
    public List<Item> GetItems()
    {
        var items = new List<Item>();
        mSlots.GetItems(items);
        foreach (var gun in items.OfType<ItemGun>().ToArray()) gun.GetAttachments(items);
        return items;
    }

    // ---------- how it looks

    public string GetName()
    {
        if (mType == LootType.LT_AIRDROP) return Utility.GetText(TextAirDrop);
        if (GetNumSlots() > 1) return Utility.GetText(TextCrate);
        return PickSlotWithItem()?.GetItem()?.GetName() ?? "";
    }

    /// <summary>"" if there is nothing to see.</summary>
    public string GetModel() => mType switch
    {
        LootType.LT_AIRDROP => "VL_Item_AirDrop",
        LootType.LT_NORMAL when GetNumSlots() > 1 => "VL_Item_Crate",
        LootType.LT_NORMAL => PickSlotWithItem()?.GetItem()?.GetModel(BodyType.BT_DEFAULT) ?? "",
        _ => "",
    };

    /// <summary>The roofs over the loot, looked up once since it never moves.</summary>
    public IReadOnlySet<Shelter> GetShelters() => mShelters ??= mBattle.GetShelters(mPosition);

    /// <summary>True if the player can see the loot.</summary>
    public bool IsVisible() => mVisible;

    public void SetVisible(bool visible)
    {
        if (visible == mVisible) return;
        mVisible = visible;
        mVisual.HandleVisibilityChanged();
    }

    public void Destroy() => mVisual.Destroy();
}
