using System.Runtime.CompilerServices;

namespace Vorrelund.Forge;

/// A plan.txt, and the map that it becomes when something of it has to be made. The things that can stand on maps are in things.txt.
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

    /// All planned maps. All recipes get the same ones, so that each map is laid out once.
    public static PlannedMap[] All(ContentFolder content) => sAll.GetValue(content, _ =>
    {
        if (content.Take("things.txt").FirstOrDefault() is not { } things) return [];
        var book = new ThingBook(things);
        return [.. content.Take("plan.txt").Select(plan => new PlannedMap(plan, book))];
    });

    /// The scene's name, and that of its bundle.
    public string Name => mPlan.Bundle;
    public ThingBook Book { get; }

    /// All that the map is made from: its key in the forge's store.
    public string Key => mPlan.Text + Book.Text;
    public MapLayout Layout => mLayout.Value;

    /// Makes a model of the book, which needs no plan.
    public Product Make(string path, string thing) => new(path, mPlan.Line(1), Book.Text, () => GlbWriter.Write(Book[thing].MakeModel()));
    public Product Make(string path, Func<MapLayout, byte[]> make) => new(path, mPlan.Line(1), Key, () => make(Layout));
}
