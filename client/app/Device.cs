using System.Security.Cryptography;

namespace Vorrelund;

public static class Device
{
    /// Made once at random and kept: the same through all runs and updates.
    public static string Identifier => Settings.Instance.Device ?? (Game.Current.Single<Kept>().Identifier ??= Read());

    private static string Read()
    {
        var file = Path.Combine(Game.Folder, "device.txt");
        try
        {
            if (File.Exists(file) && File.ReadAllText(file).Trim() is { Length: > 0 } known) return known;
            var made = RandomNumberGenerator.GetHexString(32, lowercase: true);
            Directory.CreateDirectory(Game.Folder);
            File.WriteAllText(file, made);
            return made;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The device's identifier cannot be kept: {error.Message}");
            return RandomNumberGenerator.GetHexString(32, lowercase: true);
        }
    }

    private class Kept { public string? Identifier; }
}
