namespace Vorrelund.Bench;

/// <summary>All design tables, as the hall loads them.</summary>
public class TableBench : Benchmark
{
    public override void Run()
    {
        using var first = Game.Start();
        var bundle = new Bundle("Data/database");
        _ = bundle.Get<string>("UnitData");
        Print("the first time", Median(() => Load(bundle), runs: 1, warmUp: 0), 300);
        Print("once the code is warm", Median(() =>
        {
            using var game = Game.Start();
            Load(bundle);
        }));
    }

    private static void Load(Bundle bundle)
    {
        foreach (var table in DesignTables.All.Prepend(TextDataManager.Instance)) table.Load(bundle.Get<string>(table.Asset));
    }
}
