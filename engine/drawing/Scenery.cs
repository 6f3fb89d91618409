namespace Vorrelund.Engine;

/// All meshes of the world.
internal sealed class Scenery
{
    public readonly List<Mesh> Meshes = [];
}
