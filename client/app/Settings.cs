namespace Vorrelund;

/// <summary>Settings for developers, from environment variables. Without them the game behaves as it is delivered.</summary>
public class Settings
{
    public static Settings Instance => Game.Current.Single<Settings>();

    /// <summary>The login server, in place of the first row of the server list.</summary>
    public (string IP, int Port)? Server { get; set; } = Read<(string, int)>("SERVER", "host:port", Address);

    /// <summary>Connecting blocks the frame, so a server that does not answer would freeze the game for minutes.</summary>
    public TimeSpan ConnectTimeOut { get; set; } = TimeSpan.FromSeconds(5);

    /// <summary>The edition, in place of the publisher that is compiled in.</summary>
    public Publisher? Edition { get; set; } = Read<Publisher>("EDITION", "a number from 1 to 5",
        text => text is [>= '1' and <= '5'] ? (Publisher)(text[0] - '0') : null);

    /// <summary>The address of the Pell platform's web interface, in place of the real ones.</summary>
    public string? PellAPI { get; set; } = Find("PELL");

    /// <summary>The game's key at the Corvi portal.</summary>
    public string CorviKey { get; set; } = Find("CORVI_KEY") ?? "731842";

    /// <summary>The player's language; the system's if none is set.</summary>
    public Language Language { get; set; } = Read<Language>("LANGUAGE", "a language", text => Languages.Find(text)) ?? Languages.OfSystem;

    /// <summary>A name in place of the device's identifier, for two players on one machine.</summary>
    public string? Device { get; set; } = Find("DEVICE");

    /// <summary>Full or low quality; null lets the machine decide.</summary>
    public bool? FinePicture { get; set; } = Read<bool>("QUALITY", "full or low",
        text => text switch { "full" => true, "low" => false, _ => null });

    /// <summary>Prints what is on the screen, for scripts that play the game: see ScreenTrace.</summary>
    public bool Trace { get; } = Find("TRACE") != null;

    private static (string, int)? Address(string text)
        => Uri.TryCreate("tcp://" + text, UriKind.Absolute, out var address) && address.Port > 0 ? (address.DnsSafeHost, address.Port) : null;

    private static T? Read<T>(string name, string expected, Func<string, T?> parse) where T : struct
    {
        if (Find(name) is not { } text) return null;
        var value = parse(text);
        if (value == null) Log.Warning($"VORRELUND_{name} should be {expected}, not \"{text}\"");
        return value;
    }

    private static string? Find(string name) => System.Environment.GetEnvironmentVariable("VORRELUND_" + name) is { Length: > 0 } text ? text : null;
}
