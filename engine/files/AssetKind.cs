using System.Text;
using SkiaSharp;

namespace Vorrelund.Engine;

/// <summary>Which files a bundle understands, and who reads them.</summary>
internal sealed record AssetKind(string Ending, Type Type, Func<string, byte[], Bundle, object> Read, bool NamesOthers = false)
{
    private static readonly AssetKind[] sAll =
    [
        new(".txt", typeof(string), (_, bytes, _) => Text(bytes)),
        new(".json", typeof(string), (_, bytes, _) => Text(bytes)),
        new(".png", typeof(Texture), (_, bytes, _) => Texture.Read(bytes)),
        new(".ttf", typeof(SKTypeface), (_, bytes, _) => SKTypeface.FromData(SKData.CreateCopy(bytes))),
        new(".jpg", typeof(Texture), (_, bytes, _) => Texture.Read(bytes)),
        new(".wav", typeof(SoundClip), (name, bytes, _) => SoundClip.Read(name + ".wav", bytes)),
        new(".ogg", typeof(SoundClip), (name, bytes, _) => SoundClip.Read(name + ".ogg", bytes)),
        new(".graph", typeof(AnimationGraph), (_, bytes, _) => AnimationGraph.Read(Text(bytes))),
        new(".glb", typeof(Node), (name, bytes, _) => ModelFile.Read(name, bytes)),
        new("theme.xml", typeof(Theme), (_, bytes, bundle) => new Theme(Text(bytes), bundle)),
        new(".xml", typeof(Node), (name, bytes, bundle) => Template.Read(name, Text(bytes), bundle), NamesOthers: true),
    ];

    public static AssetKind? Of(string fileName) => Array.Find(sAll, kind => fileName.EndsWith(kind.Ending, StringComparison.OrdinalIgnoreCase));
    public static string NameOf<T>()
    {
        if (typeof(T) == typeof(string)) return "text";
        return typeof(T) == typeof(Node) ? "template" : typeof(T).Name;
    }

    public static T Empty<T>(string name) where T : class => (T)(object)(typeof(T) switch
    {
        var type when type == typeof(string) => "",
        var type when type == typeof(Texture) => new Texture(1, 1),
        var type when type == typeof(SoundClip) => new SoundClip(),
        var type when type == typeof(AnimationGraph) => new AnimationGraph(),
        _ => new Node(name, null),
    });

    /// <summary>UTF-8; a byte-order mark is left out.</summary>
    public static string Text(ReadOnlySpan<byte> bytes)
        => Encoding.UTF8.GetString(bytes.StartsWith(Encoding.UTF8.Preamble) ? bytes[Encoding.UTF8.Preamble.Length..] : bytes);
}
