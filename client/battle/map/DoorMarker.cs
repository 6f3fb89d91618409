namespace Vorrelund;

/// <summary>
/// A door leaf. Its node also carries the ObstacleMarker and the collider of what blocks.
/// Positions are in the world, rotations are angles in degrees.
/// </summary>
public class DoorMarker : DestroyableMarker
{
    public Vector3 closePosition, closeRotation, openPosition, openRotation;
    public Vector3 visualClosePosition, visualCloseRotation, visualOpenPosition, visualOpenRotation;
}
