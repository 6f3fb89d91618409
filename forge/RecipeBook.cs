namespace Vorrelund.Forge;

/// <summary>All recipes of the forge, each with the folders of its code: when a file there changes, the recipe's products are made anew.</summary>
internal static class RecipeBook
{
    public static readonly (string Code, Recipe Recipe)[] All =
    [
        ("models engine", ModelList.Make),
        ("models engine", ModelPictures.Make),
        ("map engine", MapList.MakeScenes),
        ("map models engine", MapList.MakeModels),
        ("sound", SoundList.Make),
        ("tables", TableList.Make),
        ("map tables engine", Starts.Make),
        ("pictures", Glyphs.Collect),
        ("pictures", Drawings.Draw),
        ("pictures", Fonts.Unpack),
    ];
}
