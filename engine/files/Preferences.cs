using System.Globalization;

namespace Vorrelund.Engine;

/// <summary>Whole numbers that outlive the program, in the user's data folder.</summary>
public static class Preferences
{
    public static int Get(string key, int unset) => Store.Values.GetValueOrDefault(key, unset);
    public static void Set(string key, int value) => Store.Values[key] = value;
    public static void Save() => Store.Save();

    private static PreferenceStore Store => Game.Current.Single<PreferenceStore>();
}

internal sealed class PreferenceStore
{
    private static string FilePath => Path.Combine(Game.Folder, "preferences.txt");

    public readonly Dictionary<string, int> Values = [];

    public PreferenceStore()
    {
        if (!File.Exists(FilePath)) return;
        try
        {
            foreach (var line in File.ReadLines(FilePath))
            {
                int space = line.LastIndexOf(' ');
                if (space > 0 && int.TryParse(line.AsSpan(space + 1), CultureInfo.InvariantCulture, out int value)) Values[line[..space]] = value;
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Preferences cannot be read: {error.Message}");
        }
    }

    /// <summary>Writes a new file beside the old one first, so that a crash leaves one of the two whole. A second game may do so, too.</summary>
    public void Save()
    {
        var newFile = $"{FilePath}.{Environment.ProcessId}";
        try
        {
            Directory.CreateDirectory(Game.Folder);
            File.WriteAllLines(newFile, Values.Select(pair => string.Create(CultureInfo.InvariantCulture, $"{pair.Key} {pair.Value}")));
            File.Move(newFile, FilePath, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Preferences cannot be saved: {error.Message}");
        }
    }
}
