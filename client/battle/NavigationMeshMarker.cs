namespace Vorrelund;

/// Asks for the graph of this id from the scene's NavigationInfoKeeper.
public class NavigationMeshMarker : Component
{
    public uint id;
}
