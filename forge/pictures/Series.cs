using System.Globalization;
using System.Text.RegularExpressions;

namespace Vorrelund.Forge;

/// <summary>
/// One drawing for many pictures. "Coin_{0-2}.svg" makes Coin_0, Coin_1 and Coin_2, "{Red,Blue}Flag.svg" makes RedFlag and BlueFlag.
/// In its text {0:red|green|blue} is another word for each member of the first row, and {0:5>9>5} a value that moves from 5 to 9 and back
/// along it; {1:...} goes by the second row.
/// </summary>
internal static partial class Series
{
    public static IEnumerable<(string Path, string Text)> Of(string path, string text)
    {
        var rows = Row().Matches(path).Select(match => Members(match.Groups[1].Value)).ToArray();
        if (rows.Length == 0) return [(path, text)];

        IEnumerable<int[]> all = [[]];
        foreach (var row in rows) all = all.SelectMany(_ => Enumerable.Range(0, row.Length), (steps, step) => (int[])[.. steps, step]);
        return all.Select(steps =>
        {
            int next = 0;
            var name = Row().Replace(path, _ =>
            {
                var member = rows[next][steps[next]];
                next++;
                return member;
            });
            return (name, Place().Replace(text, place =>
            {
                int row = int.Parse(place.Groups[1].Value);
                return Value(place.Groups[2].Value, steps[row], rows[row].Length);
            }));
        });
    }

    private static string[] Members(string row)
    {
        if (row.Split('-') is not [var from, var to]) return row.Split(',');
        int first = int.Parse(from);
        return [.. Enumerable.Range(first, int.Parse(to) - first + 1).Select(number => number.ToString(CultureInfo.InvariantCulture))];
    }

    private static string Value(string words, int step, int steps)
    {
        if (!words.Contains('>')) return words.Split('|')[step];
        var values = words.Split('>').Select(word => float.Parse(word, CultureInfo.InvariantCulture)).ToArray();
        float at = step * (values.Length - 1f) / (steps - 1);
        int before = Math.Min((int)at, values.Length - 2);
        return float.Lerp(values[before], values[before + 1], at - before).ToString("0.###", CultureInfo.InvariantCulture);
    }

    [GeneratedRegex(@"\{([^}]*)\}")]
    private static partial Regex Row();

    [GeneratedRegex(@"\{(\d):([^}]*)\}")]
    private static partial Regex Place();
}
