namespace Vorrelund;

/// A roofed or enclosed place. Who is outside does not see what is under it. Its colliders lead to it.
public class Shelter
{
    public Shelter(ShelterMarker marker)
    {
        CollideLayer.Move(marker.Node, CollideLayer.CL_SHELTER);
        foreach (var collider in marker.Node.All<Collider>()) collider.Owner ??= this;
    }
}
