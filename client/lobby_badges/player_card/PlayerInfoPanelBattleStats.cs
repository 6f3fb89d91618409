namespace Vorrelund;

/// <summary>The second page of a player's card: the results of survival battles, alone or in squads.</summary>
public class PlayerInfoPanelBattleStats
{
    public enum Tab { Solo, Squad }

    private const uint TextMinutes = 15281, TextMetres = 15282;

    private readonly Node mPanel;
    private readonly Tabs<Tab> mTabs;
    private PlayerStats? mPlayerStats;

    public PlayerInfoPanelBattleStats(Node panel)
    {
        mPanel = panel;
        mTabs = new(SetTab);
        mTabs.Add(Tab.Solo, panel.Get("TabGroup/TabSolo"));
        mTabs.Add(Tab.Squad, panel.Get("TabGroup/TabSquad"));
    }

    public void Show(bool show)
    {
        mPanel.Active = show;
        if (show) SetTab(Tab.Solo);
    }

    /// <summary>Only solo battles are shown in detail.</summary>
    public void SetTab(Tab tab)
    {
        if (!mTabs.Choose(tab)) return;
        mPanel.Get("BattleStatsGroup").Active = mPanel.Get("SurviveStatsGroup").Active = tab == Tab.Solo;
        Refresh();
    }

    public void SetStats(PlayerStats stats)
    {
        mPlayerStats = stats;
        Refresh();
    }

    private void Refresh()
    {
        if (mPlayerStats is not { } stats) return;
        if (mTabs.Current == Tab.Squad)
        {
            ShowRating(stats.mRatingSquad, stats.mBattlesSquad, stats.mWinsSquad, stats.mKillsSquad, stats.mTopsSquad);
            return;
        }
        ShowRating(stats.mRatingSolo, stats.mBattlesSolo, stats.mWinsSolo, stats.mKillsSolo, stats.mTopsSolo);
        ShowValues("BattleStatsGroup/Stats",
            Whole(stats.mMaxKillsSingleBattleSolo), Whole(stats.mMaxDamageSingleBattleSolo), Whole(Average(stats.mDamageSolo)));
        ShowValues("SurviveStatsGroup/Stats", Minutes(stats.mMaxTimeSurvivedSingleBattleSolo), Minutes(Average(stats.mTimeSurvivedSolo)),
            Metres(stats.mMaxTraveledSingleBattleSolo), Metres(Average(stats.mTraveledSolo)), Whole(stats.mHealSolo));

        float Average(float total) => stats.mBattlesSolo == 0 ? 0 : total / stats.mBattlesSolo;
        static string Minutes(float seconds) => Whole(seconds / 60) + Utility.GetText(TextMinutes);
        static string Metres(float distance) => Whole(distance) + Utility.GetText(TextMetres);
    }

    private void ShowRating(uint rating, uint battles, uint wins, uint kills, uint tops)
    {
        float average = Utility.SafeDivide(rating, battles);
        var ratings = BattleRatingDataManager.Instance;
        mPanel.SetPicture("RatingGroup/RatingIcon", ratings.GetData(ratings.GetRank((long)average))?.mIcon ?? "");
        mPanel.SetText("RatingGroup/Stat_Rating/Stat", average.ToText("0.#"));
        ShowValues("RatingGroup", Whole(battles), Whole(wins), Whole(kills), Whole(tops));
    }

    private void ShowValues(string group, params string[] values)
    {
        foreach (var (row, value) in values.Index()) mPanel.SetText($"{group}/Stat_{row}/Stat", value);
    }

    private static string Whole(double value) => value.ToText("N0");
}
