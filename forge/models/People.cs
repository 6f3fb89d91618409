/*
 * Describes the people as recipes, which Person.Make turns into models. A base person is written
 * out in full, and the variants in All are copies that name only what differs. What a recipe
 * leaves out comes from the defaults in Person.
 */
namespace Vorrelund.Forge;

/// <summary>The people of the game and its scenes.</summary>
internal static class People
{
    /// <summary>
    /// The base people must stand above All: static fields are set from top to bottom, and All
    /// copies them while it is being filled.
    /// </summary>
    private static readonly Person sRanger = new()
    {
        Build = 0.3f, HairColor = "3B271B", Shirt = "6E7B52", Trim = "4B5638", Trousers = "6B5B45", Boots = "4A3021", Sleeve = 0.88f,
        Vest = "8C7448", Scarf = "C98A2E", Gloves = "3A3A3C",
    };
    private static readonly Person sScout = new()
    {
        Female = true, HairColor = "8A4420", Hair = Hairstyles.Tail, Eyes = "3E6B4A", Shirt = "B4523A", Trim = "7E3426", Trousers = "39435A",
            Boots = "4A3325", Sleeve = 0.64f,
        Vest = "4A4F57", Cap = "39435A", Gloves = "3A3A3C",
    };
    /// <summary>
    /// The sleeve of 0.46 ends just above the elbow at 0.52. A build of 0.8 puts the shoulders at
    /// 0.43 + 0.016 = 0.446.
    /// </summary>
    private static readonly Person sMechanic = new()
    {
        Build = 0.8f, Skin = "8F5B3E", HairColor = "1E1714", Hair = Hairstyles.Cropped, Shirt = "3F6F7A", Trim = "2C4E57", Trousers = "5A554C",
            Boots = "3A2C20", Sleeve = 0.46f, Beanie = "C9642E",
    };
    private static readonly Person sMedic = new()
    {
        Female = true, Build = -0.2f, Skin = "C98B62", HairColor = "1F1714", Hair = Hairstyles.Tail, Eyes = "3A2A1E", Shirt = "E9E2D2",
            Trim = "B8443A", Trousers = "5C6B70", Boots = "6A4A33", Sleeve = 0.46f,
        Vest = "B8443A", Gloves = "DAD3C4",
    };
    private static readonly Person sGunner = new()
    {
        Build = 1, Skin = "D99A70", HairColor = "6B6460", Hair = Hairstyles.Cropped, Eyes = "4F6470", Shirt = "4A4D50", Trim = "2F3133",
            Trousers = "4D5240", Boots = "26221F", Sleeve = 0.3f,
        Vest = "5B6340", Gloves = "2B2B2D", Scarf = "7B2F2A",
    };
    /// <summary>
    /// Wears a scarf but no vest; Person.Make still adds the part named Vest, as either of the two
    /// is enough.
    /// </summary>
    private static readonly Person sHunter = new()
    {
        Female = true, Build = 0.1f, Skin = "F0BC96", HairColor = "D9B36A", Hair = Hairstyles.Tail, Eyes = "3F6C8C", Shirt = "4F6B57",
            Trim = "37503F", Trousers = "6E5638", Boots = "3F2A1C", Sleeve = 0.88f,
        Scarf = "DCCFA6", Gloves = "5B3F29",
    };

    /// <summary>The people, by the names of their models. Each also has a model of eyes that blink, NAME_Eyes.</summary>
    public static readonly Dictionary<string, Person> All = new()
    {
        ["Ranger"] = sRanger,
        ["Ranger_Winter"] = sRanger with { Shirt = "DCE2E4", Trim = "9AA9B0", Trousers = "8D979C", Vest = "B9C3C6", Beanie = "B4523A" },
        ["Scout"] = sScout,
        ["Scout_Harvest"] = sScout with { Shirt = "D9A441", Trim = "8E6424", Trousers = "6B4A30", Vest = "7B5A33", Cap = "8A3F2A" },
        ["Mechanic"] = sMechanic,
        ["Mechanic_Harbour"] = sMechanic with { Shirt = "E8E4D8", Trim = "2F4B6B", Trousers = "2F4B6B", Beanie = "2B3D55", Vest = "E0A030" },
        ["Medic"] = sMedic,
        ["Medic_Nurse"] = sMedic with { Shirt = "8FC2C4", Trim = "F3F1EC", Trousers = "8FC2C4", Vest = null, Cap = "F3F1EC" },
        ["Gunner"] = sGunner,
        ["Gunner_Tyrant"] = sGunner with { Costume = Costumes.Tyrant },
        ["Hunter"] = sHunter,
        ["Hunter_FireDrake"] = sHunter with { Costume = Costumes.FireDrake },
    };
}
