namespace Vorrelund.Gallery;

/// <summary>A battle's map from the battle's own camera. --at 14,74 looks at that place of its plan.</summary>
public sealed class Landscape(string scene) : Exhibit
{
    private const float Distance = 220;

    /// <summary>How near a house must be to that place to show its rooms.</summary>
    private const float Near = 4;

    public override void Open()
    {
        var middle = new Bundle("Data/" + scene).Get<Node>(scene).Copy(Scene.World).Find("Ground")?.Position ?? default;
        At += middle;
        foreach (var room in Scene.World.All<RoomMarker>())
            if (Vector3.Distance(room.Node.Position, At) < Near) room.roof?.Active = false;
        Backdrop.AddBattleCamera(Scene.World, At, Distance);
    }
}
