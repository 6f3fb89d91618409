/*
 * Maps names to functions that build models, and builds each named model at most once, when it is
 * first asked for. The table starts with fixed entries, and the static constructor then adds those
 * derived from the tables of people, outfits, vehicles, chests, hoards, creatures and paints.
 * Filling it only stores functions. Make looks a name up there and keeps the result in sMade, so
 * later calls with that name get the same Model object.
 */
using System.Collections.Concurrent;

namespace Vorrelund.Forge;

/// <summary>Every model that is made here, by name.</summary>
internal static class Recipes
{
    /// <summary>
    /// Names may share a recipe: "Pistol" and "VL_Weapon_Pistol_Wren" both lead to Weapons.Pistol,
    /// yet Make caches by name and so runs it once for each. "Offroader" is looked up in
    /// Vehicles.All while this table is filled, so a missing "Car" there would fail the whole class
    /// and not just that entry.
    /// </summary>
    public static readonly Dictionary<string, Func<Model>> All = new()
    {
        ["Pistol"] = Weapons.Pistol,
        ["Rifle"] = Weapons.Rifle,
        ["Shotgun"] = Weapons.Shotgun,
        ["Sniper"] = Weapons.Sniper,
        ["BlobShadow"] = Gear.BlobShadow,
        ["AttackState"] = Marks.AttackState,
        ["VisionRangeNotice2"] = Marks.VisionRangeNotice,
        ["ThrowIndicator"] = Marks.ThrowIndicator,
        ["TargetNotice"] = Marks.TargetNotice,
        ["DummyCapsule"] = Marks.DummyCapsule,
        ["Backpack"] = Gear.Backpack,
        ["Helmet"] = Gear.Helmet,
        ["VL_Weapon_Pistol_Wren"] = Weapons.Pistol,
        ["VL_Weapon_Rifle_Wayfarer"] = Weapons.Rifle,
        ["VL_Weapon_Shotgun_Ploughman"] = Weapons.Shotgun,
        ["VL_Weapon_SniperRifle_Heron"] = Weapons.Sniper,
        ["VL_Weapon_Pistol_Magpie"] = Weapons.Magpie,
        ["VL_Weapon_Pistol_Linnet"] = Weapons.Linnet,
        ["VL_Weapon_SubmachineGun_Gadfly"] = Weapons.Gadfly,
        ["VL_Weapon_SubmachineGun_Lacewing"] = Weapons.Lacewing,
        ["VL_Weapon_SubmachineGun_Midge"] = Weapons.Midge,
        ["VL_Weapon_Shotgun_Gatekeeper"] = Weapons.Gatekeeper,
        ["VL_Weapon_Shotgun_Bellows"] = Weapons.Bellows,
        ["VL_Weapon_Rifle_Drover"] = Weapons.Drover,
        ["VL_Weapon_Rifle_Lamplighter"] = Weapons.Lamplighter,
        ["VL_Weapon_Rifle_Surveyor"] = Weapons.Surveyor,
        ["VL_Weapon_SniperRifle_Nightjar"] = Weapons.Nightjar,
        ["VL_Weapon_SniperRifle_Vigil"] = Weapons.Vigil,
        ["VL_Weapon_MachineGun_Millwheel"] = Weapons.Millwheel,
        ["VL_Weapon_MachineGun_Hailstorm"] = Weapons.Hailstorm,
        ["VL_Weapon_MachineGun_Stampede"] = Weapons.Stampede,
        ["VL_Weapon_Rocket_Haymaker"] = Weapons.Haymaker,
        ["VL_Weapon_Rocket_Bonfire"] = Weapons.Bonfire,
        ["VL_Weapon_Melee_Machete"] = Weapons.Machete,
        ["VL_Weapon_Melee_Billhook"] = Weapons.Billhook,
        ["VL_Weapon_Melee_Fencepost"] = Weapons.Fencepost,
        ["VL_Weapon_Grenade_Frag"] = Weapons.Frag,
        ["VL_Weapon_Grenade_Incendiary"] = Weapons.Incendiary,
        ["VL_Weapon_Grenade_Smoke"] = Weapons.Smoke,
        ["VL_Weapon_Grenade_Flash"] = Weapons.Flash,
        ["VL_Item_Backpack_1"] = Gear.Backpack,
        ["VL_Item_Helmet_1"] = Gear.Helmet,
        ["VL_Item_Ammo_Heavy"] = Finds.Ammo_Heavy,
        ["VL_Item_Ammo_Long"] = Finds.Ammo_Long,
        ["VL_Item_Ammo_Rocket"] = Finds.Ammo_Rocket,
        ["VL_Item_Ammo_Shells"] = Finds.Ammo_Shells,
        ["VL_Item_Ammo_Short"] = Finds.Ammo_Short,
        ["VL_Item_AngledGrip"] = Finds.AngledGrip,
        ["VL_Item_Backpack_2"] = Armour.Backpack_2,
        ["VL_Item_Backpack_3"] = Armour.Backpack_3,
        ["VL_Item_Backpack_3_Lantern"] = Armour.Backpack_3_Lantern,
        ["VL_Item_Bandage"] = Finds.Bandage,
        ["VL_Item_Brake"] = Finds.Brake,
        ["VL_Item_CheekRest"] = Finds.CheekRest,
        ["VL_Item_Choke"] = Finds.Choke,
        ["VL_Item_DrumMagazine"] = Finds.DrumMagazine,
        ["VL_Item_FieldScope"] = Finds.FieldScope,
        ["VL_Item_Foregrip"] = Finds.Foregrip,
        ["VL_Item_Helmet_2"] = Armour.Helmet_2,
        ["VL_Item_Helmet_3"] = Armour.Helmet_3,
        ["VL_Item_Helmet_3_Lantern"] = Armour.Helmet_3_Lantern,
        ["VL_Item_LongMagazine"] = Finds.LongMagazine,
        ["VL_Item_LongScope"] = Finds.LongScope,
        ["VL_Item_Medkit"] = Finds.Medkit,
        ["VL_Item_PaddedStock"] = Finds.PaddedStock,
        ["VL_Item_QuickMagazine"] = Finds.QuickMagazine,
        ["VL_Item_RedDot"] = Finds.RedDot,
        ["VL_Item_ShortMagazine"] = Finds.ShortMagazine,
        ["VL_Item_SniperMagazine"] = Finds.SniperMagazine,
        ["VL_Item_Suppressor"] = Finds.Suppressor,
        ["VL_Item_Vest_1"] = Armour.Vest_1,
        ["VL_Item_Vest_2"] = Armour.Vest_2,
        ["VL_Item_Vest_3"] = Armour.Vest_3,
        ["VL_Item_Vest_3_Lantern"] = Armour.Vest_3_Lantern,
        ["VL_Item_Crate"] = Finds.Crate,
        ["VL_Cloth_Coat_Male"] = Gear.OwnClothes,
        ["VL_Cloth_Coat_Female"] = Gear.OwnClothes,
        ["VL_Cloth_Pants_Male"] = Gear.OwnClothes,
        ["VL_Cloth_Pants_Female"] = Gear.OwnClothes,
        ["VL_Cloth_Shoe_Male"] = Gear.OwnClothes,
        ["VL_Cloth_Shoe_Female"] = Gear.OwnClothes,
        ["Tent"] = Camp.Tent,
        ["Fire"] = Camp.Fire,
        ["Log"] = Camp.Log,
        ["Chair"] = Camp.Chair,
        ["Stool"] = Camp.Stool,
        ["Table"] = Camp.Table,
        ["Lantern"] = Camp.Lantern,
        ["LampString"] = Camp.LampString,
        ["Crate"] = Camp.Crate,
        ["Barrel"] = Camp.Barrel,
        ["Sandbags"] = Camp.Sandbags,
        ["Offroader"] = Vehicles.All["Car"],
        ["Pine"] = Woods.Pine,
        ["Tree"] = Woods.Tree,
        ["Bush"] = Woods.Bush,
        ["Rock"] = Woods.Rock,
        ["Stump"] = Woods.Stump,
        ["Grass"] = Woods.Grass,
        ["Valley"] = Valley.Make,
        ["House"] = House.Make,
        ["AirDropMark"] = Marks.AirDropMark,
        ["TutorialTarget"] = Marks.TutorialTarget,
        ["TutorialArrow"] = Marks.TutorialArrow,
        ["LootSpot"] = Marks.LootSpot,
        ["SupplyCrate"] = Supplies.Crate,
        ["SupplyParachute"] = Supplies.Parachute,
        ["PoisonWall"] = Poison.Wall,
        ["PoisonHaze"] = Poison.Haze,
    };

