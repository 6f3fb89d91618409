namespace Vorrelund;

/// <summary>A skin that the player owns, beside the one that his character has on the same thing.</summary>
public class SkinCompareTooltip : Tooltip
{
    public const string Name = "SkinCompareTooltip", DataCharacter = "Character", DataSkin = "Skin";

    public override string GetName() => Name;

    public override bool OnShow(TooltipTrigger trigger)
    {
        if (trigger.userData.GetValueOrDefault(DataSkin) is not Skin skin) return false;
        if (trigger.userData.GetValueOrDefault(DataCharacter) is not uint character) return false;
        if (SkinDataManager.Instance.GetData(skin.GetInstance().mStats.mKind) is not { } data) return false;

        var worn = LocalPlayer.Instance.GetSkinApplying(character, (SkinApplicableType)data.mApplicableType, data.mApplicableKind);
        bool compares = worn != null && worn != skin;
        var left = GetWindow().Get("Left");
        var right = GetWindow().Get("Right");
        SetData(left, applying: worn != null, worn ?? skin, null);
        if (compares) SetData(right, applying: false, skin, worn);
        right.Active = compares;
        GetWindow().Size = compares ? new Vector2(left.Width * 2, Math.Max(left.Height, right.Height)) : left.Size;
        return base.OnShow(trigger);
    }

    /// <summary>Fills one side. Arrows show what is better or worse than on the other.</summary>
    private static void SetData(Node panel, bool applying, Skin skin, Skin? compareSkin)
    {
        const float baseHeight = 243, attributeHeight = 19;

        var stats = skin.GetInstance().mStats;
        var data = SkinDataManager.Instance.GetData(stats.mKind)!;
        panel.Get("Current").Active = applying;
        panel.Get<Text>("Name").Content = Utility.GetQulityText((Quality)data.mQuality, data.mName);
        panel.Get<Image>("Icon").Sprite = Utility.GetAsset<Texture>(AssetBundleNames.Icon, data.mIcon);

        for (int i = 0; i < stats.mAttribute.Length; i++) SetAttribute(panel.Get($"AttributeTitle{i}"), stats.mAttribute[i], compareSkin);
        Utility.GetSkinValue(stats, out float value, out float low, out float high);
        var color = Utility.GetSkinAttributeDataColor(value, low, high);
        panel.Get<Image>("ValueTitle").Color = color;
        panel.Get<Text>("ValueTitle/Value").Content = Utility.GetColoredText(color, Utility.GetTenThousandText(value));
        SetArrow(panel.Get("ValueTitle/Value/Arrow"), value, compareSkin?.GetValue());

        float y = -(baseHeight + attributeHeight * Utility.GetSkinNumAttributes(stats));
        SkinSetText.Clear(panel);
        var set = SkinSetDataManager.Instance.GetData(data.mSet);
        panel.Get("Line_1").Active = panel.Get("Line_2").Active = set != null;
        if (set != null)
        {
            panel.Get("Line_1").Y = y;
            y = SkinSetText.AddSet(panel, set, panel.Get("Line_2"), y - 5) - 8;
        }
        panel.Height = -y;
    }

    private static void SetAttribute(Node title, SkinAttributeEntry entry, Skin? compareSkin)
    {
        title.Active = entry.IsKnown();
        if (!title.Active) return;
        var table = AttributeRandomDataManager.Instance;
        var color = Utility.GetSkinAttributeDataColor(entry.mData, table.GetDataMin(entry.mType), table.GetDataMax(entry.mType));
        var name = Utility.GetText(Utility.GetSkinAttributeName((SkinAttribute)entry.mType)) + Utility.GetText(TextDefines.TEXT_COLON);
        title.Get<Text>().Content = Utility.GetColoredText(color, name);
        title.Get<Text>("AttributeData").Content = Utility.GetColoredText(color, "+" + entry.mData.ToText(Defines.ATTRIBUTE_TOSTRING[entry.mType]));

        var same = compareSkin?.GetInstance().mStats.mAttribute.FirstOrDefault(other => other.mType == entry.mType);
        SetArrow(title.Get("AttributeData/Arrow"), entry.mData, compareSkin == null ? null : same?.mData ?? 0);
    }

    private static void SetArrow(Node arrow, float value, float? compared)
    {
        arrow.Active = compared != null;
        if (compared != null) Utility.SetCompareArrow(value, compared.Value, arrow.Get<Image>());
    }
}
