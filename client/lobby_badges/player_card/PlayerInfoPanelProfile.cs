namespace Vorrelund;

/// <summary>The first page of a player's card: his name and level, his tiers on the ladder, and the character that he plays most.</summary>
public class PlayerInfoPanelProfile
{
    private const uint TextSoloPoints = 15264, TextSquadPoints = 15265;

    private readonly Node mPanel;
    private readonly PlayerName mName = new();

    public PlayerInfoPanelProfile(Node panel)
    {
        mPanel = panel;
        mName.Setup(panel.Get<Text>("CharacterPortrait/Name"));
        panel.AddButton("LadderGroup/ButtonInfo", () => GUISystem.Instance.OpenEntity<GUIEntityLadder>());
    }

    public void Show(bool show) => mPanel.Active = show;

    public void SetStats(PlayerStats stats)
    {
        mName.SetData(stats.mSocialStats);
        ShowLevel(stats.mLevel, stats.mExperience);
        ShowCharacter(stats);
        mPanel.SetPicture("LadderRankCurrentGroup/Icon", GetTierIcon(Math.Max(stats.mLadderRankSolo, stats.mLadderRankSquad)));
        mPanel.SetPicture("LadderRankTopGroup/Icon", GetTierIcon(Math.Max(stats.mLadderRankTopSolo, stats.mLadderRankTopSquad)));
        ShowLadder(mPanel.Get("LadderGroup/RankSoloGroup"), TextSoloPoints, stats.mLadderRankSolo, stats.mLadderPointSolo);
        ShowLadder(mPanel.Get("LadderGroup/RankSquadGroup"), TextSquadPoints, stats.mLadderRankSquad, stats.mLadderPointSquad);
    }

    /// <summary>At the highest level nothing is needed, and the bar is full.</summary>
    private void ShowLevel(ushort level, long experience)
    {
        long needed = LevelDataManager.Instance.GetLevelUpgradeExperience(level);
        long gathered = Math.Min(LevelDataManager.Instance.GetLevelExperience(level, experience), needed);
        mPanel.SetText("Level", Utility.GetText(TextDefines.TEXT_LEVEL, level));
        mPanel.SetText("ExperienceBar/Text", $"{gathered.ToText("N0")}/{needed.ToText("N0")}");
        mPanel.Get<Image>("ExperienceBar/Bar").Amount = Utility.SafeDivide(gathered, needed);
    }

    private void ShowCharacter(PlayerStats stats)
    {
        var character = UnitDataManager.Instance.GetData(stats.mCharacter);
        var look = CharacterSkinDataManager.Instance.GetData(character?.mDefaultSkin ?? Defines.INVALID_KIND);
        mPanel.SetPicture("CharacterPortrait/Image", look?.mPortrait ?? "");

        var group = mPanel.Get("CharacterGroup");
        group.SetText("Name", character?.mName ?? "");
        group.SetPicture("Class", character == null ? "" : Utility.GetCharacterClassIcon((CharacterClass)character.mClass));
        group.SetPicture("Icon", look?.mIcon ?? "");
        group.SetText("Icon/StatGroup/Stat_0/Stat", stats.mCharacterBattles.ToText());
        group.SetText("Icon/StatGroup/Stat_1/Stat", stats.mCharacterWins.ToText());
    }

    private static void ShowLadder(Node group, uint title, ushort rank, long points)
    {
        group.SetText("Title", Utility.GetText(title, points));
        group.SetPicture("Rank/Icon", GetTierIcon(rank));
        group.SetText("Rank/Name", LadderDataManager.Instance.GetData(rank)?.mName ?? "");
    }

    private static string GetTierIcon(ushort rank)
        => LadderDataManager.Instance.GetData(rank) is { } ladder ? LadderGroupDataManager.Instance.GetData(ladder.mRankGroup)?.mIcon ?? "" : "";
}
