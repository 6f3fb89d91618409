using System.Globalization;
using System.Text.RegularExpressions;

namespace Vorrelund.Forge;

/// One drawing for many pictures. "Coin_{0-2}.svg" makes Coin_0, Coin_1 and Coin_2. In its text {0:red|green|blue} is another word for each
/// number of the first range, and {0:5>9>5} a value that moves from 5 to 9 and back over the range; {1:...} goes by the second range.
internal static partial class Series
{
    public static IEnumerable<(string Path, string Text)> Of(string path, string text)
    {
        var ranges = Range().Matches(path).Select(match => (From: int.Parse(match.Groups[1].Value), To: int.Parse(match.Groups[2].Value))).ToArray();
        if (ranges.Length == 0) return [(path, text)];

        IEnumerable<int[]> all = [[]];
        foreach (var (from, to) in ranges) all = all.SelectMany(_ => Enumerable.Range(0, to - from + 1), (steps, step) => (int[])[.. steps, step]);
        return all.Select(steps =>
        {
            int next = 0;
            var name = Range().Replace(path, _ => (ranges[next].From + steps[next++]).ToString(CultureInfo.InvariantCulture));
            return (name, Place().Replace(text, place => Value(place, steps, ranges)));
        });
    }

    private static string Value(Match place, int[] steps, (int From, int To)[] ranges)
    {
        int range = int.Parse(place.Groups[1].Value);
        var words = place.Groups[2].Value;
        if (!words.Contains('>')) return words.Split('|')[steps[range]];

        var values = words.Split('>').Select(word => float.Parse(word, CultureInfo.InvariantCulture)).ToArray();
        float at = steps[range] * (values.Length - 1f) / (ranges[range].To - ranges[range].From);
        int before = Math.Min((int)at, values.Length - 2);
        return float.Lerp(values[before], values[before + 1], at - before).ToString("0.###", CultureInfo.InvariantCulture);
    }

    [GeneratedRegex(@"\{(\d+)-(\d+)\}")]
    private static partial Regex Range();

    [GeneratedRegex(@"\{(\d):([^}]*)\}")]
    private static partial Regex Place();
}
