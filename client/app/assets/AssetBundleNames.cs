/*
 * Names by which bundles are requested from AssetBundleManager, which keeps one loader for each.
 */
namespace Vorrelund;

public static class AssetBundleNames
{
    public const string Config = "config";
    public const string Database = "database";
    public const string Sound = "sound";
    public const string GUI = "gui";
    public const string Effect = "effect";
    public const string Icon = "icon";
    public const string Item = "item";
    public const string Unit = "unit";
    public const string Vehicle = "vehicle";
    public const string Creature = "creature";
    public const string Chest = "chest";
    public const string SceneLogin = "login";
    /// <summary>
    /// The loader lowercases this for the path, vl_scene_lobby_1, but the manager's dictionary
    /// needs the exact spelling.
    /// </summary>
    public const string SceneHall = "VL_Scene_Lobby_1";
}
