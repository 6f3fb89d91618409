/*
 * Indexes the lines of a plan file by kind and name, and builds a thing from its line when it is
 * first asked for. The constructor fills the index once; later calls only read it. Building can
 * come back to the indexer, for a house's leaf or for a part that repeats another thing.
 */
using System.Collections.Concurrent;
using System.Globalization;
using Vorrelund.Engine;

namespace Vorrelund.Forge;

/// <summary>All things, groups, house styles and colours that plans can name, out of things.txt.</summary>
internal sealed class ThingBook
{
    private readonly Dictionary<string, PlanLine> mLines = [];
    private readonly ConcurrentDictionary<string, Lazy<Thing>> mThings = new();

    public ThingBook(SourceFile file)
    {
        Text = file.Text;
        foreach (var line in PlanLine.Read(file))
            if (!mLines.TryAdd($"{line.Kind} {line.Word}", line)) throw line.Wrong($"there are two of {line.Kind} {line.Word}");
    }

    public string Text { get; }
    public IEnumerable<string> Names => mLines.Values.Where(line => line.Kind is "thing" or "house").Select(line => line.Word);

    public PlanLine Find(string kind, PlanLine user) => Find(kind, user.Word) ?? throw user.Wrong($"there is no {kind} \"{user.Word}\"");
    public PlanLine? Find(string kind, string name) => mLines.GetValueOrDefault($"{kind} {name}");

    /// <summary>
    /// GetOrAdd may make several Lazy objects in a race, but only the stored one runs, so callers
    /// share one Thing. A thing that needs itself while it is built makes Lazy throw.
    /// </summary>
    public Thing this[string name] => mThings.GetOrAdd(name, _ => new(() =>
    {
        var line = Find("house", name) ?? Find("thing", name) ?? throw new ArgumentException($"there is no thing \"{name}\"");
        var thing = new Thing(line, this);
        if (thing.IsHouse) HouseBuilder.Build(thing);
        ThingParts.AddTo(thing, this);
        return thing;
    })).Value;

    /// <summary>The colours of a name. Without a name they are white.</summary>
    public Color[] Colours(string name)
    {
        if (name == "") return [Color.White];
        var line = Find("colours", name) ?? throw new ArgumentException($"there are no colours \"{name}\"");
        return [.. line.Words.Skip(1).Select(Parse)];
    }

    private static Color Parse(string word)
    {
        // 6F775C gives red 111, green 119 and blue 92.
        int value = int.Parse(word, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture);
        return new Color((byte)(value >> 16), (byte)(value >> 8), (byte)value);
    }
}
