namespace Vorrelund;

/// <summary>A thing of the map that breaks.</summary>
public abstract class DestroyableMarker : Component
{
    public uint id;

    /// <summary>The node that shows the thing. It falls together with the collider.</summary>
    public Node? visual;
    public ObstacleFlags flags;
    public float health;
}
