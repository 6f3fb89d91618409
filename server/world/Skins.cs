namespace Vorrelund.Server;

/// Other looks for weapons, clothes and vehicles, and who wears them.
internal static class Skins
{
    internal static void SendAll(Visitor visitor)
    {
        visitor.Send(Frame.InParts(NetMessage.MSG_SKINS_GET, visitor.Player.Skins, Write));
        visitor.Send(new Frame(NetMessage.MSG_SKIN_APPLIES_GET)
            .List(visitor.Player.WornSkins, (frame, worn) => frame.U32(worn.Character).U32(worn.Skin)));
    }

    /// Each attribute of its group falls into one of the ranges there.
    internal static Skin Make(uint id, uint kind)
    {
        var group = SkinDataManager.Instance.GetData(kind)?.mAttributeRandomGroup;
        var rules = AttributeRandomDataManager.Instance.GetDataList().Values.Where(rule => rule.mGroup == group);
        return new Skin { Id = id, Kind = kind, Attributes = [.. rules.Take(Defines.MAX_SKIN_ATTRIBUTES).Select(Roll)] };
    }

    /// Of each kind of look only the best counts, and none that is borrowed.
    internal static uint GetValue(List<Skin> skins)
        => (uint)skins.Where(skin => skin.Expires == 0).GroupBy(skin => skin.Kind).Sum(same => same.Max(GetValue));

    private static float GetValue(Skin skin) => skin.Attributes.Where(attribute => attribute.Type != (int)SkinAttribute.SA_INVALID)
        .Sum(attribute => Defines.CALCULATE_VALUE_COEF_A[attribute.Type] + attribute.Value * Defines.CALCULATE_VALUE_COEF_B[attribute.Type]);

    private static SkinAttributeValue Roll(AttributeRandomData rule)
    {
        var range = Luck.Draw(rule.mChances, range => range.mChance);
        int steps = (int)MathF.Round((range.mMax - range.mMin) / range.mUnit);
        return new SkinAttributeValue { Type = rule.mAttributeType, Value = range.mMin + Random.Shared.Next(steps + 1) * range.mUnit };
    }

    internal static void Write(Frame frame, Skin skin)
        => frame.U32(skin.Id).I64(skin.Expires).U32(skin.Kind)
            .Row(4, skin.Attributes, (frame, attribute) => frame.U16(attribute.Type).F32(attribute.Value));
}

public class Skin
{
    public uint Id, Kind;

    /// 0: never.
    public long Expires;
    public SkinAttributeValue[] Attributes = [];
}

public struct SkinAttributeValue
{
    public ushort Type;
    public float Value;
}

public class WornSkin
{
    /// A character's kind and the id of a skin.
    public uint Character, Skin;
}
