namespace Vorrelund;

/// A thing of the map that breaks.
public abstract class DestroyableMarker : Component
{
    public uint id;

    /// The node that shows the thing. It falls together with the collider.
    public Node? visual;
    public ObstacleFlags flags;
    public float health;
}
