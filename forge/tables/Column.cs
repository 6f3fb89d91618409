using System.Globalization;
using System.Text.RegularExpressions;

namespace Vorrelund.Forge;

/// <summary>A column of a sheet, such as "speed", "(model)", "icon=Icon_{key}", "name+1000000", "rewards*5" or "stats:5".</summary>
internal sealed record Column(string Name, bool IsInTable, char Mark, string Rest)
{
    private static readonly Regex sForm = new(@"^(?<name>\w+|\(\w+\))((?<mark>=)(?<rest>\S+)|(?<mark>\+)(?<rest>\d+)|(?<mark>[*:])(?<rest>\d*))?$");

    public static Column Read(string word, SourceLine line)
    {
        var form = sForm.Match(word);
        if (!form.Success) throw line.Wrong($"\"{word}\" is no column");
        var name = form.Groups["name"].Value;
        return new Column(name.Trim('(', ')'), name[0] != '(', form.Groups["mark"].Value.FirstOrDefault(' '), form.Groups["rest"].Value);
    }

    /// <summary>Takes the values of this column from the queue of a row's values. The kind is that of the row.</summary>
    public string[] Take(Queue<string> values, string kind, SourceLine line)
    {
        switch (Mark)
        {
            case ' ': return [values.TryDequeue(out var value) ? value : throw line.Wrong($"column \"{Name}\" is missing")];
            case '=': return [Rest];
            case '+' when int.TryParse(kind, out int number): return [$"{number + Number}"];
            case '+': throw line.Wrong($"the kind \"{kind}\" is no number");
        }
        string[] all = [.. values];
        values.Clear();
        if (Rest == "") return [$"{all.Length}", .. all];
        if (all.Length > Number) throw line.Wrong($"\"{Name}\" takes at most {Rest}");
        return [.. all, .. Enumerable.Repeat(Mark == '*' ? "0 0 0" : "0 0", Number - all.Length)];
    }

    private int Number => int.Parse(Rest, CultureInfo.InvariantCulture);
}
