namespace Vorrelund.Engine;

public sealed class Particles : Drawable
{
    /// Stopped, what flies lives on.
    public bool Playing { get; set; }
    public void Clear() { }
}
