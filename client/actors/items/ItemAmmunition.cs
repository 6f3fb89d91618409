namespace Vorrelund;

public class ItemAmmunition(uint id, AmmunitionData data) : Item(id, ItemType.IT_AMMUNITION, data)
{
    public AmmunitionData GetData() => data;
    public override uint GetStackable() => data.mStackable;
    public override string GetModel(BodyType body) => data.mModel;
    public override string GetIcon() => data.mIcon;
}
