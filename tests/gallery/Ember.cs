namespace Vorrelund.Gallery;

/// The survival map from the battle's own camera. --at 14,74 looks at that place.
public class Ember : Exhibit
{
    /// Far away and with a small angle, so that the picture is nearly flat.
    private const float Distance = 220;

    /// A house at that place shows its rooms.
    private const float Near = 4;

    protected virtual string SceneName => "VL_Scene_Ember";

    public override void Open()
    {
        new Bundle("Data/" + SceneName.ToLowerInvariant()).Get<Node>(SceneName).Copy(Scene.World);
        foreach (var room in Scene.World.All<RoomMarker>())
            if (Vector3.Distance(room.Node.Position, At) < Near) room.roof?.Active = false;

        var turn = Quaternion.FromAngles(45, 45, 0);
        new Node("Camera", Scene.World) { Position = At - Vector3.Transform(Vector3.UnitZ, turn) * Distance, Rotation = turn }
            .Add(new Camera { FieldOfView = 10, Near = 90, Far = 420 });
    }
}
