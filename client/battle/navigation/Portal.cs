namespace Vorrelund.Navigation;

/// What a path leads through, from its left end to its right one.
public abstract class Portal
{
    public abstract Vector2 GetCorner(int corner);
}
