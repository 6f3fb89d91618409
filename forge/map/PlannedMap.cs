using System.Runtime.CompilerServices;

namespace Vorrelund.Forge;

/// <summary>
/// A plan.txt, and the map that it becomes when something of it has to be made. The things that can stand on maps are in things.txt.
/// </summary>
internal sealed class PlannedMap
{
    private static readonly ConditionalWeakTable<ContentFolder, PlannedMap[]> sAll = [];

    private readonly SourceFile mPlan;
    private readonly Lazy<MapLayout> mLayout;

    private PlannedMap(SourceFile plan, ThingBook book)
    {
        (mPlan, Book) = (plan, book);
        mLayout = new(() => new MapLayout(plan, book));
    }

    /// <summary>All planned maps. All recipes get the same ones, so that each map is laid out once.</summary>
    public static PlannedMap[] All(ContentFolder content) => sAll.GetValue(content, _ =>
    {
        if (content.Take("things.txt").FirstOrDefault() is not { } things) return [];
        var book = new ThingBook(things);
        return [.. content.Take("plan.txt").Select(plan => new PlannedMap(plan, book))];
    });

    /// <summary>The scene's name, and that of its bundle.</summary>
    public string Name => mPlan.Bundle;
    public ThingBook Book { get; }

    /// <summary>All that the map is made from: its key in the forge's store.</summary>
    public string Key => mPlan.Text + Book.Text;
    public MapLayout Layout => mLayout.Value;

    /// <summary>Makes a model of the book, which needs no plan.</summary>
    public Product Make(string path, string thing) => new(path, mPlan.Line(1), Book.Text, () => GlbWriter.Write(Book[thing].MakeModel()));
    public Product Make(string path, Func<MapLayout, byte[]> make) => new(path, mPlan.Line(1), Key, () => make(Layout));
}
