namespace Vorrelund;

/// <summary>The small map. It scrolls with the unit that the player watches, except at its edges.</summary>
public class MiniMap() : MapComponet(GUISystem.LayerDefault, "Minimap", "Map/MapContent")
{
    private const float mFrameOffset = 15;

    public void ShiftMapAroundSelf(Unit unit)
    {
        var position = Vector3.Transform(new Vector3(WorldPositionToMap(unit.GetVisual().GetPosition()), 0), ItemGroup.LocalRotation);
        var most = (Map.Size - mWindow.Size) / 2 - new Vector2(mFrameOffset);
        Map.Offset = Vector2.Clamp(new Vector2(-position.X, -position.Y), -most, most);
    }
}
