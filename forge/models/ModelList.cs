using System.Collections.Concurrent;

namespace Vorrelund.Forge;

/// <summary>A bundle holds the models that its models.txt names, one a line, and those that its scenes name.</summary>
internal static class ModelList
{
    /// <summary>Several bundles may hold the same model; it is made once.</summary>
    private static readonly ConcurrentDictionary<string, Lazy<byte[]>> sMade = new();

    public static IEnumerable<Product> Make(ContentFolder content)
    {
        var listed = content.Take("models.txt").SelectMany(file => file.Lines).Where(line => line.Text != "" && line.Text[0] != '#').ToArray();
        foreach (var line in listed)
            if (!Recipes.All.ContainsKey(line.Text)) throw line.Wrong($"there is no model \"{line.Text}\"");

        // In a scene <Pine/> and <node is="Pine"/> stand for a model, unless a template of the scene's own bundle has that name.
        var placed = content.Named("*.xml").Where(file => file.Xml.Root!.Name == "scene").SelectMany(file => file.Xml.Descendants()
            .Select(element => element.Attribute("is")?.Value ?? element.Name.LocalName).Distinct()
            .Where(Recipes.All.ContainsKey).Select(name => file.Line(1) with { Text = name }));

        return listed.Concat(placed).DistinctBy(line => (line.File.Bundle, line.Text))
            .Select(line => new Product($"{line.File.Bundle}/{line.Text}.glb", line, line.Text, () => Write(line.Text)));
    }

    private static byte[] Write(string name) => sMade.GetOrAdd(name, _ => new(() => GlbWriter.Write(Recipes.Make(name)))).Value;
}