    /// <summary>The models that are made already. Several products use each, such as its file and its icons.</summary>
    private static readonly ConcurrentDictionary<string, Lazy<Model>> sMade = new();
    /// <summary>
    /// GetOrAdd may call its factory more than once when threads race, but all get the one Lazy
    /// that was stored, and that runs the recipe once while the others wait. An unknown name throws
    /// from All[name] before anything is stored. A recipe that throws is not tried again: its Lazy
    /// keeps the exception. Callers share the Model, so a change by one shows up for the others.
    /// </summary>
    public static Model Make(string name) => sMade.GetOrAdd(name, _ => new(All[name])).Value;

    /// <summary>
    /// Runs once, after both field initialisers and before the first use of All or Make from
    /// outside, so no caller meets a half-filled table. Entries are set through the indexer: a name
    /// that is there already is replaced without an error, and the last one wins.
    /// </summary>
    static Recipes()
    {
        foreach (var (name, person) in People.All)
        {
            // Binds the method to this person without calling it. Only a person without a costume
            // also gets a second entry, for the eyes.
            All[name] = person.Make;
            if (person.Costume == null) All[name + "_Eyes"] = () => PersonHead.MakeEyes(person);
        }
        // Adds two names for each piece of each outfit, first male, then female: piece Coat of an
        // outfit N would give "VL_Cloth_Coat_N_Male" and "VL_Cloth_Coat_N_Female". The outfit's
        // name in the middle keeps them apart from the fixed "VL_Cloth_Coat_Male".
        foreach (var (name, outfit) in Outfits.All)
            foreach (var piece in Outfit.Pieces.Keys)
                foreach (bool female in new[] { false, true })
                    All[$"VL_Cloth_{piece}_{name}_{(female ? "Female" : "Male")}"] = () => outfit.Make(piece, female);
        // The key "Car" becomes "VL_Vehicle_Car", the same recipe as "Offroader".
        foreach (var (name, vehicle) in Vehicles.All) All[$"VL_Vehicle_{name}"] = vehicle;
        foreach (var (name, chest) in Treasures.All) All[$"VL_Chest_{name}"] = chest;
        // Sizes run from 0 to Hoards.Sizes - 1. Each pass of a foreach has its own size for the
        // lambdas to capture; the variable of a for loop would be shared, and every hoard would be
        // built with its final value.
        foreach (int size in Enumerable.Range(0, Hoards.Sizes))
        {
            All[$"VL_Hoard_Gold_{size}"] = () => Hoards.Gold(size);
            All[$"VL_Hoard_Silver_{size}"] = () => Hoards.Silver(size);
        }
        All["ChestDais"] = Treasures.Dais;
        foreach (var (name, creature) in Creatures.All) All[$"VL_Creature_{name}"] = creature;
        // Must come after all other "VL_Weapon_" entries, or those would get no painted variants.
        // ToArray takes a snapshot first, because adding keys to a dictionary while enumerating it
        // throws, and so painted names are not painted again. Short names such as "Pistol" lack
        // the prefix and are left out. The lambda calls the weapon's recipe directly, not through
        // Make, so Paint is not handed the Model cached under the plain name.
        foreach (var (name, weapon) in All.Where(recipe => recipe.Key.StartsWith("VL_Weapon_")).ToArray())
            foreach (var paint in Paints.All.Keys) All[$"{name}_{paint}"] = () => Paints.Paint(weapon(), paint);
    }
}
