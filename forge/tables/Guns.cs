/*
 * Builds the tables of guns, improved guns and attachments out of the sheets. Data joins each gun
 * with its class and with the aim of that class. Modified then reads the "gun-data" sheet back by
 * column name, so that sheet must have been added before: a missing one reads as empty and would
 * give no rows, with no error. Attachments needs only the sheets that were read from files. Cells
 * such as "skin.Wren" remain names here and turn into numbers when Sheets.Write puts the row out.
 */
namespace Vorrelund.Forge;

/// <summary>Guns have most of their values from their class.</summary>
internal static class Guns
{
    /// <summary>How many times farther than its effective range a bullet flies.</summary>
    private const double Reach = 1.6;

    public static Sheet Data(Sheets sheets) => new("gun-data", "GunData", [.. sheets["gun"].Select(gun =>
    {
        var group = sheets.Find("class", gun["class"], gun.Line);
        // Rows of "aim" have the names of classes as keys, so a class that a gun uses needs a row
        // in both sheets, or Find throws.
        var aim = sheets.Find("aim", gun["class"], gun.Line);
        double drift = gun.Number("drift");
        object[] slots = [.. Slots(group).Select(slot => sheets.Find("slot", slot, group.Line).Kind)];
        // Values are written in this order and without their names, so the order is the form of
        // the table. Counts stand before what they count: a class with two slots gives "slots" 2
        // and then two "slot" cells. A reach of 50 gives a range of 80.
        return gun.Make(gun.Key, [
            ("kind", gun.Kind), ("name", gun["name"]), ("type", group.Kind),
            ("equip", group["equip"]), ("ammunition", "ammunition." + group["ammunition"]),
            ("slots", slots.Length), .. slots.Select(slot => ("slot", slot)),
            ("magazine", gun["magazine"]), ("reload", gun["reload"]), ("mode", gun["mode"]), ("shots", group["shots"]), ("recovery", gun["recovery"]),
            ("driftMin", aim.Number("driftMin") * drift), ("driftMax", aim.Number("driftMax") * drift),
            ("driftRecovery", aim["driftRecovery"]), ("fireDrift", aim.Number("fireDrift") * drift),
            ("effectiveRange", gun["reach"]), ("range", gun.Number("reach") * Reach), ("speed", group["speed"]), ("explodeRange", group["blast"]),
            ("damage", gun["damage"]), ("critical", group["critical"]), ("penetration", group["penetration"]), ("sight", group["sight"]),
            ("predict", group["predict"]), ("missileStart", 2), ("missileUpdate", 0.5), ("special", aim["snipeSight"] == "0" ? 0 : 1),
            ("snipeSight", aim["snipeSight"]), ("snipeZoom", aim["snipeZoom"]), ("snipeDrift", aim.Number("snipeDrift") * drift),
            ("skin", "skin." + gun.Key),
            ("equipSound", $"VL_Sound_Equip_{group.Key}"), ("fireSound", $"VL_Sound_Gun_{group.Key}"),
            ("reloadSound", $"VL_Sound_Reload_{group.Key}"),
            ("icon", $"VL_UI_Icon_SkinApplicable_{group.Key}_{gun.Key}"), ("flatIcon", $"VL_UI_Icon_Flat_{gun.Key}")]);
    })]);

    /// <summary>The values of guns that a gunsmith has improved: most are a little better.</summary>
    public static Sheet Modified(Sheets sheets) => new("gun-modified", "GunModifyData", [.. sheets["gun-data"].Select(gun => gun.Make(gun.Key,
        ("kind", gun.Kind), ("magazine", Math.Ceiling(gun.Number("magazine") * 1.2)), ("reload", gun.Number("reload") * 0.85),
        ("shots", gun["shots"]), ("recovery", gun.Number("recovery") * 0.95),
        ("driftMin", gun.Number("driftMin") * 0.8), ("driftMax", gun.Number("driftMax") * 0.8),
        ("driftRecovery", gun.Number("driftRecovery") * 1.1), ("fireDrift", gun.Number("fireDrift") * 0.9),
        ("effectiveRange", gun.Number("effectiveRange") * 1.1), ("range", gun.Number("range") * 1.1), ("speed", gun["speed"]),
        ("damage", gun.Number("damage") * 1.1), ("critical", gun.Number("critical") + 0.03), ("penetration", gun["penetration"]),
        ("sight", gun.Number("sight") + 5),
        ("snipeSight", gun["snipeSight"]), ("snipeZoom", gun["snipeZoom"]), ("snipeDrift", gun["snipeDrift"])))]);

    /// <summary>An attachment fits all guns of its classes.</summary>
    public static Sheet Attachments(Sheets sheets) => new("attachment-data", "AttachmentData", [.. sheets["attachment"].Select(part =>
    {
        // Without this check a misspelt class would just match no guns, and a part could be listed
        // for guns that have no place for it.
        foreach (var name in part.List("classes"))
            if (!Slots(sheets.Find("class", name, part.Line)).Contains(part["slot"])) throw part.Line.Wrong($"{name} has no slot \"{part["slot"]}\"");
        var guns = sheets["gun"].Where(gun => part.List("classes").Contains(gun["class"])).ToArray();
        // A row can hold several "stats" cells, and the indexer would return only the first, so
        // they are picked from Cells.
        return part.Make(part.Key, [
            ("kind", part.Kind), ("name", part["name"]), ("slot", sheets.Find("slot", part["slot"], part.Line).Kind), ("quality", part["quality"]),
            ("guns", guns.Length), .. guns.Select(gun => ("gun", (object)gun.Kind)),
            .. part.Cells.Where(cell => cell.Column == "stats").Select(cell => ("stat", (object)cell.Value)),
            ("model", $"VL_Item_{part.Key}"), ("icon", $"VL_Icon_Item_{part.Key}")]);
    })]);

    /// <summary>
    /// A lone "-" stands for no slots; List would return it as a name, and the search for that slot
    /// would throw.
    /// </summary>
    private static string[] Slots(SheetRow group) => group["slots"] == "-" ? [] : group.List("slots");
}
