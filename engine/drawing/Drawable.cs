namespace Vorrelund.Engine;

/// All that is seen. The colour tints this one only.
public abstract class Drawable : Component
{
    private Color mColor = Color.White;

    public Color Color
    {
        get => mColor;
        set
        {
            if (mColor == value) return;
            mColor = value;
            ShowAnew();
        }
    }

    private protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        ShowAnew();
    }
}
