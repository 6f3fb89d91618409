namespace Vorrelund;

/// <summary>Stands for one mesh that walkers of this map may use.</summary>
public class NavigationMeshMarker : Component
{
    public uint id;
}
