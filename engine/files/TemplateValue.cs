using System.Globalization;
using System.Numerics;
using System.Xml.Linq;

namespace Vorrelund.Engine;

/// <summary>An attribute of a template, read as whatever the one who uses it needs.</summary>
internal sealed record TemplateValue(string Name, XAttribute Source, TemplateFile File)
{
    private static readonly Dictionary<Type, Func<TemplateValue, object>> sConverters = new()
    {
        [typeof(string)] = value => value.Text,
        [typeof(float)] = value => value.Number,
        [typeof(int)] = value => value.Whole,
        [typeof(uint)] = value => value.WholeNumber<uint>(),
        [typeof(ushort)] = value => value.WholeNumber<ushort>(),
        [typeof(bool)] = value => value.Yes,
        [typeof(Vector2)] = value => value.Pair,
        [typeof(Vector3)] = value => value.Vector,
        [typeof(Color)] = value => value.Color,
        [typeof(Texture)] = value => value.Texture,
    };

    public string Text => Source.Value;
    public string[] Words => Text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
    public float Number => ParseNumber(Text);
    public int Whole => WholeNumber<int>();
    public float[] Numbers => [.. Words.Select(ParseNumber)];
    public Color Color => File.Color(Text);
    public Texture Texture => File.Texture(Text);

    public bool Yes => Text switch
    {
        "yes" => true,
        "no" => false,
        _ => throw Wrong("is neither yes nor no"),
    };

    /// <summary>One number stands for both.</summary>
    public Vector2 Pair => Numbers switch
    {
        [var both] => new(both),
        [var x, var y] => new(x, y),
        _ => throw Wrong("is neither one number nor two"),
    };

    /// <summary>One number stands for all three.</summary>
    public Vector3 Vector => Numbers switch
    {
        [var all] => new(all),
        [var x, var y, var z] => new(x, y, z),
        _ => throw Wrong("is neither one number nor three"),
    };

    public T One<T>() where T : struct, Enum => (T)OneOf(typeof(T));

    /// <summary>
    /// For the public field of a component. A node is given by its path below the component's own, another component by its node's;
    /// commas part several.
    /// </summary>
    public object As(Type type, Node node)
    {
        if (sConverters.TryGetValue(type, out var convert)) return convert(this);
        if (type.IsEnum) return OneOf(type);
        if (type.GetElementType() is not { } each) return Below(type, Text, node);
        var paths = Text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        var all = Array.CreateInstance(each, paths.Length);
        for (int i = 0; i < paths.Length; i++) all.SetValue(Below(each, paths[i], node), i);
        return all;
    }

    private static object Below(Type type, string path, Node node)
    {
        if (type != typeof(Node) && !type.IsSubclassOf(typeof(Component)))
            throw new FormatException($"a {type.Name} cannot be written in a template");
        var below = node.Find(path) ?? throw new FormatException($"has no child \"{path}\"");
        if (type == typeof(Node)) return below;
        foreach (var component in below.Components)
            if (type.IsInstanceOfType(component)) return component;
        throw new FormatException($"\"{path}\" has no {type.Name}");
    }

    public void Fail(string why) => File.Fail(Source, $"{Source.Name}=\"{Text}\": {why}");

    public static float ParseNumber(string text)
        => float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number : throw new FormatException($"\"{text}\" is no number");

    private T WholeNumber<T>() where T : IBinaryInteger<T>
        => T.TryParse(Text, CultureInfo.InvariantCulture, out var number) ? number : throw Wrong("is no whole number");

    private object OneOf(Type type)
        => Enum.TryParse(type, Text, ignoreCase: true, out var value) ? value : throw Wrong($"is none of {string.Join(", ", Enum.GetNames(type))}");

    private FormatException Wrong(string why) => new($"\"{Text}\" {why}");
}
