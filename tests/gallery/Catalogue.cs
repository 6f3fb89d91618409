using System.Reflection;

namespace Vorrelund.Gallery;

/// What ./show can open.
public static class Catalogue
{
    private static readonly Dictionary<string, Type> sExhibits = Assembly.GetExecutingAssembly().GetTypes()
        .Where(type => type.IsSubclassOf(typeof(Exhibit)) && !type.IsAbstract)
        .ToDictionary(type => type.Name, StringComparer.OrdinalIgnoreCase);

    public static IEnumerable<string> Names => sExhibits.Keys.Order();

    public static Exhibit? Find(string name) => sExhibits.TryGetValue(name, out var type) ? (Exhibit)Activator.CreateInstance(type)! : null;
}
