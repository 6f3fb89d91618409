using System.Text;

namespace Vorrelund;

/// <summary>The stats of an item that the player carries or wears.</summary>
public class ItemTooltip : Tooltip
{
    private const uint TextScopeHint = 15186;
    public const string Name = "ItemTooltip", DataItem = "Item";
    private const float GapAboveIcon = 20, GapBelowIcon = 40;

    private static readonly Color sDark = new(106, 106, 106);

    public override string GetName() => Name;

    public override bool OnShow(TooltipTrigger trigger)
    {
        if (trigger.userData.GetValueOrDefault(DataItem) is not Item item) return false;
        var name = GetWindow().Get<Text>("Name");
        var icon = GetWindow().Get<Image>("Icon");
        var description = GetWindow().Get<Text>("Description");
        name.Content = item.GetName();
        icon.Sprite = Utility.GetAsset<Texture>(AssetBundleNames.Icon, item.GetIcon());
        description.Content = Describe(item, Utility.GetLocalUnit());

        icon.Node.Y = name.Node.Y - name.PreferredHeight - GapAboveIcon;
        description.Node.Y = icon.Node.Y - icon.Node.Height - GapBelowIcon;
        description.Node.Height = description.Content == "" ? 0 : description.PreferredHeight;
        GetWindow().Height = Math.Abs(description.Node.Y) + description.Node.Height + Math.Abs(description.Node.X);
        return base.OnShow(trigger);
    }

    private static string Describe(Item item, Unit? wearer)
    {
        var text = new StringBuilder();
        switch (item)
        {
            case ItemMelee melee:
                text.Append(GetSkinStatsTooltip(melee.GetSkin()));
                break;
            case ItemGun gun:
                text.Append(GetSkinStatsTooltip(gun.GetSkin()));
                if (gun.GetSkin() != null) text.Append('\n');
                text.Append($"\n{Utility.GetText(TextDefines.TEXT_AMMO)} {AmmunitionDataManager.Instance.GetData(gun.GetData().mAmmunition)?.mName}");
                if (gun.GetSubType() == (int)GunType.GT_SNIPER_RIFLE) text.Append("\n\n" + Utility.GetText(TextScopeHint));
                break;
            case ItemEquipment equipment:
                foreach (var stat in equipment.GetData().mStats) AddStat(text, stat, equipment as ItemArmor);
                text.Append(GetSkinStatsTooltip(equipment.GetSkin()));
                if (equipment.GetSkin() != null && wearer != null) AddSet(text, equipment, wearer);
                break;
            case ItemAttachment attachment:
                foreach (var stat in attachment.GetData().mStats) AddStat(text, stat, null);
                text.Append("\n\n" + Fits(attachment.GetData().mCompatibles.Select(GunDataManager.Instance.GetData)));
                break;
            case ItemAmmunition:
                text.Append(Fits(GunDataManager.Instance.GetDataListByAmmunition(item.GetKind())));
                break;
        }
        return text.ToString().Trim();
    }

    private static void AddStat(StringBuilder text, StatData stat, ItemArmor? armour)
    {
        if (stat.mType == 0) return;
        bool wears = armour != null && stat.mType == (int)ItemStat.IS_DURABILITY;
        string value = wears ? $"{armour!.GetDurability().ToText("N0")}/{armour.GetMaxDurability().ToText("N0")}" : stat.mValue.ToText();
        text.Append($"\n{Utility.GetText(Utility.GetStatName((ItemStat)stat.mType))} {value}");
    }

    private static string GetSkinStatsTooltip(SkinStats? skin)
    {
        var text = new StringBuilder();
        foreach (var entry in skin?.mAttribute ?? [])
        {
            if (!entry.IsKnown()) continue;
            string name = Utility.GetText(Utility.GetSkinAttributeName((SkinAttribute)entry.mType));
            text.Append($"\n{name} {entry.mData.ToText(Defines.ATTRIBUTE_TOSTRING[entry.mType])}");
        }
        return text.ToString();
    }

    /// <summary>Lists the skins and the effects of the item's set. Those that the wearer lacks are dark.</summary>
    private static void AddSet(StringBuilder text, ItemEquipment equipment, Unit wearer)
    {
        if (SkinDataManager.Instance.GetData(equipment.GetSkin()!.mKind) is not { } skin) return;
        if (SkinSetDataManager.Instance.GetData(skin.mSet) is not { } set) return;
        var worn = wearer.GetInventory().GetEquipmentSlots().GetSlotsWithItem()
            .Select(slot => (slot.GetItem() as ItemSkinnable)?.GetSkin()?.mKind).Where(kind => set.mSkins.Any(other => other.mKind == kind)).ToList();

        text.Append('\n');
        foreach (var part in set.mSkins) AddLine(part.mName, worn.Contains(part.mKind));
        text.Append('\n');
        foreach (var effect in set.mEffects)
            AddLine(Utility.GetText(TextDefines.TEXT_SKIN_SET_EFFECT_PREFIX, effect.mCount) + effect.mDescription, worn.Count >= effect.mCount);

        void AddLine(string line, bool active) => text.Append('\n' + (active ? line : Utility.GetColoredText(sDark, line)));
    }

    private static string Fits(IEnumerable<GunData?> guns)
        => Utility.GetText(TextDefines.TEXT_COMPATIBLE,
            string.Join(Utility.GetText(TextDefines.TEXT_COMMA) + " ", guns.OfType<GunData>().Select(gun => gun.mName)));
}
