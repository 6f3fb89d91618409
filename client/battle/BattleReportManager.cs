namespace Vorrelund;

/// The reports on the player's battles since his login.
public class BattleReportManager
{
    private readonly Dictionary<uint, BattleReport> mReports = [];

    /// Begins anew if there is one.
    public BattleReport CreateReport(Battle battle) => mReports[battle.GetID()] = new BattleReport();

    public BattleReport? GetReport(uint battle) => mReports.GetValueOrDefault(battle);

    /// Battles that were decided when the player had left them already.
    public IEnumerable<BattleReport> GetUnseen() => mReports.Values.Where(report => !report.IsSeen && report.GetResult() != null);
}
