namespace Vorrelund;

/// <summary>What the attachments do for the gun in the player's hand, all of them together.</summary>
public class GUIEntityWeaponAttachmentStats : GUIEntity
{
    private const float Left = 30, Step = 120;

    private static readonly ItemStat[] DisplayStatList =
    [
        ItemStat.IS_MAGAZINE_SIZE, ItemStat.IS_RELOAD_TIME, ItemStat.IS_FIRE_RECOVERY_TIME, ItemStat.IS_DRIFT_MIN, ItemStat.IS_DRIFT_RECOVERY_SPEED,
        ItemStat.IS_RANGE, ItemStat.IS_GUN_SIGHT, ItemStat.IS_ARMOR_PENETRATION, ItemStat.IS_CRITICAL_CHANCE,
    ];

    private readonly Dictionary<ItemStat, Node> mWidgets = [];
    private LocalController? mLocal;

    public override void Initialise()
    {
        Open("WeaponAttachmentStats");
        foreach (var stat in DisplayStatList)
        {
            mWidgets[stat] = Utility.GetTemplate(AssetBundleNames.GUI, "StatWidget", mWindow);
            mWidgets[stat].Get<Text>("Title").Content = Utility.GetText(Utility.GetStatName(stat));
        }
        RefreshStats();
    }

    public void SetLocal(LocalController controller)
    {
        mLocal = controller;
        RefreshStats();
    }

    public void RefreshStats()
    {
        var attachments = new List<Item>();
        (mLocal?.GetUnit()?.GetWeapon() as ItemGun)?.GetAttachments(attachments);
        var bonuses = attachments.OfType<ItemAttachment>().SelectMany(attachment => attachment.GetData().mStats)
            .ToLookup(stat => (ItemStat)stat.mType, stat => stat.mValue);

        int shown = 0;
        foreach (var stat in DisplayStatList)
        {
            var widget = mWidgets[stat];
            widget.Active = bonuses.Contains(stat);
            if (!widget.Active) continue;
            float sum = bonuses[stat].Sum();
            widget.Get<Text>().Content = (sum > 0 ? "+" : "") + sum.ToText();
            widget.X = Left + Step * shown;
            shown++;
        }
        (mWindow.Width, mWindow.Active) = (Step * shown, shown > 0);
    }
}
