using System.Globalization;

namespace Vorrelund;

/// <summary>Small helpers that the whole game shares.</summary>
public static partial class Utility
{
    // ---------- assets

    /// <summary>If it is missing, that is logged once and something empty takes its place.</summary>
    public static T GetAsset<T>(string bundleName, string assetName) where T : class
        => (AssetBundleManager.Instance.Retrieve(bundleName)?.Bundle ?? Bundle.None).Get<T>(assetName);

    public static T? FindAsset<T>(string bundleName, string assetName) where T : class
        => AssetBundleManager.Instance.Retrieve(bundleName)?.GetAsset<T>(assetName);

    /// <summary>A new copy of a template. Without a parent it is not part of the scene.</summary>
    public static Node GetTemplate(string bundleName, string templateName, Node? parent) => GetAsset<Node>(bundleName, templateName).Copy(parent);

    /// <summary>A copy of a window's template, over all that is open in its layer.</summary>
    public static Node OpenWindow(string template, ushort layer = GUISystem.LayerDefault)
        => GetTemplate(AssetBundleNames.GUI, template, GUISystem.Instance.GetLayer(layer));

    /// <summary>Plays a sound once, without a position.</summary>
    public static void PlaySound(string name) => SoundSystem.Instance.QuickPlay(SoundType.Sound, GetAsset<SoundClip>(AssetBundleNames.Sound, name));

    // ---------- texts

    /// <summary>The text with this number; a missing one shows as its number.</summary>
    public static string GetText(uint kind) => TextDataManager.Instance.GetText(kind);

    public static string GetText(uint kind, params object[] values) => Fill(GetText(kind), values);

    /// <summary>Puts values into a text's places {0}, {1} ...</summary>
    public static string Fill(string text, params object[] values)
    {
        values = [.. values.Select(value => value is float number ? number.ToText() : value)];
        try { return string.Format(CultureInfo.InvariantCulture, text, values); }
        catch (FormatException)
        {
            Log.Once($"A text has a place that nothing fits: {text}");
            return text;
        }
    }

    public static bool IsStringNull(string? text) => string.IsNullOrEmpty(text) || text.Equals("Null", StringComparison.OrdinalIgnoreCase);

    /// <summary>The text up to its first NUL: names come from the servers in fields of a fixed size.</summary>
    public static string TrimString(string text) => text.IndexOf('\0') is >= 0 and var end ? text[..end] : text;

    public static string GetHexColor(Color color) => $"#{color.R:X2}{color.G:X2}{color.B:X2}{color.A:X2}";

    /// <summary>Text of other players must be escaped before.</summary>
    public static string GetColoredText(Color color, string text) => GetText(TextDefines.TEXT_COLORED_TEXT, GetHexColor(color), text);

    // ---------- widgets

    /// <summary>Gives a button its title and click sound. The hover highlight is the button's own.</summary>
    public static void AssembleStandardButton(Button button, string title)
    {
        button.Node.Add(new ButtonSoundHandler());
        if (button.Node.Find<Text>("Text") is { } text) text.Content = title;
    }

    /// <summary>Puts images and texts into one row in the middle of their parent. Their templates place them by their left edges.</summary>
    public static void CenterAlignGraphics(IReadOnlyList<Drawable> graphics, float space)
    {
        float x = (graphics[0].Node.Parent!.Width - graphics.Sum(Width) - space * (graphics.Count - 1)) / 2;
        foreach (var graphic in graphics)
        {
            graphic.Node.X = x;
            x += Width(graphic) + space;
        }

        static float Width(Drawable graphic) => graphic is Text text ? text.PreferredWidth : graphic.Node.Width;
    }

    // ---------- editions, numbers

    public static bool IsPellGamePublisher(Publisher publisher) => publisher is Publisher.PUB_MB_DEBUG or Publisher.PUB_MB_PELL;
    public static bool IsChannel(string channel, string target) => channel.Equals(target, StringComparison.OrdinalIgnoreCase);

    /// <summary>Adds a battle's value to the sum of all battles, and keeps the highest single one.</summary>
    public static void AddToTotal<T>(ref T sum, ref T most, T value) where T : INumber<T>
    {
        sum += value;
        most = T.Max(most, value);
    }

    /// <summary>Safe division: x / 0 is x, and 0 / 0 is 1.</summary>
    public static float SafeDivide(float a, float b)
    {
        if (!MathHelper.Approximately(b, 0)) return a / b;
        return MathHelper.Approximately(a, 0) ? 1 : a;
    }

    public static T RandomPick<T>(T[] candidates) => Game.Random.Pick(candidates);
}
