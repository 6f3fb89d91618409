namespace Vorrelund.Engine;

/// Without a picture it is a plain rectangle.
public sealed class Image : Drawable
{
    public Picture? Picture { get; set; }
    public Fill Fill { get; set; }
    public float Amount { get; set; } = 1;
    public bool Grey { get; set; }
}

public enum Fill { Whole, Left, Right, Bottom, Top, Clockwise, Anticlockwise }
