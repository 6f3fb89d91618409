namespace Vorrelund;

/// A thing of the map that breaks.
public abstract class DestroyableMarker : Component
{
    public uint id;

    /// What shows it; it falls together with what blocked.
    public Node? visual;
    public ObstacleFlags flags;
    public float health;
}
