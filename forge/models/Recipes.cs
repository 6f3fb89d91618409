namespace Vorrelund.Forge;

/// Every model that is made here, by name.
internal static class Recipes
{
    public static readonly Dictionary<string, Func<Model>> All = new()
    {
        ["Ranger"] = People.Ranger.Make,
        ["Scout"] = People.Scout.Make,
        ["Mechanic"] = People.Mechanic.Make,
        ["Pistol"] = Weapons.Pistol,
        ["Rifle"] = Weapons.Rifle,
        ["Shotgun"] = Weapons.Shotgun,
        ["Sniper"] = Weapons.Sniper,
        ["Backpack"] = Gear.Backpack,
        ["Helmet"] = Gear.Helmet,
        ["Crate"] = Camp.Crate,
        ["Pine"] = Woods.Pine,
    };
}
