namespace Vorrelund;

/// <summary>Texts with variants for the channels that the game is sold through: "corvi,fenwy::text for these||text for all others".</summary>
public static class ChanneledText
{
    public const string FieldSeparator = "||", PairSeparator = "::", ChannelSeparator = ",";

    /// <summary>The variant for the channel of the last login. Of two for one channel, the first counts.</summary>
    public static string Filter(string text)
    {
        if (!text.Contains(PairSeparator) && !text.Contains(FieldSeparator)) return text;

        var variants = new Dictionary<string, string>();
        foreach (var field in text.Split(FieldSeparator))
        {
            var pair = field.Split(PairSeparator);
            if (pair.Length == 1) variants.TryAdd("", pair[0]);
            if (pair.Length != 2) continue;
            foreach (var channel in pair[0].Split(ChannelSeparator, StringSplitOptions.RemoveEmptyEntries)) variants.TryAdd(channel, pair[1]);
        }
        return variants.GetValueOrDefault(LocalPlayer.Instance.GetCachedInfo().mLastLoginAccountChannel) ?? variants.GetValueOrDefault("") ?? "";
    }
}
