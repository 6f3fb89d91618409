namespace Vorrelund.Forge;

/// Every model that is made here, by name.
internal static class Recipes
{
    public static readonly Dictionary<string, Func<Model>> All = new()
    {
        ["Scout"] = new Person { Female = true, Hair = "7A3F1E", Shirt = "B4523A", Trim = "7E3426", Trousers = "39435A", Boots = "4A3325", Sleeve = 0.62f }.Build,
        ["Crate"] = Camp.Crate,
        ["Pine"] = Woods.Pine,
    };
}
