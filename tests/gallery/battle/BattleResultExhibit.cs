namespace Vorrelund.Gallery;

/// A battle that went well.
public class BattleResultExhibit : LobbyExhibit
{
    protected override void OpenWindow() => GUISystem.Instance.AddEntity<GUIEntityBattleResult>().SetReport(Report(rank: 2));

    public static BattleReport Report(ushort rank)
    {
        var report = new BattleReport();
        report.RecordResult(new PlayerBattleResult
        {
            mMode = BattleMode.BM_SURVIVAL_SOLO, mNumTeams = 50, mCharacter = Sample.Character,
            mBattleScore = new PlayerBattleScore { mRank = rank, mKills = 7 },
        });
        report.RecordReward(money: 1240, experience: 860, ladderPoint: 24, addmoney: 310, addexperience: 0);
        return report;
    }
}
