/*
 * Stages the badge page and the windows reached from it. BadgesExhibit stocks the account in
 * Prepare, and the exhibits for upgrade, reforge and salvage append their clicks to base.Clicks,
 * so a changed path affects the exhibits derived from it as well. The two result exhibits then
 * wait for the entity that shows the outcome. BadgeChipExhibit stands apart and builds on the
 * warehouse.
 */
using Vorrelund.Server;

namespace Vorrelund.Gallery;

/// <summary>
/// A player with every badge and materials to spare, at real servers. His character wears the set of the hedgehog, his other one an owl's badge.
/// </summary>
public class BadgesExhibit : ProfileExhibit
{
    protected override GUIEntityProfile.Tab Tab => GUIEntityProfile.Tab.Badge;

    /// <summary>The level of the upper badge that the character wears.</summary>
    protected virtual ushort Level => 4;

    private protected override void Prepare(Account account, WorldServer world)
    {
        var goods = new Goods(account);
        var player = account.Player!;
        // Runs over the enum's values up to, but not including, CRT_NORMAL_COUNT. Materials that
        // the level upgrade lists get 2, the others 40.
        for (var material = CurrencyType.CRT_BADGE_LEVEL_UPGRADE_MATERIAL_0; material < CurrencyType.CRT_NORMAL_COUNT; material++)
            goods.Earn(material, GUIEntityBadgeLevelUpgrade.Materials.Contains(material) ? 2 : 40);
        // Gives one or two of a kind by its tens digit: kind 11 gets 1 + 1 % 2 = 2, a kind in the
        // twenties 1 + 2 % 2 = 1.
        foreach (uint kind in BadgeDataManager.Instance.GetDataList().Keys) goods.Give(RewardType.RT_BADGE, kind, 1 + kind / 10 % 2);

        // Level 4 comes with 180 experience, level 10 with none.
        Wear(0, 11, 1, Level).Experience = Level < 10 ? 180 : 0;
        Wear(0, 12, 2, 17);
        Wear(0, 13, 3, 30);
        Wear(1, 51, 2, 12);

        // Puts a badge the player already owns into the slot that its kind's data names. The
        // badges must have been given before, or First throws; a second kind for the same slot
        // would replace the first.
        BadgeRecord Wear(int character, uint kind, ushort rank, ushort level)
        {
            var badge = player.Badges.First(badge => badge.Kind == kind);
            (badge.Rank, badge.Level) = (rank, level);
            player.Characters[character].Badges[BadgeDataManager.Instance.GetData(kind)!.mSlot] = badge.Id;
            return badge;
        }
    }
}

/// <summary>The page as a new player finds it.</summary>
public class BadgesEmptyExhibit : BadgesExhibit
{
    /// <summary>
    /// Leaves out the base's Prepare, and with it the goods, talents and badges.
    /// </summary>
    private protected override void Prepare(Account account, WorldServer world) { }
}

public class BadgeSelectExhibit : BadgesExhibit
{
    protected override string[] Clicks => ["Badge_0"];
}

public class BadgeLevelUpgradeExhibit : BadgeSelectExhibit
{
    protected override string[] Clicks => [.. base.Clicks, "ButtonLevelUpgrade"];
}

/// <summary>--after 0, 0.4, 1.6 and 4 show its steps.</summary>
public class BadgeLevelResultExhibit : BadgeLevelUpgradeExhibit
{
    protected override string[] Clicks => [.. base.Clicks, "BadgeLevelUpgrade/ButtonLevelUpgrade"];
    /// <summary>
    /// Concat begins to wait for the result only when the clicks of base.Play are through.
    /// </summary>
    protected override IEnumerable<float> Play() => base.Play().Concat(Await<GUIEntityBadgeLevelUpgradeResult>());
}

public class BadgeRankUpgradeExhibit : BadgeSelectExhibit
{
    /// <summary>
    /// Prepare reads this, so the override is enough to change the worn badge.
    /// </summary>
    protected override ushort Level => 10;
    protected override string[] Clicks => [.. base.Clicks, "ButtonRankUpgrade"];
}

/// <summary>--after 0.2, 0.7, 2.9 and 4 show its steps.</summary>
public class BadgeRankResultExhibit : BadgeRankUpgradeExhibit
{
    protected override string[] Clicks => [.. base.Clicks, "BadgeRankUpgrade/ButtonOK"];
    protected override IEnumerable<float> Play() => base.Play().Concat(Await<GUIEntityBadgeRankUpgradeResult>());
}

public class BadgeReforgeExhibit : BadgeSelectExhibit
{
    protected override string[] Clicks => [.. base.Clicks, "ButtonReforge", "Messagebox/ButtonOK"];
}

public class BadgeSalvageExhibit : BadgeSelectExhibit
{
    /// <summary>
    /// The 0 is a row: ProfileExhibit.Play takes the first child of the group's Content.
    /// </summary>
    protected override string[] Clicks => [.. base.Clicks, "BadgesGroup/0", "ButtonSalvage"];
}

public class BadgeChipExhibit : WarehouseExhibit
{
    protected override void OpenWindow()
    {
        base.OpenWindow();
        GUISystem.Instance.GetEntity<GUIEntityWarehouse>()!.SetTab(DepotScreen.Tab.BadgeChip);
    }

    /// <summary>
    /// Replaces the warehouse's Play, which would click a cell of the depot; the chip must be there
    /// after the first wait.
    /// </summary>
    protected override IEnumerable<float> Play()
    {
        yield return 0.3f;
        Input.Click(Scene.Canvas.Search("BadgeChipItem")!);
        yield return 0.1f;
    }
}
