namespace Vorrelund;

public class MapData(Row row)
{
    public readonly uint mKind = row.U32();
    public readonly Vector2 mCenter = row.Vector2();
    public readonly Vector2 mSize = row.Vector2();
    public readonly float mHeight = row.Float();
    public readonly string mSceneName = row.Skip().Name();
    public readonly float mCameraYaw = row.Float();
    public readonly Vector2 mMinimapCenter = row.Vector2();
    public readonly Vector2 mMinimapSize = row.Vector2();
    public readonly string mMinimap = row.Name();

    /// <summary>The name of one of the map's pictures, such as "Bigmap", with its lettering in the player's language.</summary>
    public string GetPicture(string kind) => $"{mMinimap}_{kind}{(Settings.Instance.Language == Language.English ? "_en" : "")}";
}

public class MapDataManager() : DataTable<MapDataManager, uint, MapData>("A map data with the same kind ", row => new(row), map => map.mKind);
