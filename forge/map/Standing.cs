using System.Numerics;
using Vorrelund.Engine;

namespace Vorrelund.Forge;

/// <summary>A thing in its place on a map. Bridges and wires are stretched.</summary>
internal sealed record Standing(Thing Thing, Vector2 At, float Yaw, Vector3 Size, Color Colour, Color RoofColour = default)
{
    /// <summary>The id of the thing's first doorway if the game asks for it; else 0.</summary>
    public int Doorway { get; init; }

    public Plot Ground => new(At, Thing.Half * new Vector2(Size.X, Size.Z), Yaw);
    public bool IsStretched => Size.X != Size.Z;

    public IEnumerable<Plot> Barriers => Placed(Thing.Barriers);
    public IEnumerable<Plot> Rooms => Placed(Thing.Rooms);
    public IEnumerable<Plot> Doors => Placed(Thing.Doors);
    public IEnumerable<Entrance> Entrances => Thing.Entrances.Select(entrance => entrance.Placed(At, Yaw));
    private IEnumerable<Plot> Placed(List<Plot> plots) => plots.Select(plot => plot.Placed(At, Yaw, Size.X));
}
