namespace Vorrelund.Forge;

/// All that the forge can make. Each stands with the folders of its code: when a file there changes, its products are made anew.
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
