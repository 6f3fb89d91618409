namespace Vorrelund.Engine;

/// <summary>A component that is drawn. Its colour tints it alone, not the node's children.</summary>
public abstract class Drawable : Component
{
    private Color mColor = Color.White;

    public Color Color { get => mColor; set => Set(ref mColor, value); }
}
