namespace Vorrelund.Forge;

/// A bundle's models.txt names the models that the bundle holds, one a line.
internal static class ModelList
{
    public static IEnumerable<Product> Make(ContentFolder content)
    {
        foreach (var line in content.Take("models.txt").SelectMany(file => file.Lines).Where(line => line.Text != "" && line.Text[0] != '#'))
        {
            if (!Recipes.All.TryGetValue(line.Text, out var recipe)) throw line.Wrong($"there is no model \"{line.Text}\"");
            yield return new Product($"{line.File.Bundle}/{line.Text}.glb", line, line.Text, () => GlbWriter.Write(recipe()));
        }
    }
}
