using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>The places of a door leaf, shut and open.</summary>
internal readonly record struct LeafPlaces(Plot Closed, Plot Open)
{
    public LeafPlaces Placed(Vector2 at, float yaw) => new(Closed.Placed(at, yaw), Open.Placed(at, yaw));
}

/// <summary>An opening in an outer wall, with its two leaves.</summary>
internal readonly record struct Entrance(Vector2 At, LeafPlaces Left, LeafPlaces Right)
{
    public Entrance Placed(Vector2 at, float yaw) => new(new Plot(at, default, yaw).ToWorld(At), Left.Placed(at, yaw), Right.Placed(at, yaw));
}
