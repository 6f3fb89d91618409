namespace Vorrelund.Navigation;

/// <summary>An end of a path.</summary>
public class ClosedPortal(Vector2 point) : Portal
{
    public readonly Vector2 mPoint = point;

    public override Vector2 GetCorner(int corner) => mPoint;
}
