namespace Vorrelund;

/// <summary>One item in a message. It is read to its end even if the tables do not know the item.</summary>
public class ItemRecord
{
    public readonly uint mID;
    public readonly ItemType mType;
    public readonly uint mKind;
    public readonly uint mCount;
    public readonly SkinStats? mSkin;

    /// <summary>Sent for guns only.</summary>
    public readonly bool mModified;
    public readonly uint mAmmo;

    /// <summary>Sent for equipment only.</summary>
    public readonly BodyType mBody;

    public ItemRecord(NetReader br) : this(br.U32(), br) { }

    /// <summary>For messages in which the id can mean that there is no item, so that the caller has read it.</summary>
    public ItemRecord(uint id, NetReader br)
    {
        mID = id;
        mType = (ItemType)br.U16();
        mKind = br.U32();
        if (mType is < ItemType.IT_MELEE or > ItemType.IT_AMMUNITION)
            throw new UnreadableMessageException($"{br.Message} holds an item of the unknown type {mType}.");

        mCount = br.U32();
        if (mType is ItemType.IT_ATTACHMENT or ItemType.IT_AMMUNITION) return;
        if (br.Flag()) mSkin = new SkinStats(br);
        if (mType == ItemType.IT_GUN)
        {
            mModified = br.Flag();
            mAmmo = br.U32();
        }
        if (mType == ItemType.IT_EQUIPMENT && br.U16() == (int)BodyType.BT_FEMALE) mBody = BodyType.BT_FEMALE;
    }

    /// <summary>The item, now known to the battle; null if the tables do not know it.</summary>
    public Item? AddTo(Battle battle)
    {
        var item = battle.AddItem(mID, mType, mKind);
        if (item == null) Log.Once($"The tables know no {mType} of kind {mKind}.");
        item?.Read(this);
        return item;
    }
}
