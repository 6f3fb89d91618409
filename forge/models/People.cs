namespace Vorrelund.Forge;

/// The people of the game and its scenes.
internal static class People
{
    public static readonly Person Ranger = new()
    {
        Build = 0.3f, HairColor = "3B271B", Shirt = "6E7B52", Trim = "4B5638", Trousers = "6B5B45", Boots = "4A3021", Sleeve = 0.88f,
        Vest = "8C7448", Scarf = "C98A2E", Gloves = "3A3A3C",
    };
    public static readonly Person Scout = new()
    {
        Female = true, HairColor = "8A4420", Hair = Hairstyles.Tail, Eyes = "3E6B4A", Shirt = "B4523A", Trim = "7E3426", Trousers = "39435A",
            Boots = "4A3325", Sleeve = 0.64f,
        Vest = "4A4F57", Cap = "39435A", Gloves = "3A3A3C",
    };
    public static readonly Person Mechanic = new()
    {
        Build = 0.8f, Skin = "8F5B3E", HairColor = "1E1714", Hair = Hairstyles.Cropped, Shirt = "3F6F7A", Trim = "2C4E57", Trousers = "5A554C",
            Boots = "3A2C20", Sleeve = 0.46f, Beanie = "C9642E",
    };
}
