namespace Vorrelund.Engine;

/// <summary>A sprite in a window. Without one it is a plain rectangle.</summary>
public sealed class Image : Drawable
{
    private Texture? mSprite;
    private Fill mFill;
    private float mAmount = 1;
    private bool mGrey, mGlass;
    private Keep mKeep;

    public Texture? Sprite { get => mSprite; set => Set(ref mSprite, value); }

    /// <summary>The side from which it is filled; the rest of it is not drawn.</summary>
    public Fill Fill { get => mFill; set => Set(ref mFill, value); }

    /// <summary>How much of it is filled, from 0 to 1.</summary>
    public float Amount { get => mAmount; set => Set(ref mAmount, value); }

    /// <summary>Shows it without its colours, for what the player does not have.</summary>
    public bool Grey { get => mGrey; set => Set(ref mGrey, value); }

    /// <summary>Shows the blurred scene behind it, tinted with the colour.</summary>
    internal bool Glass { get => mGlass; set => Set(ref mGlass, value); }

    /// <summary>Whether the sprite keeps its shape. If so, nothing is drawn as long as there is none.</summary>
    internal Keep Keep { get => mKeep; set => Set(ref mKeep, value); }

    internal override void Paint(Brush brush)
    {
        if (Color.A == 0 || mKeep != Keep.No && mSprite == null) return;
        if (mGlass) brush.TakeGlass();
        else brush.Look = mGrey ? Look.Grey : Look.Plain;
        float amount = Math.Clamp(mAmount, 0, 1);
        var size = brush.Size;
        if (mFill is Fill.Clockwise or Fill.Anticlockwise) brush.Pie(mSprite, amount, mFill == Fill.Clockwise, Color);
        else if (mFill == Fill.Whole || amount == 1) brush.Texture(mSprite, Color, mKeep);
        else if (amount > 0)
        {
            var clip = brush.Clip;
            brush.ClipTo(
                mFill == Fill.Right ? size.X * (1 - amount) : 0, mFill == Fill.Top ? size.Y * (1 - amount) : 0,
                mFill == Fill.Left ? size.X * amount : size.X, mFill == Fill.Bottom ? size.Y * amount : size.Y);
            brush.Texture(mSprite, Color, mKeep);
            brush.Clip = clip;
        }
        brush.Look = Look.Plain;
    }

    internal override Component Copy() => Same<Image>();
}

public enum Fill { Whole, Left, Right, Bottom, Top, Clockwise, Anticlockwise }

/// <summary>A sprite in a rectangle of another shape: stretched, as large as it fits, or so large that it covers all and stands out.</summary>
internal enum Keep { No, Yes, Cover }
