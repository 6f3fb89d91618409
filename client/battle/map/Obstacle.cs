namespace Vorrelund;

/// Blocks the way, bullets and sight: a wall, a crate, a trunk, a door leaf.
public class Obstacle(Battle battle, ObstacleMarker marker)
{
    private readonly ObstacleVisual mVisual = new(marker.Node);
    private Destroyable? mDestroyable;

    public Battle GetBattle() => battle;
    public uint GetID() => marker.id;
    public ObstacleVisual GetVisual() => mVisual;

    /// The group or the door that breaks when this is hit; null for what stands for ever.
    public Destroyable? GetDestroyable() => mDestroyable;
    public void SetDestroyable(Destroyable destroyable) => mDestroyable = destroyable;

    public void Load() => CollideLayer.Move(marker.Node, CollideLayer.CL_OBSTACLE);
}
