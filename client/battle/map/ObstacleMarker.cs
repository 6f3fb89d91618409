namespace Vorrelund;

/// <summary>Blocks walkers, bullets and sight by the collider of the same node.</summary>
public class ObstacleMarker : Component
{
    public uint id;
}
