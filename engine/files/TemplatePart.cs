namespace Vorrelund.Engine;

/// <summary>The description of one node: an element, merged with the definitions that it uses.</summary>
internal sealed class TemplatePart(string name, string kind)
{
    /// <summary>Its name, unless an attribute gives another.</summary>
    public string Name => name;

    /// <summary>The word of the tables that everything else is laid over.</summary>
    public string Kind => kind;

    /// <summary>The model that is copied in place of a new node.</summary>
    public Node? Model { get; init; }

    public List<TemplateValue> Values { get; } = [];
    public List<TemplatePart> Children { get; } = [];
    public List<IReadOnlyList<TemplateValue>> Components { get; } = [];

    /// <summary>Attributes for children that only the model has.</summary>
    public List<(string Path, TemplateValue Value)> Below { get; } = [];

    /// <summary>Where the children of its uses go; null: here.</summary>
    public TemplatePart? Slot { get; set; }

    public TemplateValue? Find(string attribute) => Values.Find(value => value.Name == attribute);

    /// <summary>A later word holds over an earlier one. Dots lead to children: Icon.sprite="Close".</summary>
    public void Set(string path, TemplateValue value)
    {
        int dot = path.IndexOf('.');
        if (dot < 0)
        {
            int known = Values.FindIndex(other => other.Name == path);
            if (known < 0) Values.Add(value);
            else Values[known] = value;
            return;
        }
        var child = Children.Find(part => (part.Find("name")?.Text ?? part.Name) == path[..dot]);
        if (child != null) child.Set(path[(dot + 1)..], value);
        else if (Model != null) Below.Add((path[..path.LastIndexOf('.')].Replace('.', '/'), value));
        else value.Fail($"has no child \"{path[..dot]}\"");
    }
}
