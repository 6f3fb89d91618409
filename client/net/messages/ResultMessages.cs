namespace Vorrelund;

/// What the player's battles have brought him.
internal static class ResultMessages
{
    public static readonly Dictionary<NetMessage, Action<NetReader>> Handlers = new() { [NetMessage.MSG_BATTLE_RESULT] = HandleBattleResult };

    private static void HandleBattleResult(NetReader br)
    {
        var result = new PlayerBattleResult(br);
        var (money, experience, addMoney, addExperience, ladderPoint) = (br.Int64(), br.Int64(), br.Int64(), br.Int64(), br.Int64());
        Count(result);

        if (LocalPlayer.Instance.GetBattleReportManager().GetReport(result.mBattle) is not { } report) return;
        report.RecordResult(result);
        report.RecordReward(money, experience, ladderPoint, addMoney, addExperience);
        if (Utility.GetBattle()?.GetID() == result.mBattle) Show(report);
    }

    /// The picture of who killed the player goes along.
    private static void Show(BattleReport report)
    {
        var window = GUISystem.Instance.OpenEntity<GUIEntityBattleResult>();
        window.SetReport(report);
        window.TransmitKiller(GUISystem.Instance.GetEntity<GUIEntityPostmortem>());
        GUISystem.Instance.RemoveEntity<GUIEntityPostmortem>();
    }

    // ---------- the player's statistics

    private static void Count(PlayerBattleResult result)
    {
        var player = LocalPlayer.Instance.GetPlayerInfo();
        var (board, score) = (player.mLeaderboardInfo, result.mBattleScore);
        uint kills = score.mKills, won = score.mRank == 1 ? 1u : 0, top = score.mRank <= Defines.BATTLE_SCORE_TOP_RANK ? 1u : 0;
        switch (result.mMode)
        {
            case BattleMode.BM_SURVIVAL_SOLO:
                player.mBattlesSolo++;
                player.mWinsSolo += won;
                player.mTopsSolo += top;
                player.mRatingSolo += score.mRating;
                Add(ref player.mKillsSolo, ref player.mMaxKillsSingleBattleSolo, kills);
                Add(ref player.mDamageSolo, ref player.mMaxDamageSingleBattleSolo, score.mDamage);
                Add(ref player.mTimeSurvivedSolo, ref player.mMaxTimeSurvivedSingleBattleSolo, score.mTimeSurvived);
                Add(ref player.mTraveledSolo, ref player.mMaxTraveledSingleBattleSolo, score.mTraveled);
                player.mHealSolo += score.mHeal;
                board.mWinsSoloDaily += won;
                board.mWinsSoloMonthly += won;
                Add(ref board.mKillsSoloDaily, ref board.mMostKillsSoloDaily, kills);
                Add(ref board.mKillsSoloMonthly, ref board.mMostKillsSoloMonthly, kills);
                if (Fighter(result) is { } solo) (solo.mBattlesSolo, solo.mWinsSolo) = (solo.mBattlesSolo + 1, solo.mWinsSolo + won);
                break;

            case BattleMode.BM_SURVIVAL_SQUAD:
                player.mBattlesSquad++;
                player.mWinsSquad += won;
                player.mTopsSquad += top;
                player.mRatingSquad += score.mRating;
                Add(ref player.mKillsSquad, ref player.mMaxKillsSingleBattleSquad, kills);
                Add(ref player.mDamageSquad, ref player.mMaxDamageSingleBattleSquad, score.mDamage);
                Add(ref player.mTimeSurvivedSquad, ref player.mMaxTimeSurvivedSingleBattleSquad, score.mTimeSurvived);
                Add(ref player.mTraveledSquad, ref player.mMaxTraveledSingleBattleSquad, score.mTraveled);
                player.mHealSquad += score.mHeal;
                board.mWinsSquadDaily += won;
                board.mWinsSquadMonthly += won;
                Add(ref board.mKillsSquadDaily, ref board.mMostKillsSquadDaily, kills);
                Add(ref board.mKillsSquadMonthly, ref board.mMostKillsSquadMonthly, kills);
                if (Fighter(result) is { } one) (one.mBattlesSquad, one.mWinsSquad) = (one.mBattlesSquad + 1, one.mWinsSquad + won);
                break;

            case BattleMode.BM_SURVIVAL_DUO:
                (player.mBattlesDuo, player.mWinsDuo, player.mKillsDuo) = (player.mBattlesDuo + 1, player.mWinsDuo + won, player.mKillsDuo + kills);
                board.mWinsDuoDaily += won;
                board.mWinsDuoMonthly += won;
                Add(ref board.mKillsDuoDaily, ref board.mMostKillsDuoDaily, kills);
                Add(ref board.mKillsDuoMonthly, ref board.mMostKillsDuoMonthly, kills);
                break;

            case BattleMode.BM_TUTORIAL:
                (player.mTutored, player.mBattlesTutorial) = (true, player.mBattlesTutorial + 1);
                break;

            case BattleMode.BM_DEATHMATCH:
                player.mBattlesDeathmatch++;
                player.mWinsDeathmatch += won;
                player.mKillsDeathmatch += kills;
                break;

            case BattleMode.BM_ZOMBIE:
                player.mBattlesZombie++;
                player.mWinsZombie += score.mRank >= result.mData ? 1u : 0;
                player.mKillsZombie += kills;
                break;
        }
    }

    private static CharacterInstance? Fighter(PlayerBattleResult result)
        => LocalPlayer.Instance.GetCharacterManager().GetCharacter(result.mCharacter);

    /// To what all battles brought together, and to the most that one of them brought.
    private static void Add<T>(ref T all, ref T most, T value) where T : INumber<T>
    {
        all += value;
        most = T.Max(most, value);
    }
}
