using System.Security.Cryptography;

namespace Vorrelund;

public static class Device
{
    private const float RetryTime = 5;

    /// <summary>A random identifier, made once and kept through all runs and updates.</summary>
    public static string Identifier => Settings.Instance.Device ?? Game.Current.Single<Kept>().Identifier;

    private static string FilePath => Path.Combine(Game.Folder, "device.txt");

    private static string Read()
    {
        var made = RandomNumberGenerator.GetHexString(32, lowercase: true);
        try
        {
            if (File.Exists(FilePath) && File.ReadAllText(FilePath).Trim() is { Length: > 0 } known) return known;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The device's identifier cannot be read: {error.Message}");
            return made;
        }
        if (!Keep(made)) Scene.World.Run(KeepLater(made));
        return made;
    }

    /// <summary>Tries again until the disk has room: the player's account depends on the identifier.</summary>
    private static IEnumerable<float> KeepLater(string identifier)
    {
        do yield return RetryTime;
        while (!Keep(identifier));
    }

    /// <summary>Writes a temporary file first: half an identifier would be taken for another one.</summary>
    private static bool Keep(string identifier)
    {
        try
        {
            Directory.CreateDirectory(Game.Folder);
            File.WriteAllText(FilePath + ".new", identifier);
            File.Move(FilePath + ".new", FilePath, overwrite: true);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Once($"The device's identifier cannot be kept yet: {error.Message}");
            return false;
        }
    }

    private class Kept { public readonly string Identifier = Read(); }
}
