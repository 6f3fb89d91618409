namespace Vorrelund.Engine;

/// All that is seen. The colour tints this one only.
public abstract class Drawable : Component
{
    private Color mColor = Color.White;

    public Color Color { get => mColor; set => Set(ref mColor, value); }
}
