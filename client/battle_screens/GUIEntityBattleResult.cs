/*
 * Fills the window at the end of a battle from one BattleReport, and offers a video for an extra
 * reward. SetReport comes first, because the score, the reward and the check for a video all read
 * the stored report. The blocks are laid out from left to right, each placed by the width of the
 * one before it: rank, kills, reward, then the killer's picture. TransmitKiller may replace the
 * team's picture with the killer's, and whichever is there is updated and destroyed together with
 * this window.
 */
namespace Vorrelund;

/// <summary>How the battle has ended for the player, and what it has brought him.</summary>
public class GUIEntityBattleResult : GUIEntity
{
    private const uint TextExit = 10026, TextWatchVideo = 15414, TextWaveOf = 10302, TextRankOf = 10023, TextWave = 10311, TextTeamRank = 10194;
    private const uint TextRank = 10024, TextZombieKills = 10312, TextKills = 10025, TextVictory = 10029, TextAlmostWon = 10307;
    private const uint TextWaveToWin = 10301, TextTeamWins = 15189, TextTeamLoses = 15190, TextAmongTop = 10028, TextBetterLuck = 10027;
    private const uint TextMoneyBonus = 17011, TextExperienceBonus = 17012, TextDailyLimit = 15295;
    private const float Gap = 65, BonusGap = 20, FadeTime = 1.5f;

    private BattleReport mReport = null!;
    private AdRewardData? mAdRewardData;
    private GUIEntityPostmortem.KillerBox? mKillerBox;
    private TeamPicture? mTeam;

    /// <summary>True once a video was watched to its end.</summary>
    public bool ShowAd { get; private set; }

    public override void Initialise()
    {
        OwnWindows.CloseAll();
        GUISystem.Instance.GetEntity<GUIEntityBattleChat>()?.Hide();       // else it would take the keys from behind
        Open("BattleResult");
        mWindow.Get("ADNotice").Active = false;
        Caption(AddButton("ButtonExit", HandleButtonExitClicked), TextExit);
        Caption(AddButton("ButtonPlayAD", HandleButtonPlayAD), TextWatchVideo);
    }

    private static void Caption(Button button, uint text) => button.Node.Get<Text>("Text").Content = Utility.GetText(text);

    public override void Destroy()
    {
        mKillerBox?.Destroy();
        mTeam?.Destroy();
        base.Destroy();
    }

    public override void Update(float deltaTime)
    {
        mKillerBox?.Update(deltaTime);
        mTeam?.Update(deltaTime);
    }

    // ---------- the report

    public void SetReport(BattleReport report)
    {
        mReport = report;
        var result = report.GetResult()!;
        Show("Mode", Utility.GetText(Utility.GetBattleModeName(result.mMode)));
        string name = Text.Escape(LocalPlayer.Instance.GetPlayerInfo().mName);
        Show("Name", name);
        Show("Team/Own/Name", name);
        ShowPortrait(result.mCharacter);
        // The team's picture is made only if no killer's picture has been taken over and the local
        // unit still exists. A second report keeps the picture that is already there.
        if (mKillerBox == null && Utility.GetLocalUnit() is { } unit) mTeam ??= new TeamPicture(mWindow.Get<Image>("Team"), unit, IsWon(result));
        ShowScore(result);
        ShowReward();
        FadeIn(GetDelay(result), FadeTime);
        RefreshAdButton();
    }

    private Text Show(string path, string content)
    {
        var text = mWindow.Get<Text>(path);
        text.Content = content;
        return text;
    }

    private void ShowPortrait(uint character)
    {
        uint skin = LocalPlayer.Instance.GetCharacterManager().GetCharacterSkin(character);
        // A skin without data leaves the portrait as the window has it.
        if (CharacterSkinDataManager.Instance.GetData(skin) is { } look)
            mWindow.Get<Image>("Portrait/Image").Sprite = Utility.GetAsset<Texture>(AssetBundleNames.GUI, look.mPortrait);
    }

