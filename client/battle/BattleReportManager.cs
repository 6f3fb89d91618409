namespace Vorrelund;

/// <summary>The reports on the player's battles since his login.</summary>
public class BattleReportManager
{
    private readonly Dictionary<uint, BattleReport> mReports = [];

    /// <summary>Creates a report, in place of an older one on the same battle.</summary>
    public BattleReport CreateReport(Battle battle) => mReports[battle.GetID()] = new BattleReport();

    public BattleReport? GetReport(uint battle) => mReports.GetValueOrDefault(battle);

    /// <summary>The reports on battles that ended after the player had left them.</summary>
    public IEnumerable<BattleReport> GetUnseen() => mReports.Values.Where(report => !report.IsSeen && report.GetResult() != null);
}
