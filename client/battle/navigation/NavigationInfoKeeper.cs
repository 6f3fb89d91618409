namespace Vorrelund;

/// <summary>Brings the meshes of a map along with its scene: the JSON text of a NavigationInfo.</summary>
public class NavigationInfoKeeper : Component
{
    public string mGraphText = "";
}