    /// <summary>
    /// Runs before ShowReward, which places its block beside StatsKill and so needs the X and the
    /// width set here.
    /// </summary>
    private void ShowScore(PlayerBattleResult result)
    {
        var score = result.mBattleScore;
        bool zombies = result.mMode == BattleMode.BM_ZOMBIE, deathmatch = result.mMode == BattleMode.BM_DEATHMATCH;
        Show("Score", GetRank(result));
        Show("Description", GetVerdict(result));
        ShowOutcome(result);

        uint rankText = result.mMode switch
        {
            BattleMode.BM_ZOMBIE => TextWave,
            BattleMode.BM_SURVIVAL_DUO or BattleMode.BM_SURVIVAL_SQUAD or BattleMode.BM_DEATHMATCH => TextTeamRank,
            _ => TextRank,
        };
        var rank = Show("StatsRank/Rank", Utility.GetText(rankText, score.mRank));
        // In a deathmatch mKills is reduced by mAlliesKills: 12 and 5 give 7. Other modes show
        // mKills as it is.
        short kills = (short)(score.mKills - (deathmatch ? score.mAlliesKills : 0));
        var kill = Show("StatsKill/Kill", Utility.GetText(zombies ? TextZombieKills : TextKills, kills));
        // The parents take the width of their texts before PutBeside measures them, otherwise the
        // gap would not fit the text just written.
        rank.Node.Parent!.Width = rank.PreferredWidth;
        kill.Node.Parent!.Width = kill.PreferredWidth;
        PutBeside(mWindow.Get("StatsKill"), mWindow.Get("StatsRank"));
    }

    /// <summary>The player's rank among all teams; against zombies, how many of the waves.</summary>
    public static string GetRank(PlayerBattleResult result) => result.mMode == BattleMode.BM_ZOMBIE
        ? Utility.GetText(TextWaveOf, result.mBattleScore.mRank, result.mData)
        : Utility.GetText(TextRankOf, result.mBattleScore.mRank, result.mNumTeams);

    /// <summary>
    /// Against zombies mRank counts waves, so higher is better and mData is the number to reach. In
    /// the other modes it is a place, and 1 is the best.
    /// </summary>
    private static bool IsWon(PlayerBattleResult result)
        => result.mMode == BattleMode.BM_ZOMBIE ? result.mBattleScore.mRank >= result.mData : result.mBattleScore.mRank <= 1;

    /// <summary>Chooses the large line: the place that the player has reached, or the verdict if he has won or there are no places.</summary>
    private void ShowOutcome(PlayerBattleResult result)
    {
        // Fifth place in a solo survival battle puts the rank in large letters and the verdict in
        // small ones. First place there, or any result of a deathmatch, puts the verdict in large
        // letters.
        bool won = IsWon(result), hasPlaces = result.mMode is not (BattleMode.BM_DEATHMATCH or BattleMode.BM_ZOMBIE or BattleMode.BM_TUTORIAL);
        mWindow.Get("Won").Active = won;
        mWindow.Get("Lost").Active = !won;
        var (large, small) = won || !hasPlaces ? ("Description", "Score") : ("Score", "Description");
        Stand(large, "Large");
        Stand(small, "Small");

        // Large and Small only mark places in the window. The text takes over their offset and
        // scale, so calling this again for another result simply moves the texts.
        void Stand(string text, string place)
        {
            var node = mWindow.Get(text);
            var where = mWindow.Get(place);
            node.Offset = where.Offset;
            node.Scale = where.Scale;
        }
    }

    /// <summary>
    /// The left node must already have its final X and width. At X 100 with a width of 80 it puts
    /// the other node at 245.
    /// </summary>
    private static void PutBeside(Node node, Node left) => node.X = left.X + left.Width + Gap;

