namespace Vorrelund.Navigation;

/// <summary>An edge that a path crosses. Corner 0 is its left end, corner 1 its right one.</summary>
public abstract class Portal
{
    public abstract Vector2 GetCorner(int corner);
}
