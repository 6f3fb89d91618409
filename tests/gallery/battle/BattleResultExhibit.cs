/*
 * Opens the result window with a made-up report. Begin fills the bags of the first three units and
 * passes Rank and Mode to Report, so a subclass gets another outcome by overriding these two.
 * Report is static and depends on its arguments alone, which lets other exhibits use it too.
 */
namespace Vorrelund.Gallery;

/// <summary>A battle that went well.</summary>
public class BattleResultExhibit : BattleExhibit
{
    protected override BattleMode Mode => BattleMode.BM_SURVIVAL_SQUAD;
    protected virtual ushort Rank => 1;

    protected override void Begin(Battle battle)
    {
        foreach (var member in battle.GetUnits().Take(3)) Sample.FillBag(member);
        GUISystem.Instance.AddEntity<GUIEntityBattleResult>().SetReport(Report(Rank, Mode));
    }

    public static BattleReport Report(ushort rank, BattleMode mode)
    {
        // Mode and rank come from the caller, and the number of teams follows from the mode: 2 for
        // a deathmatch, 25 for any other.
        var report = new BattleReport();
        report.RecordResult(new PlayerBattleResult
        {
            mMode = mode, mNumTeams = (ushort)(mode == BattleMode.BM_DEATHMATCH ? 2 : 25), mData = 10, mCharacter = Sample.Character,
            mBattleScore = new PlayerBattleScore { mRank = rank, mKills = 7 },
        });
        report.RecordReward(money: 1240, experience: 860, ladderPoint: 24, addmoney: 310, addexperience: 0);
        return report;
    }
}

/// <summary>One that was lost, and has no places: the outcome is what counts.</summary>
public class BattleResultHusksExhibit : BattleResultExhibit
{
    protected override BattleMode Mode => BattleMode.BM_ZOMBIE;
    protected override uint Map => Millpond;
    protected override uint Fighters => 4;
    protected override ushort Rank => 6;
}
