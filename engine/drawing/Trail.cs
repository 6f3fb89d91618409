namespace Vorrelund.Engine;

public sealed class Trail : Drawable
{
    /// After a jump, or a streak crosses the map.
    public void Clear() { }
}
