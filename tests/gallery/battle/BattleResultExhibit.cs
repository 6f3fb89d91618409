namespace Vorrelund.Gallery;

/// A battle that went well.
public class BattleResultExhibit : BattleExhibit
{
    protected override BattleMode Mode => BattleMode.BM_SURVIVAL_SQUAD;

    protected override void Begin(Battle battle)
    {
        foreach (var member in battle.GetUnits().Take(3)) Sample.FillBag(member);
        GUISystem.Instance.AddEntity<GUIEntityBattleResult>().SetReport(Report(rank: 1, Mode));
    }

    public static BattleReport Report(ushort rank, BattleMode mode)
    {
        var report = new BattleReport();
        report.RecordResult(new PlayerBattleResult
        {
            mMode = mode, mNumTeams = 25, mCharacter = Sample.Character,
            mBattleScore = new PlayerBattleScore { mRank = rank, mKills = 7 },
        });
        report.RecordReward(money: 1240, experience: 860, ladderPoint: 24, addmoney: 310, addexperience: 0);
        return report;
    }
}
