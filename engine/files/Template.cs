using System.Collections.Concurrent;
using System.Reflection;

namespace Vorrelund.Engine;

/// <summary>
/// Reads windows, effects and scenes from XML into a node without a parent.
/// An element is a plain word of the tables ("node" or "scene", "image", "camera"), a definition of the file or of the theme,
/// or a copy of another template or model. Whatever is wrong is logged with its place and left out.
/// </summary>
internal static class Template
{
    public static Node Read(string name, string xml, Bundle bundle)
    {
        var file = new TemplateFile(name + ".xml", xml, bundle);
        var node = Build(file.Expand(file.Root), file);
        node.Name = Path.GetFileName(name);
        return node;
    }

    private static Node Build(TemplatePart part, TemplateFile file)
    {
        var node = part.Model?.Copy(null) ?? new Node("", null);
        node.Name = part.Find("name")?.Text ?? part.Name;
        if (TemplateWords.Element(part.Kind) is { } element)
        {
            if (element.OfWindows) node.BecomeWidget();
            node.Add(element.Make());
        }
        NodeAttributes.Place(node, part);

        foreach (var child in part.Children) Build(child, file).Parent = child.Find("on") is { } on ? Under(node, on) : node;
        // Attributes that make a component go first: usable="no" needs the button.
        Apply(node, part, making: true);
        Apply(node, part, making: false);
        foreach (var (path, value) in part.Below)
        {
            if (node.Find(path) is { } below) Apply(below, value);
            else value.Fail($"has no child \"{path}\"");
        }
        foreach (var component in part.Components) AddComponent(node, component);
        return node;
    }

    /// <summary>&lt;Rifle on="Hand"/> hangs on that node of the model above it, at any depth.</summary>
    private static Node Under(Node model, TemplateValue on)
    {
        if (model.Search(on.Text) is { } found) return found;
        on.Fail($"there is no node \"{on.Text}\"");
        return model;
    }

    private static void Apply(Node node, TemplatePart part, bool making)
    {
        foreach (var value in part.Values)
            if (TemplateWords.Makes(value.Name) == making && value.Name != "on" && !NodeAttributes.Placing.Contains(value.Name)) Apply(node, value);
    }

    private static void Apply(Node node, TemplateValue value)
    {
        try { TemplateWords.Apply(node, value); }
        catch (FormatException error) { value.Fail(error.Message); }
    }

    // ---------- components of the game

    private static readonly ConcurrentDictionary<Assembly, Dictionary<string, Type>> sClasses = new();

    /// <summary>The components of the program and of those that it uses: the gallery opens scenes with the game's components.</summary>
    private static Dictionary<string, Type> FindClasses(Assembly program)
        => new[] { program }.Concat(program.GetReferencedAssemblies().Select(Assembly.Load))
            .Where(part => part.GetReferencedAssemblies().Any(name => name.Name == typeof(Component).Assembly.GetName().Name))
            .SelectMany(part => part.GetTypes()).Where(type => type.IsSubclassOf(typeof(Component)) && !type.IsAbstract)
            .DistinctBy(type => type.Name).ToDictionary(type => type.Name);

    /// <summary>Adds &lt;component class="Doorway" mWidth="3"/>: a component by its class, with its public fields.</summary>
    private static void AddComponent(Node node, IReadOnlyList<TemplateValue> values)
    {
        var name = values.First(value => value.Name == "class");
        var classes = sClasses.GetOrAdd(Game.Current.Program, FindClasses);
        if (!classes.TryGetValue(name.Text, out var found))
        {
            name.Fail($"there is no component {name.Text}");
            return;
        }
        var component = (Component)Activator.CreateInstance(found, nonPublic: true)!;
        foreach (var value in values)
        {
            if (value.Name == "class") continue;
            if (found.GetField(value.Name) is not { } field) value.Fail($"{name.Text} has no public field {value.Name}");
            else
            {
                try { field.SetValue(component, value.As(field.FieldType, node)); }
                catch (FormatException error) { value.Fail(error.Message); }
            }
        }
        node.Add(component);
    }
}
