namespace Vorrelund;

/// <summary>How the badge windows fill the parts that their templates share. What the tables do not know is left empty.</summary>
public static class BadgeFilling
{
    private const float NameGap = 5, OverflowGap = 10;

    private static readonly Color sTooDear = new(240, 86, 60);

    /// <summary>Fills a BadgeFrame: the badge as a tile.</summary>
    public static void ShowTile(this Node frame, Badge badge)
    {
        if (badge.Data is not { } data) return;
        frame.Get<Image>("Clipper/Background").Color = Utility.GetBadgeBackgroundColor((BadgeQuality)data.mQuality);
        frame.SetPicture("Clipper/Border", Utility.GetBadgeBorder(data, badge.Stats.mRank));
        frame.SetPicture("Clipper/Icon", data.mIcon);
        frame.SetText("Clipper/StatGroup/Level", Utility.GetText(TextDefines.TEXT_BADGE_LEVEL, badge.Stats.mLevel));
        frame.Get("Clipper/StatGroup").ShowStars(data, badge.Stats.mRank);
    }

    /// <summary>Fills the children "Name", "Level", "IconGroup" and "RankGroup", as the badge looks at this rank.</summary>
    public static void ShowHead(this Node group, Badge badge, ushort rank, string level)
    {
        if (badge.Data is not { } data) return;
        group.SetText("Name", data.mName);
        group.SetText("Level", Utility.GetText(TextDefines.TEXT_BADGE_LEVEL, level));
        group.Get("IconGroup").ShowEmblem(data, rank);
        group.Get("RankGroup").ShowStars(data, rank);
    }

    public static void PlaceStarsAfterName(this Node group)
        => group.Get("RankGroup").X = group.Get("Name").X + group.Get<Text>("Name").PreferredWidth + NameGap;

    /// <summary>Fills a BadgeEmblem: the icon in the border of this rank.</summary>
    public static void ShowEmblem(this Node emblem, BadgeData data, ushort rank)
    {
        emblem.SetPicture("", Utility.GetBadgeBorder(data, rank));
        emblem.SetPicture("Icon", data.mIcon);
    }

    /// <summary>Shows a place for each rank that the badge can reach, and a star in those up to this one.</summary>
    public static void ShowStars(this Node group, BadgeData data, ushort rank)
    {
        for (int i = 0; i < Defines.BADGE_MAX_RANKS; i++)
        {
            group.Get($"StarBG_{i}").Active = i < data.mMaxRank;
            group.Get($"StarBG_{i}/Star").Active = i < rank;
        }
    }

    /// <summary>Fills a BadgeStats: a line for each bonus, with its value at the badge's level and whatever the window has to add.</summary>
    public static void ShowStats(this Node group, Badge? badge, Func<BadgeStat, string>? after = null)
    {
        for (int i = 0; i < Defines.BADGE_MAX_STATS; i++)
        {
            var stat = (BadgeStat)(badge?.Stats.mStat[i].mType ?? 0);
            group.SetText($"Stat_{i}", stat == BadgeStat.BS_NONE ? "" : Describe(stat, badge!.Stats.mLevel));
        }

        string Describe(BadgeStat stat, ushort level) => Utility.GetText(TextDefines.TEXT_BADGE_STAT,
            Utility.GetBadgeStatName(stat), BadgeStatDataManager.Instance.FormatStat(stat, level) + after?.Invoke(stat));
    }

    /// <summary>Fills a BadgeAbility. Without a title it is just called an ability.</summary>
    public static void ShowAbility(this Node group, uint ability, ushort rank, string? title = null)
    {
        var data = BadgeAbilityDataManager.Instance.GetData(ability);
        group.SetText("Title", title ?? Utility.GetText(TextDefines.TEXT_BADGE_ABILITY, ""));
        group.SetText("Ability", data == null ? "" : Utility.GetBadgeAbilityDescription(data, rank));
    }

    /// <summary>Fills a BadgeExperience, whose numbers make room for the mark of the rank's last level.</summary>
    public static void ShowExperience(this Node group, ushort level, long experience, bool atCap)
    {
        var overflow = group.Get<Text>("Overflow");
        overflow.Enabled = atCap;
        group.SetText("Level", Utility.GetText(TextDefines.TEXT_BADGE_LEVEL, level));
        group.SetText("Experience", $"{experience.ToText("N0")}/{BadgeLevels.GetNeed(level).ToText("N0")}");
        group.Get("Experience").X = overflow.Node.X - (atCap ? overflow.PreferredWidth + OverflowGap : 0);
        group.Get<Image>("ExperienceBarGroup/Bar").Amount = BadgeLevels.GetProgress(level, experience);
    }

    /// <summary>Fills a BadgeRankUpgradeCost: red if the player cannot pay it.</summary>
    public static void ShowCost(this Node row, Price cost)
    {
        row.SetPicture("CostCurrency", Utility.GetCurrencyIcon(cost.Currency));
        row.SetText("Cost", cost.Amount.ToText("N0"));
        row.Get<Text>("Cost").Color = cost.Affordable ? Color.White : sTooDear;
    }

    /// <summary>A text in the colour of what an upgrade will bring.</summary>
    public static string Highlight(string text) => Utility.GetColoredText(Defines.ColorBadgeStatHighlighting, text);
}
