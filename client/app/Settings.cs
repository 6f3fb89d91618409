namespace Vorrelund;

/// What developers may decide from outside. Without it the game behaves as it is delivered.
public class Settings
{
    public static Settings Instance => Game.Current.Single<Settings>();

    /// host:port of the login server, in place of the first row of the server list.
    public (string IP, int Port)? Server { get; set; } = Read("SERVER") is { } server ? Address(server) : null;

    /// In place of the publisher that is compiled in.
    public Publisher? Edition { get; set; } = Enum.TryParse<Publisher>(Read("EDITION"), out var edition) && Enum.IsDefined(edition) ? edition : null;

    /// In place of the system's.
    public Language Language { get; set; } = Read("LANGUAGE") is { } name ? Languages.Find(name) : Languages.OfSystem;

    /// In place of the device's identifier: two players on one machine.
    public string? Device { get; set; } = Read("DEVICE");

    /// "full" or "bold"; otherwise the machine decides.
    public string? Quality { get; set; } = Read("QUALITY");

    private static (string, int)? Address(string text)
    {
        if (Uri.TryCreate("tcp://" + text, UriKind.Absolute, out var address) && address.Port > 0) return (address.DnsSafeHost, address.Port);
        Log.Warning($"VORRELUND_SERVER: \"{text}\" is no host:port");
        return null;
    }

    private static string? Read(string name)
        => System.Environment.GetEnvironmentVariable("VORRELUND_" + name) is { Length: > 0 } value ? value : null;
}
