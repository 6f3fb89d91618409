using System.Globalization;
using System.Text.RegularExpressions;

namespace Vorrelund.Engine;

/// <summary>
/// Chooses a figure's clips by what the game tells its Animator. It is a text file, NAME.graph:
///
/// <code>
///     names Weapon   0 Bare, 1 Pistol, 2 Rifle       for {Weapon} in the names of clips
///
///     layer                                          moves the whole figure
///         Dead            when Dead    blend 0.1
///         {Weapon}_Run    when Run                   with a 2 for Weapon: Rifle_Run, or else Run
///         {Weapon}_Idle
///
///     layer Bone_Spine                               lies over the first, from this bone on
///         -               when Dead                  leaves it to the first
///         {Weapon}_Fire   on Fire                    once through, whenever Fire is triggered
///         Reload          when Reloading, Weapon > 0
///
///     layer Bone_Spine added                         adds what its clips change since their beginning, whatever the layers below do
///         Wound           on Wound
/// </code>
///
/// Each layer plays its first line whose conditions hold. Conditions: Run, not Run, Weapon = 2, Weapon &lt; 100, Weapon > 100.
/// A line may add numbers: "blend 0.2", the seconds that the change to a line takes; "hold 0.4", how long a clip stays at its end before it is over;
/// "pace 6", for clips that walk: made for so many units a second, they keep step with the ground. What follows a # is for people.
/// </summary>
public sealed partial class AnimationGraph
{
    internal const float UsualBlend = 0.15f;

    internal GraphLayer[] Layers { get; private init; } = [];

    internal static AnimationGraph Read(string text)
    {
        var names = new Dictionary<string, Dictionary<int, string>>();
        var layers = new List<(string? Bone, bool Added, List<GraphLine> Lines)>();
        int number = 0;
        foreach (var whole in text.Split('\n'))
        {
            number++;
            var words = new Queue<string>(Words().Matches(whole.Split('#')[0]).Select(word => word.Value));
            if (words.Count == 0) continue;
            try
            {
                if (words.Peek() == "names") ReadNames(words, names);
                else if (words.Peek() == "layer")
                {
                    var bone = words.Skip(1).FirstOrDefault();
                    bool added = words.Contains("added");
                    layers.Add((bone, added, []));
                }
                else if (layers.Count == 0) throw new FormatException("a clip needs a layer above it");
                else layers[^1].Lines.Add(ReadLine(words, names));
            }
            catch (Exception error) when (error is FormatException or InvalidOperationException or OverflowException)
            {
                var why = error is FormatException ? error.Message : "something is missing";
                throw new InvalidDataException($"line {number}, \"{whole.Trim()}\": {why}");
            }
        }
        return new AnimationGraph { Layers = [.. layers.Select(layer => new GraphLayer(layer.Bone, layer.Added, [.. layer.Lines]))] };
    }

    /// <summary>Reads a line such as "names Weapon 0 Bare, 1 Pistol".</summary>
    private static void ReadNames(Queue<string> words, Dictionary<string, Dictionary<int, string>> names)
    {
        words.Dequeue();
        var known = names[words.Dequeue()] = [];
        do
        {
            int value = Number(words.Dequeue());
            known[value] = words.Dequeue();
        }
        while (words.TryDequeue(out _));        // a comma
    }

    private static GraphLine ReadLine(Queue<string> words, Dictionary<string, Dictionary<int, string>> names)
    {
        var line = new GraphLine(words.Dequeue());
        if (Placeholder().Match(line.Clip) is { Success: true } place)
        {
            var value = place.Groups["value"].Value;
            if (!names.TryGetValue(value, out var known)) throw new FormatException($"there are no names for {value}");
            line = line with
            {
                Clip = line.Clip.Replace(place.Value, ""),
                Value = value,
                Variants = known.ToDictionary(pair => pair.Key, pair => line.Clip.Replace($"{{{value}}}", pair.Value)),
            };
        }
        while (words.TryDequeue(out var word))
            line = word switch
            {
                "on" => line with { Trigger = words.Dequeue() },
                "when" => line with { Conditions = [.. ReadConditions(words)] },
                "blend" => line with { Blend = Fraction(words.Dequeue()) },
                "hold" => line with { Hold = Fraction(words.Dequeue()) },
                "pace" => line with { Pace = Fraction(words.Dequeue()) },
                _ => throw new FormatException($"\"{word}\" means nothing here"),
            };
        return line;
    }

    private static IEnumerable<Condition> ReadConditions(Queue<string> words)
    {
        while (true)
        {
            var word = words.Dequeue();
            if (word == "not") yield return new Condition(words.Dequeue(), '=', 0);
            else if (words.TryPeek(out var sign) && sign is "=" or "<" or ">")
            {
                words.Dequeue();
                yield return new Condition(word, sign[0], Number(words.Dequeue()));
            }
            else yield return new Condition(word, '!', 0);
            if (!words.TryPeek(out var next) || next != ",") yield break;
            words.Dequeue();
        }
    }

    /// <summary>A {value} in a clip's name, with the underscore that joins it to the rest.</summary>
    [GeneratedRegex("{(?<value>[^}]+)}_|_{(?<value>[^}]+)}")]
    private static partial Regex Placeholder();

    [GeneratedRegex("[^\\s,=<>]+|[,=<>]")]
    private static partial Regex Words();

    private static float Fraction(string word) => float.Parse(word, CultureInfo.InvariantCulture);
    private static int Number(string word) => int.Parse(word, CultureInfo.InvariantCulture);

    internal sealed record GraphLayer(string? Bone, bool Added, GraphLine[] Lines);

    internal sealed record GraphLine(string Clip)
    {
        public string? Trigger { get; init; }
        public Condition[] Conditions { get; init; } = [];
        public float Blend { get; init; } = UsualBlend;
        public float Hold { get; init; }
        public float Pace { get; init; }

        /// <summary>The clip's name for each number that Value may have.</summary>
        public Dictionary<int, string>? Variants { get; init; }
        public string Value { get; init; } = "";

        public Clip? ClipFrom(ClipSet clips, int value) => clips.Find(Variants?.GetValueOrDefault(value) ?? Clip) ?? clips.Find(Clip);
    }

    internal readonly record struct Condition(string Value, char Sign, int Number)
    {
        public bool Holds(int value) => Sign switch { '=' => value == Number, '<' => value < Number, '>' => value > Number, _ => value != Number };
    }
}
