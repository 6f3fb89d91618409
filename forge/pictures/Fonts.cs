using System.Reflection;

namespace Vorrelund.Forge;

/// <summary>Takes the Latin font out of a package, so that letters are equally wide on every system.</summary>
internal static class Fonts
{
    private const string Package = "Avalonia.Fonts.Inter.dll", List = "!AvaloniaResources";
    private static readonly string[] sWeights = ["Regular", "Medium", "SemiBold", "Bold"];

    public static IEnumerable<Product> Unpack(ContentFolder content)
    {
        if (content.Named("theme.xml").FirstOrDefault() is not { } theme) yield break;
        foreach (var weight in sWeights)
            yield return new Product($"resources/fonts/Inter-{weight}.ttf", theme.Line(1), "", () => Read(weight));
    }

    /// <summary>
    /// Reads a font file. The package's list begins with its own length, then each file's name, place and length; the files follow it.
    /// </summary>
    public static byte[] Read(string weight)
    {
        string file = $"/Assets/Inter-{weight}.ttf";
        using var package = new MemoryStream();
        typeof(Fonts).Assembly.GetManifestResourceStream(Package)!.CopyTo(package);
        using var list = new BinaryReader(Assembly.Load(package.ToArray()).GetManifestResourceStream(List)!);
        int length = list.ReadInt32();
        list.ReadInt32();
        for (int left = list.ReadInt32(); left > 0; left--)
        {
            string name = list.ReadString();
            int place = list.ReadInt32(), size = list.ReadInt32();
            if (name != file) continue;
            list.BaseStream.Position = sizeof(int) + length + place;
            return list.ReadBytes(size);
        }
        throw new FileNotFoundException($"{Package} has no {file}");
    }
}
