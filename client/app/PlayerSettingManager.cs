/*
 * Holds the switches as 0 or 1 by key in a State that belongs to the current Game, together with
 * the handlers of OnConfigSet. SetConfig changes a switch in memory and tells the handlers;
 * ReadPrefers and SavePrefers carry the values from and to Preferences.
 */
namespace Vorrelund;

/// <summary>What the player switches on and off, kept from one run to the next.</summary>
public static class PlayerSettingManager
{
    public const string AutoOpenDoor = "AutoOpenDoor";
    public const string LimitFrameRate = "LimitFrameRate";
    public const string HighEffect = "HighEffect";
    public const string AutoLoot = "AutoLoot";
    public const string AutoAim = "AutoAim";

    public delegate void ConfigSet(string key, bool enabled);

    public static event ConfigSet? OnConfigSet { add => Now.Set += value; remove => Now.Set -= value; }

    public static bool IsSettingEnabled(string key)
    {
        if (Configs.TryGetValue(key, out int value)) return value != 0;
        Log.Error($"the config key: {key} you are querying does not exist.");
        return false;
    }

    public static void SetConfig(string key, bool enabled)
    {
        // A key that State does not list is ignored, so a new setting must be added to the array
        // there too.
        if (!Configs.ContainsKey(key)) return;
        Configs[key] = enabled ? 1 : 0;
        // The new frame rate is in force before the handlers hear of the change.
        if (key == LimitFrameRate) ApplyFrameRate();
        Now.Set?.Invoke(key, enabled);
    }

    public static void ToggleConfig(string key)
    {
        if (Configs.TryGetValue(key, out int value)) SetConfig(key, value == 0);
    }

    public static void ApplyFrameRate() => Game.FrameRate = IsSettingEnabled(LimitFrameRate) ? 30 : 60;

    public static void ReadPrefers()
    {
        // Writes past SetConfig, so no handler is called and the frame rate has to be applied
        // afterwards.
        foreach (var (key, value) in Configs.ToArray()) Configs[key] = Preferences.Get(key, value);
        ApplyFrameRate();
    }

    /// <summary>
    /// Changes made by SetConfig last beyond this run only once this has been called.
    /// </summary>
    public static void SavePrefers()
    {
        foreach (var (key, value) in Configs) Preferences.Set(key, value);
        Preferences.Save();
    }

    private static Dictionary<string, int> Configs => Now.Configs;
    private static State Now => Game.Current.Single<State>();

    private class State
    {
        /// <summary>0 is off. All are on until the player switches them off.</summary>
        public readonly Dictionary<string, int> Configs
            = new[] { AutoOpenDoor, LimitFrameRate, HighEffect, AutoLoot, AutoAim }.ToDictionary(key => key, _ => 1);

        public ConfigSet? Set;
    }
}
