using System.Text.Encodings.Web;
using System.Text.Json;

namespace Vorrelund.Server;

/// Everybody who was ever here, kept in one file.
public sealed class Accounts
{
    private const uint FirstId = 70000;

    private static readonly JsonSerializerOptions sFormat = new()
    {
        IncludeFields = true, WriteIndented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    private readonly string mFile, mClockFile;
    private readonly List<Account> mAll;

    public Accounts(string folder)
    {
        mFile = Path.Combine(folder, "accounts.json");
        mClockFile = Path.Combine(folder, "skipped.txt");
        mAll = Read();
        if (File.Exists(mClockFile) && long.TryParse(File.ReadAllText(mClockFile), out long skipped)) SkippedSeconds = skipped;
    }

    /// How far the times in the accounts are ahead of the machine's clock.
    public long SkippedSeconds { get; set; }

    public IReadOnlyList<Account> All => mAll;

    /// Who comes for the first time gets an account.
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

    private List<Account> Read()
    {
        if (!File.Exists(mFile)) return [];
        try
        {
            var all = JsonSerializer.Deserialize<List<Account>>(File.ReadAllText(mFile), sFormat);
            if (all != null && !all.Contains(null!)) return all;
            throw new JsonException("it holds no accounts");
        }
        catch (JsonException error)
        {
            var aside = Path.ChangeExtension(mFile, $".damaged-{DateTime.Now:yyyyMMdd-HHmmss-fff}.json");
            File.Move(mFile, aside);
            Log.Error($"The accounts cannot be read ({error.Message}). They lie in {aside} now, and everybody begins anew.");
            return [];
        }
    }

    /// Written beside the old file first, so that a crash leaves one of the two whole.
    public void Save()
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(mFile)!);
            if (SkippedSeconds != 0) File.WriteAllText(mClockFile, SkippedSeconds.ToString());
            using (var file = File.Create(mFile + ".new"))
            {
                JsonSerializer.Serialize(file, mAll, sFormat);
                file.Flush(flushToDisk: true);
            }
            File.Move(mFile + ".new", mFile, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Once($"The accounts cannot be saved: {error.Message}");
        }
    }
}
