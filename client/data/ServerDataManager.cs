namespace Vorrelund;

public class ServerData(Row row)
{
    public readonly ushort mID = row.U16();
    public readonly string mIP = row.Name();
    public readonly int mPort = row.Int32();
}

/// <summary>Where the login servers are.</summary>
public class ServerDataManager()
    : DataTable<ServerDataManager, ushort, ServerData>("A server data with the same id ", row => new(row), server => server.mID)
{
    /// <summary>Everybody logs in at the first one. Null if the list has none.</summary>
    public (string IP, int Port)? GetLoginServer()
        => Settings.Instance.Server ?? (GetData(1) is { } first ? (first.mIP, first.mPort) : null);

    /// <summary>Fields end at tabs only. Comments, and lines that are too short, hold no server.</summary>
    protected override string[]? Split(string line)
        => !line.StartsWith("//") && line.Split('\t') is { Length: >= 3 } fields ? fields : null;
}
