using System.IO.Compression;

namespace Vorrelund.Server;

/// Reads the same design tables as the game, and those that only servers know.
internal sealed class Tables : Component
{
    protected override void OnAdded()
    {
        using var bundle = ZipFile.OpenRead(Path.Combine(AppContext.BaseDirectory, "Data", "database"));
        foreach (var table in (DataTable[])[.. DesignTables.All, NewPlayerDataManager.Instance, BattleModeDataManager.Instance])
        {
            if (bundle.GetEntry(table.Asset + ".txt") is not { } entry) continue;
            using var text = new StreamReader(entry.Open());
            table.Load(text.ReadToEnd());
        }
    }
}