    /// <summary>
    /// The order of the cases matters, since the first that fits is taken. With mData at 10, a
    /// zombie rank of 10 is a victory, 8 and 9 are almost won, and 7 or less names the wave to
    /// reach. In modes with places, 1 is a victory, 2 and 3 are among the top, and from 4 on the
    /// player is wished better luck.
    /// </summary>
    private static string GetVerdict(PlayerBattleResult result)
    {
        int rank = result.mBattleScore.mRank;
        return result.mMode switch
        {
            BattleMode.BM_ZOMBIE when rank >= result.mData => Utility.GetText(TextVictory),
            BattleMode.BM_ZOMBIE when rank >= result.mData - 2 => Utility.GetText(TextAlmostWon),
            BattleMode.BM_ZOMBIE => Utility.GetText(TextWaveToWin, result.mData),
            BattleMode.BM_DEATHMATCH => Utility.GetText(rank <= 1 ? TextTeamWins : TextTeamLoses),
            _ when rank <= 1 => Utility.GetText(TextVictory),
            _ when rank <= 3 => Utility.GetText(TextAmongTop, 3),
            _ => Utility.GetText(TextBetterLuck),
        };
    }

    /// <summary>The seconds before the window appears. The battle is seen for a moment longer, above all by those who have lost it.</summary>
    private static float GetDelay(PlayerBattleResult result) => result.mMode switch
    {
        BattleMode.BM_DEATHMATCH => 0,
        BattleMode.BM_ZOMBIE => result.mBattleScore.mRank < result.mData ? 3 : 0,
        _ => result.mBattleScore.mRank <= 1 ? 1.2f : 3,
    };

    /// <summary>Shows what the player receives. The numbers stand in one column, right of the longest title.</summary>
    private void ShowReward()
    {
        Text[] titles = [mWindow.Get<Text>("Reward/Title"), mWindow.Get<Text>("Reward/Score_0/Title"), mWindow.Get<Text>("Reward/Score_1/Title")];
        var icon = mWindow.Get("Reward/MoneyIcon");
        var money = Show("Reward/Money", mReport.GetMoney().ToText("N0"));
        // The titles differ in length with the language, so the column is measured. If the longest
        // title is 120 wide and the icon 30, the icon stands at 130 and the numbers at 165.
        icon.X = titles.Max(title => title.PreferredWidth) + 10;
        money.Node.X = icon.X + icon.Width + 5;
        ShowBonus("Reward/Money/AddMoney", TextMoneyBonus, mReport.GetAddMoney());
        ShowBonus("Reward/Score_0/Point/AddPoint", TextExperienceBonus, mReport.GetAddExperience());

        // Once today's experience has reached the daily limit, a notice stands in place of the
        // number. Its width then counts for the place of the bonuses below.
        bool full = GetExperienceOfToday() >= Defines.EXPERIENCE_RECEIVE_LIMIT_DAILY;
        var points = Show("Reward/Score_0/Point", full ? Utility.GetText(TextDailyLimit) : mReport.GetExperience().ToText("N0"));
        // Only a gain needs a plus sign added. A loss brings its own minus, and zero stands
        // without a sign.
        long ladder = mReport.GetLadderPoint();
        var ladderPoints = Show("Reward/Score_1/Point", (ladder > 0 ? "+" : "") + ladder.ToText("N0"));
        points.Node.X = ladderPoints.Node.X = money.Node.X;
        // Both bonuses hang below their numbers, which share one X. The same X for both, past the
        // wider of the two numbers, therefore puts them in one column.
        mWindow.Get("Reward/Money/AddMoney").X = mWindow.Get("Reward/Score_0/Point/AddPoint").X
            = MathF.Max(money.PreferredWidth, points.PreferredWidth) + BonusGap;

        var reward = mWindow.Get("Reward");
        PutBeside(reward, mWindow.Get("StatsKill"));
        // The width ends with the money, and TransmitKiller uses it to place the killer's picture.
        reward.Width = money.Node.X + money.PreferredWidth;
    }

    /// <summary>
    /// A bonus of zero or less is written but hidden.
    /// </summary>
    private void ShowBonus(string path, uint text, long amount) => Show(path, Utility.GetText(text, amount.ToText("N0"))).Node.Active = amount > 0;

