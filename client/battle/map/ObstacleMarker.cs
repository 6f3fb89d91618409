namespace Vorrelund;

/// Blocks walkers, bullets and sight by the collider of the same node.
public class ObstacleMarker : Component
{
    public uint id;
}
