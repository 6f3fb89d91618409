namespace Vorrelund;

/// <summary>A roofed or enclosed place. Units outside do not see what is in it. It owns its colliders.</summary>
public class Shelter
{
    public Shelter(ShelterMarker marker)
    {
        CollideLayer.Move(marker.Node, CollideLayer.CL_SHELTER);
        foreach (var collider in marker.Node.All<Collider>()) collider.Owner ??= this;
    }
}