    /// <summary>
    /// The stored total belongs to the day of the last receipt, so it counts as 0 if that day is
    /// over. Without a world server to ask, the stored total is taken as today's.
    /// </summary>
    private static long GetExperienceOfToday()
    {
        var player = LocalPlayer.Instance.GetPlayerInfo();
        bool over = ServerProxyManager.Instance.GetWorldServerProxy()?.IsToday(player.mExperienceReceiveTime) == false;
        return over ? 0 : player.mExperienceReceiveDaily;
    }

    // ---------- the video

    public bool ShouldShowAd()
    {
        bool deathmatch = mReport.GetResult()!.mMode == BattleMode.BM_DEATHMATCH;
        // Besides answering, this method stores the data that the button's label and its click
        // handler read, so it has to run before them.
        mAdRewardData = AdRewardDataManager.Instance.GetData(deathmatch ? "battle02" : "battle01");
        if (mAdRewardData == null) return false;
        var record = LocalPlayer.Instance.GetADRewardsManager().GetRecrod(mAdRewardData.mID);
        // Without a record, or with one from an earlier day, no video counts as watched. With a
        // limit of 3, three videos today refuse another, while three from yesterday allow it. If
        // there is no world server to ask, the record counts as today's.
        bool today = record != null && ServerProxyManager.Instance.GetWorldServerProxy()?.IsToday(record.mLastRechargeTime) != false;
        return (today ? record!.mLastDayRepeat : 0) < mAdRewardData.mLimit;
    }

    /// <summary>Shows the button for a video if there is one to watch. Without it the exit button stands in the middle of the foot.</summary>
    public void RefreshAdButton()
    {
        // The check goes first because it also loads the reward named on the next line. If there
        // is none, the label reads +0 on a button that is already hidden.
        if (!ShouldShowAd()) HideAdButton();
        mWindow.SetText("ButtonPlayAD/Pay", "+" + (mAdRewardData?.mRewardNum ?? 0).ToText("N0"));
    }

    private void HideAdButton()
    {
        mWindow.Get("ButtonPlayAD").Active = false;
        var exit = mWindow.Get("ButtonExit");
        // A foot 100 high and a button 40 high give a Y of 30.
        exit.Y = (mWindow.Get("Foot").Height - exit.Height) / 2;
    }

    /// <summary>
    /// The data cannot be null when this is clicked, since RefreshAdButton hides the button without
    /// it. The callback only reports the video to the server; the amount is shown later by
    /// ShowRewards, which is given it.
    /// </summary>
    private void HandleButtonPlayAD() => MobAd.ShowAd(mAdRewardData!.GetAdUnitID(), mAdRewardData.mAdType, advert =>
    {
        Send(new NetPacket(NetMessage.MSG_AD_BATTLE_REWARDS).Push((long)advert));
        ShowAd = true;
    });

    /// <summary>Shows what the video has paid. It pays once for each battle.</summary>
    public void ShowRewards(int money)
    {
        HideAdButton();
        GUISystem.Instance.OpenEntity<GUIEntityRewardNotify>()
            .HandleReward([new Reward(RewardType.RT_MOENY, (uint)CurrencyType.CRT_SILVER, (uint)money)]);
    }

    // ---------- the killer

    /// <summary>Takes the picture over from the screen that the player saw when he died. It takes the place of his team's.</summary>
    public void TransmitKiller(GUIEntityPostmortem? postmortem)
    {
        // Without a screen, or with one that has no killer to hand over, the team's picture stays.
        if (postmortem?.TransmitKiller() is not { } killer) return;
        // From here on this window owns the picture: Update drives it and Destroy removes it.
        mKillerBox = killer;
        mTeam?.Destroy();
        mTeam = null;
        var group = killer.GetGroup();
        group.Parent = mWindow;
        // Reads the place and width of the reward block, which ShowReward sets during SetReport.
        PutBeside(group, mWindow.Get("Reward"));
    }

    private static void HandleButtonExitClicked()
    {
        // Outside a battle stage the click does nothing.
        if (StageManager.Instance.GetCurrentStage() is StageBattle) LocalController.LeaveBattle();
    }
}
