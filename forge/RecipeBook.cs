namespace Vorrelund.Forge;

/// All that the forge can make. Each stands with the folders of its code: when a file there changes, its products are made anew.
internal static class RecipeBook
{
    public static readonly (string Code, Recipe Recipe)[] All =
    [
        ("models", ModelList.Make),
        ("models", ModelPictures.Make),
        ("map", MapList.MakeScenes),
        ("map models", MapList.MakeModels),
        ("sound", SoundList.Make),
        ("tables", TableList.Make),
        ("map tables", Starts.Make),
        ("pictures", Glyphs.Collect),
        ("pictures", Drawings.Draw),
        ("pictures", Fonts.Unpack),
    ];
}
