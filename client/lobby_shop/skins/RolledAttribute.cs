namespace Vorrelund;

/// <summary>
/// One attribute of an owned skin as windows write it, with the range in which it was rolled. Range is null if the tables have none.
/// </summary>
public record RolledAttribute(int Slot, ushort Type, float Value, (float Min, float Max)? Range)
{
    public string Name => Utility.GetText(Utility.GetSkinAttributeName((SkinAttribute)Type));
    public bool IsMax => Value == Range?.Max;

    /// <summary>The colour for how high the value is among all skins.</summary>
    public Color Color => Utility.GetSkinAttributeDataColor(
        Value, AttributeRandomDataManager.Instance.GetDataMin(Type), AttributeRandomDataManager.Instance.GetDataMax(Type));

    /// <summary>"+2.5%" in its colour.</summary>
    public string ValueText => Utility.GetColoredText(Color, "+" + Format(Value));

    public string Format(float value) => value.ToText(Defines.ATTRIBUTE_TOSTRING[Type]);

    /// <summary>The attributes of a skin, without empty slots and without types that the game does not know.</summary>
    public static List<RolledAttribute> Of(Skin skin)
    {
        var stats = skin.GetInstance().mStats;
        var table = AttributeRandomDataManager.Instance;
        ushort group = SkinDataManager.Instance.GetData(stats.mKind)?.mAttributeRandomGroup ?? 0;
        var attributes = new List<RolledAttribute>();
        foreach (var (slot, entry) in stats.mAttribute.Index())
        {
            if (!entry.IsKnown()) continue;
            table.GetMinMax(group, entry.mType, out float min, out float max);
            attributes.Add(new RolledAttribute(slot, entry.mType, entry.mData, table.GetData(group, entry.mType) == null ? null : (min, max)));
        }
        return attributes;
    }

    /// <summary>The total worth of the skin's attributes, in the colour for how high it is.</summary>
    public static string GetValueText(Skin skin)
    {
        Utility.GetSkinValue(skin.GetInstance().mStats, out float value, out float min, out float max);
        return Utility.GetColoredText(Utility.GetSkinAttributeDataColor(value, min, max), Utility.GetTenThousandText(value));
    }
}
