/*
 * Finds what a name given to the gallery stands for: an exhibit class of this assembly, a map
 * bundle or a model inside some bundle. Maps are known by their file names alone, while models
 * need the bundles opened, which happens once, at the first use of sBundles.
 */
using System.IO.Compression;
using System.Reflection;

namespace Vorrelund.Gallery;

/// <summary>What ./show can open: exhibits, and whatever maps and models the bundles hold.</summary>
public static class Catalogue
{
    private const string ModelEnding = ".glb", MapStart = "vl_scene_";
    private static readonly string sData = Path.Combine(AppContext.BaseDirectory, "Data");

    private static readonly Dictionary<string, Type> sExhibits = Assembly.GetExecutingAssembly().GetTypes()
        .Where(type => type.IsSubclassOf(typeof(Exhibit)) && type.GetConstructor([]) != null)
        .ToDictionary(type => type.Name[..^nameof(Exhibit).Length], StringComparer.OrdinalIgnoreCase);

    /// <summary>The bundle that holds each model; several may hold the same one.</summary>
    private static readonly Lazy<Dictionary<string, string>> sBundles = new(() => Directory.GetFiles(sData)
        .SelectMany(bundle => ModelsIn(bundle).Select(model => (bundle, model)))
        .DistinctBy(found => found.model, StringComparer.OrdinalIgnoreCase)
        .ToDictionary(found => found.model, found => found.bundle, StringComparer.OrdinalIgnoreCase));

    public static IEnumerable<string> Names => sExhibits.Keys.Order();
    /// <summary>
    /// The file "vl_scene_ember" gives the name "ember".
    /// </summary>
    public static IEnumerable<string> Maps
        => Directory.GetFiles(sData, MapStart + "*").Select(file => Path.GetFileName(file)[MapStart.Length..]).Order();
    public static IEnumerable<string> Models => sBundles.Value.Keys.Order();

    /// <summary>
    /// The order decides when names clash: an exhibit hides a map, and a map hides a model. Maps
    /// are compared in lower case, so their files must be named that way. Returns null when nothing
    /// fits.
    /// </summary>
    public static Exhibit? Find(string name)
    {
        if (sExhibits.TryGetValue(name, out var type)) return (Exhibit)Activator.CreateInstance(type)!;
        if (Maps.Contains(name.ToLowerInvariant())) return new Landscape(MapStart + name.ToLowerInvariant());
        return sBundles.Value.TryGetValue(name, out var bundle) ? new Specimen(bundle, name) : null;
    }

    private static string[] ModelsIn(string bundle)
    {
        // Every file in the data folder is opened as a zip, so one of another kind there throws.
        using var zip = ZipFile.OpenRead(bundle);
        return [.. zip.Entries.Select(entry => entry.FullName).Where(name => name.EndsWith(ModelEnding)).Select(name => name[..^ModelEnding.Length])];
    }
}
