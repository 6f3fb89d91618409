namespace Vorrelund;

/// Stands for one mesh that walkers of this map may use.
public class NavigationMeshMarker : Component
{
    public uint id;
}
