using System.Globalization;

namespace Vorrelund.Forge;

/// <summary>A pitch that may move, written "5600>400".</summary>
internal readonly record struct Course(float From, float To)
{
    public float At(float seconds, float glide) => From == To ? From : To + (From - To) * MathF.Exp(-seconds / glide);
    public static Course operator *(Course course, float factor) => new(course.From * factor, course.To * factor);
}

/// <summary>One line of a recipe, such as "noise 200-6400>700 for 90ms gain 2". The words are explained at the top of sounds.txt.</summary>
internal sealed class SoundLine
{
    private static readonly string[] sWords = ["for", "hold", "gain", "at", "rise", "glide", "left", "right", "times", "within", "beat", "loose"];

    private readonly Dictionary<string, float> mValues = [];

    public SoundLine(SourceLine source)
    {
        Source = source;
        var words = source.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Kind = words[0];
        int next = 1;
        if (words.Length > 1 && !sWords.Contains(words[1]))
        {
            Pitches = [.. words[1].Split('-', ',').Select(ReadCourse)];
            next++;
        }
        for (; next < words.Length; next += 2)
        {
            if (!sWords.Contains(words[next])) throw source.Wrong($"\"{words[next]}\" is no word of a sound");
            if (next + 1 == words.Length) throw source.Wrong($"\"{words[next]}\" needs a value");
            mValues[words[next]] = NumberOf(source, words[next + 1]);
        }
    }

    public SourceLine Source { get; }
    public string Kind { get; }

    /// <summary>The pitches after the kind: one, the two ends of a range, or several that sound together.</summary>
    public Course[] Pitches { get; } = [];

    /// <summary>The notes from the lines below that begin with "|", such as "C#5"; several at once are joined by "+", and "." is a rest.</summary>
    public List<string> Notes { get; } = [];

    /// <summary>The value after a word such as "gain", or `unset` if the line lacks the word. Times are in seconds.</summary>
    public float Value(string word, float unset) => mValues.GetValueOrDefault(word, unset);

    /// <summary>The pitch of a note such as "C#5", in hertz.</summary>
    public float PitchOf(string note)
    {
        int key = note.Length is 2 or 3 ? "C D EF G A B".IndexOf(note[0]) : -1;
        if (key < 0 || note.Length == 3 && note[1] != '#' || !char.IsAsciiDigit(note[^1])) throw Source.Wrong($"\"{note}\" is no note");
        int halfTonesFromA4 = key + (note[1] == '#' ? 1 : 0) - 9 + 12 * (note[^1] - '4');
        return 440 * MathF.Pow(2, halfTonesFromA4 / 12f);
    }

    private Course ReadCourse(string text)
    {
        var ends = text.Split('>');
        return new Course(NumberOf(Source, ends[0]), NumberOf(Source, ends[^1]));
    }

    /// <summary>A plain number, or a time such as "50ms" in seconds.</summary>
    public static float NumberOf(SourceLine line, string text)
    {
        string digits = text;
        float unit = 1;
        if (text.EndsWith("ms"))
        {
            digits = text[..^2];
            unit = 0.001f;
        }
        else if (text.EndsWith('s')) digits = text[..^1];
        if (!float.TryParse(digits, NumberStyles.Float, CultureInfo.InvariantCulture, out float number)) throw line.Wrong($"\"{text}\" is no number");
        return number * unit;
    }
}
