namespace Vorrelund.Engine;

/// Without a picture it is a plain rectangle.
public sealed class Image : Drawable
{
    public Picture? Picture { get; set; }
    public Fill Fill { get; set; }
    public float Amount { get; set; } = 1;
    public bool Grey { get; set; }

    /// Shows the blurred scene behind it, tinted with the colour.
    internal bool Glass { get; set; }

    /// The picture keeps its shape inside the rectangle; without one nothing is drawn.
    internal bool Keep { get; set; }

    internal override Component Copy() => Same<Image>();
}

public enum Fill { Whole, Left, Right, Bottom, Top, Clockwise, Anticlockwise }
