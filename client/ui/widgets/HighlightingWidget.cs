namespace Vorrelund;

/// <summary>Tints the image or text of its node while it is highlighted.</summary>
public class HighlightingWidget : Component
{
    private Drawable mGraphic = null!;
    private TweenRunner mTween = null!;
    private Color mCachedColor;

    protected override void OnAdded()
    {
        mGraphic = Node.Get<Drawable>();
        mTween = new TweenRunner(Node);
        mCachedColor = mGraphic.Color;
    }

    public void SetHighlighting(bool enabled, bool immediately)
    {
        var color = !enabled ? mCachedColor : mGraphic switch
        {
            Image => new Color(251, 183, 36),
            Text => Color.White,
            _ => mCachedColor,
        };
        if (immediately) mTween.StopTween();
        if (immediately) mGraphic.Color = color;
        else mTween.StartTween(new ColorTween(mGraphic.Color, color, 0.1f, value => mGraphic.Color = value));
    }

    protected override void OnStopped() => SetHighlighting(false, immediately: true);
}
