namespace Vorrelund;

public class ItemAttachment(uint id, AttachmentData data) : Item(id, ItemType.IT_ATTACHMENT, data)
{
    public AttachmentData GetData() => data;
    public float GetStat(ItemStat stat) => StatData.Get(data.mStats, stat);
    public override string GetModel(BodyType body) => data.mModel;
    public override string GetIcon() => data.mIcon;
}
