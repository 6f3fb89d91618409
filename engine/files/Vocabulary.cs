using System.Collections;

namespace Vorrelund.Engine;

/// Words that templates understand: elements that are a component, and attributes that set something.
/// Each area of the engine has such a table of its own; a new word is a new line there.
internal sealed class Vocabulary(bool ofWindows = false) : IEnumerable
{
    public sealed record ElementWord(Func<Component> Make, bool OfWindows);
    public sealed record AttributeWord(Type On, Func<Component>? Make, Action<object, TemplateValue> Set);

    private readonly Dictionary<string, ElementWord> mElements = [];
    private readonly Dictionary<string, List<AttributeWord>> mAttributes = [];

    /// An element that is a node with this component.
    public void Add(string element, Func<Component> make) => mElements.Add(element, new(make, ofWindows));

    /// An attribute of all nodes.
    public void Add(string attribute, Action<Node, TemplateValue> set) => Put(attribute, new(typeof(Node), null, (on, value) => set((Node)on, value)));

    /// An attribute of nodes with such a component.
    public void Add<T>(string attribute, Action<T, TemplateValue> set) where T : Component
        => Put(attribute, new(typeof(T), null, (on, value) => set((T)on, value)));

    /// An attribute that gives the node such a component, unless it says "no".
    public void Add<T>(string attribute, Func<T> make, Action<T, TemplateValue> set) where T : Component
        => Put(attribute, new(typeof(T), make, (on, value) => set((T)on, value)));

    private void Put(string attribute, AttributeWord word)
    {
        if (!mAttributes.TryGetValue(attribute, out var words)) mAttributes[attribute] = words = [];
        words.Add(word);
    }

    public IEnumerator GetEnumerator() => mAttributes.Keys.GetEnumerator();

    public ElementWord? Element(string name) => mElements.GetValueOrDefault(name);
    public IReadOnlyList<AttributeWord> Attribute(string name) => mAttributes.TryGetValue(name, out var words) ? words : [];
}

/// All tables together.
internal static class TemplateWords
{
    private static readonly Vocabulary[] sTables = [NodeAttributes.Words, WidgetAttributes.Words, WorldAttributes.Words];

    public static Vocabulary.ElementWord? Element(string name)
    {
        foreach (var table in sTables)
            if (table.Element(name) is { } word) return word;
        return null;
    }

    /// Does the attribute give its node a component?
    public static bool Makes(string attribute) => Attribute(attribute).Any(word => word.Make != null);

    /// One word may mean something to several components: the first that the node has takes it, and only then one that it could get.
    public static void Apply(Node node, TemplateValue value)
    {
        var words = Attribute(value.Name).ToArray();
        foreach (var word in words)
        {
            object? on = word.On == typeof(Node) ? node : node.Components.ToArray().FirstOrDefault(word.On.IsInstanceOfType);
            if (on == null) continue;
            word.Set(on, value);
            return;
        }
        if (words.FirstOrDefault(word => word.Make != null) is not { } maker) throw new FormatException(words.Length > 0 ? "means nothing here" : "unknown attribute");
        if (value.Text != "no") maker.Set(node.Add(maker.Make!()), value);
    }

    private static IEnumerable<Vocabulary.AttributeWord> Attribute(string name) => sTables.SelectMany(table => table.Attribute(name));
}
