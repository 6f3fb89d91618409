namespace Vorrelund;

/// <summary>One view of the battle's map: a picture, and on it the marks of units, zones and air drops.</summary>
public class MapComponet(ushort layer, string template, string picturePath)
{
    private static readonly Color sZoneColor = new(0, 0, 255), sNextZoneColor = new(255, 255, 255);

    protected readonly Node mWindow = Utility.OpenWindow(template, layer);
    private readonly Dictionary<uint, ItemUnit> mItemUnits = [];
    private Circlet? mItemZone, mItemZoneDest;
    private Vector3 mMapCenter;
    private float mScaleFactor = 1;

    protected Node Map => field ??= mWindow.Get(picturePath);

    /// <summary>Holds the marks. In it x and y are the world's x and z, so it is turned as the camera shows them.</summary>
    protected Node ItemGroup => field ??= Map.Get("ItemGroup");

    public Node GetWindow() => mWindow;
    public bool IsVisible() => mWindow.Active;
    public void Destroy() => mWindow.Destroy();

    public void SetVisible(bool visible) => mWindow.Active = visible;

    /// <summary>Sets the map's picture, its scale and how the marks are turned. Some maps have no pictures.</summary>
    public void SetupMap(MapData map, string picture, float factor)
    {
        ItemGroup.LocalRotation = Quaternion.FromAngles(0, 0, map.mCameraYaw - 180);
        if (Utility.IsStringNull(map.mMinimap)) return;
        mMapCenter = new Vector3(map.mMinimapCenter.X, 0, map.mMinimapCenter.Y);
        mScaleFactor = ItemGroup.Width * factor * 2 / (map.mMinimapSize.X + map.mMinimapSize.Y);
        Map.Get<Image>().Sprite = Utility.GetAsset<Texture>(AssetBundleNames.GUI, map.GetPicture(picture));
    }

    /// <summary>
    /// Adds a unit's mark, in place of one with the same id. It lies below the others: the player's own, with its wide view, comes last.
    /// </summary>
    public void AddUnit(Unit unit)
    {
        if (mItemUnits.Remove(unit.GetID(), out var before)) before.Destroy();
        mItemUnits[unit.GetID()] = new ItemUnit(unit, ItemGroup);
    }

    public void AddItem(string mark, Vector3 position)
        => Utility.GetTemplate(AssetBundleNames.GUI, mark, ItemGroup).Offset = WorldPositionToMap(position);

    public Vector2 WorldPositionToMap(Vector3 position) => new Vector2(position.X - mMapCenter.X, position.Z - mMapCenter.Z) * mScaleFactor;

    public void Update(Battle battle)
    {
        foreach (var unit in mItemUnits.Values) unit.Update(WorldPositionToMap(unit.GetUnitWorldPosition()));
        if (battle is not BattleWithZone zone) return;
        var state = zone.GetSafeZoneState();
        bool any = state != BattleWithZone.SafeZoneState.SZ_NONE;
        ShowZone(ref mItemZone, any, zone.GetSafeZone(), sZoneColor);
        ShowZone(ref mItemZoneDest, any && state != BattleWithZone.SafeZoneState.SZ_STOP, zone.GetSafeZoneDest(), sNextZoneColor);
    }

    /// <summary>Shows a zone below all other marks.</summary>
    private void ShowZone(ref Circlet? circle, bool visible, BattleWithZone.SafeZone zone, Color color)
    {
        if (circle == null)
        {
            var node = Utility.GetTemplate(AssetBundleNames.GUI, "MinimapItemZone", ItemGroup);
            node.Index = 0;
            circle = node.Add(new Circlet { mFill = false, mThickness = 3, FillAmount = 1, Color = color });
        }
        circle.Node.Active = visible;
        circle.Node.Offset = WorldPositionToMap(zone.mCenter);
        circle.Node.Size = new Vector2(zone.mRadius * mScaleFactor * 2);
    }
}
