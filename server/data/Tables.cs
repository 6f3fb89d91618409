using System.IO.Compression;

namespace Vorrelund.Server;

/// <summary>Reads the same design tables as the game, and those that only servers know.</summary>
internal sealed class Tables : Component
{
    protected override void OnAdded()
    {
        using var bundle = ZipFile.OpenRead(Path.Combine(AppContext.BaseDirectory, "Data", "database"));
        DataTable[] own =
        [
            NewPlayerDataManager.Instance, NewPlayerItemDataManager.Instance, LetterDataManager.Instance, BadgeWorthDataManager.Instance,
            BattleModeDataManager.Instance, BattlePaceDataManager.Instance, SafeZoneDataManager.Instance, BotDataManager.Instance,
            BotSkillDataManager.Instance, FightDataManager.Instance, FindDataManager.Instance, KitDataManager.Instance, WaveDataManager.Instance,
        ];
        foreach (var table in DesignTables.All.Prepend(TextDataManager.Instance).Concat(own)) table.Load(Read(table.Asset));
        foreach (var (kind, vehicle) in VehicleDataManager.Instance.GetDataList())
            VehicleDataManager.Instance.LoadCollisionData(kind, Read(vehicle.mCollisionFilename));

        string Read(string asset)
        {
            var entry = bundle.GetEntry(asset + ".txt") ?? throw new InvalidDataException($"The database has no {asset}");
            using var text = new StreamReader(entry.Open());
            return text.ReadToEnd();
        }
    }
}
