using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Vorrelund.Server;

/// <summary>All accounts, stored in accounts.json. The backup accounts.old.json is used when that is damaged.</summary>
public sealed class Accounts
{
    private const uint FirstId = 70000;

    private static readonly JsonSerializerOptions sFormat = new()
    {
        IncludeFields = true, WriteIndented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    private readonly string mFile, mSpareFile, mClockFile;
    private readonly List<Account> mAll;

    public Accounts(string folder)
    {
        mFile = Path.Combine(folder, "accounts.json");
        mSpareFile = Path.Combine(folder, "accounts.old.json");
        mClockFile = Path.Combine(folder, "skipped.txt");
        mAll = Read();
        if (File.Exists(mClockFile) && long.TryParse(File.ReadAllText(mClockFile), out long skipped)) SkippedSeconds = skipped;
    }

    /// <summary>How far the times in the accounts are ahead of the machine's clock.</summary>
    public long SkippedSeconds { get; set; }

    public IReadOnlyList<Account> All => mAll;

    /// <summary>Creates the account at the first login.</summary>
    public Account Enter(string name, string channel, long now)
    {
        var known = mAll.Find(account
            => !account.IsBot && account.Name == name && account.Channel.Equals(channel, StringComparison.OrdinalIgnoreCase));
        if (known != null) return known;
        uint id = mAll.Select(account => account.Id + 1).Append(FirstId).Max();
        mAll.Add(new Account { Id = id, Name = name, Channel = channel, Created = now });
        return mAll[^1];
    }

    public void Add(Account account) => mAll.Add(account);
    public Account? Find(uint id) => mAll.Find(account => account.Id == id);

    public Account? FindPlayer(string name)
        => mAll.Find(account => account.Player != null && account.Player.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>Whether a player has this name, or one that looks like it.</summary>
    public bool IsTaken(string name)
    {
        string look = PlayerNameRules.GetLook(name);
        return mAll.Exists(account => account.Player != null && PlayerNameRules.GetLook(account.Player.Name) == look);
    }

    /// <summary>
    /// Reads the accounts, or the backup if they are damaged. Deleting accounts.json means starting over, so the backup is not read then.
    /// </summary>
    private List<Account> Read()
    {
        if (!File.Exists(mFile)) return [];
        if (Read(mFile) is { } all) return all;
        var spare = File.Exists(mSpareFile) ? Read(mSpareFile) : null;
        Log.Warning(spare == null ? "Everybody begins anew." : $"The accounts come from {mSpareFile}.");
        return spare ?? [];
    }

    /// <summary>Null if it is damaged.</summary>
    private static List<Account>? Read(string file)
    {
        try
        {
            var all = JsonSerializer.Deserialize<List<Account>>(File.ReadAllText(file), sFormat);
            if (all == null || all.Contains(null!)) throw new JsonException("it holds no accounts");
            return all;
        }
        catch (JsonException error)
        {
            SetAside(file, $"cannot be read ({error.Message})");
            return null;
        }
    }

    /// <summary>Makes all accounts fit the code and the design tables, which have to be loaded.</summary>
    internal void Repair()
    {
        var repair = new AccountRepair();
        mAll.ForEach(repair.Repair);
        if (repair.Changes.Count > 0) SetAside(mFile, $"had to be repaired ({string.Join("; ", repair.Changes.Distinct())})");
    }

    /// <summary>Keeps the file as it is, under another name.</summary>
    private static void SetAside(string file, string why)
    {
        var aside = Path.ChangeExtension(file, FormattableString.Invariant($".damaged-{File.GetLastWriteTime(file):yyyyMMdd-HHmmss-fff}.json"));
        File.Copy(file, aside, overwrite: true);
        Log.Warning($"{Path.GetFileName(file)} {why}. A copy lies in {aside}.");
    }

    /// <summary>Writes all accounts that have a player; the others hold nothing to keep. False if they cannot be written.</summary>
    public bool Save()
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(mFile)!);
            if (SkippedSeconds != 0) Write(mClockFile, Encoding.ASCII.GetBytes(SkippedSeconds.ToString()));
            var json = JsonSerializer.SerializeToUtf8Bytes(mAll.Where(account => account.Player != null), sFormat);
            Write(mFile, json);
            Write(mSpareFile, json);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Once($"The accounts cannot be saved: {error.Message}");
            return false;
        }
    }

    /// <summary>Writes a new file beside the old one before it replaces that, so that a crash leaves one of the two whole.</summary>
    private static void Write(string path, byte[] bytes)
    {
        using (var file = File.Create(path + ".new"))
        {
            file.Write(bytes);
            file.Flush(flushToDisk: true);
        }
        File.Move(path + ".new", path, overwrite: true);
    }
}
