namespace Vorrelund.Forge;

/// All that the forge can make. Each stands with the folder of its code: when a file there changes, its products are made anew.
internal static class RecipeBook
{
    public static readonly (string Code, Recipe Recipe)[] All =
    [
        ("models", ModelList.Make),
        ("models", ModelPictures.Make),
        ("sound", SoundList.Make),
        ("tables", TableList.Make),
        ("pictures", Glyphs.Collect),
        ("pictures", Drawings.Draw),
        ("pictures", Fonts.Unpack),
    ];
}
