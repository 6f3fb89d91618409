using System.Collections;

namespace Vorrelund.Engine;

/// <summary>
/// Words that templates understand: elements that are a component, and attributes that set something.
/// Each area of the engine has such a table of its own; a new word is a new line there.
/// </summary>
internal sealed class Vocabulary(bool ofWindows = false) : IEnumerable
{
    public sealed record ElementWord(Func<Component> Make, bool OfWindows);
    public sealed record AttributeWord(Type On, Func<Component>? Make, Action<object, TemplateValue> Set);

    private readonly Dictionary<string, ElementWord> mElements = [];
    private readonly Dictionary<string, List<AttributeWord>> mAttributes = [];

    /// <summary>An element that is a node with this component.</summary>
    public void Add(string element, Func<Component> make) => mElements.Add(element, new(make, ofWindows));

    /// <summary>An attribute of all nodes.</summary>
    public void Add(string attribute, Action<Node, TemplateValue> set)
        => Put(attribute, new(typeof(Node), null, (on, value) => set((Node)on, value)));

    /// <summary>An attribute of nodes with such a component.</summary>
    public void Add<T>(string attribute, Action<T, TemplateValue> set) where T : Component
        => Put(attribute, new(typeof(T), null, (on, value) => set((T)on, value)));

    /// <summary>An attribute that gives the node such a component, unless it says "no".</summary>
    public void Add<T>(string attribute, Func<T> make, Action<T, TemplateValue> set) where T : Component
        => Put(attribute, new(typeof(T), make, (on, value) => set((T)on, value)));

    private void Put(string attribute, AttributeWord word)
    {
        if (!mAttributes.TryGetValue(attribute, out var words)) mAttributes[attribute] = words = [];
        words.Add(word);
    }

    public IEnumerator GetEnumerator() => mAttributes.Keys.GetEnumerator();

    public IReadOnlyDictionary<string, ElementWord> Elements => mElements;
    public IReadOnlyDictionary<string, List<AttributeWord>> Attributes => mAttributes;
}

/// <summary>All tables together.</summary>
internal static class TemplateWords
{
    private static readonly Vocabulary[] sTables = [NodeAttributes.Words, WidgetAttributes.Words, WorldAttributes.Words];
    private static readonly Dictionary<string, Vocabulary.ElementWord> sElements = sTables.SelectMany(table => table.Elements).ToDictionary();
    private static readonly Dictionary<string, Vocabulary.AttributeWord[]> sAttributes = sTables.SelectMany(table => table.Attributes)
        .GroupBy(pair => pair.Key, pair => pair.Value).ToDictionary(group => group.Key, group => group.SelectMany(words => words).ToArray());

    public static Vocabulary.ElementWord? Element(string name) => sElements.GetValueOrDefault(name);

    /// <summary>Does the attribute give its node a component?</summary>
    public static bool Makes(string attribute) => sAttributes.TryGetValue(attribute, out var words) && Array.Exists(words, word => word.Make != null);

    /// <summary>
    /// One word may mean something to several components: the first that the node has takes it, and only then one that it could get.
    /// </summary>
    public static void Apply(Node node, TemplateValue value)
    {
        if (!sAttributes.TryGetValue(value.Name, out var words)) throw new FormatException("unknown attribute");
        foreach (var word in words)
        {
            object? on = word.On == typeof(Node) ? node : Find(node, word.On);
            if (on == null) continue;
            word.Set(on, value);
            return;
        }
        if (Array.Find(words, word => word.Make != null) is not { } maker) throw new FormatException("means nothing here");
        if (value.Text != "no") maker.Set(node.Add(maker.Make!()), value);
    }

    private static Component? Find(Node node, Type type)
    {
        foreach (var component in node.Components)
            if (type.IsInstanceOfType(component)) return component;
        return null;
    }
}
