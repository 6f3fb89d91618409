namespace Vorrelund.Engine;

/// All that is seen. The colour tints this one only.
public abstract class Drawable : Component
{
    public Color Color { get; set; } = Color.White;
}
