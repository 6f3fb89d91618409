namespace Vorrelund;

/// <summary>
/// Its node grows under the pointer, from the scale that it has to mGrown, and shows its child "Highlight" if it has one.
/// In a template: &lt;component class="GrowingCard" mGrown="1.9"/>
/// </summary>
public class GrowingCard : Component
{
    public float mGrown = 1.05f;

    /// <summary>The seconds that a change of the scale by 1 would take.</summary>
    public float mSlowness = 1.8f;

    private TweenRunner mTween = null!;
    private float mRest;

    protected override void OnAdded()
    {
        mTween = new TweenRunner(Node);
        mRest = Node.Scale.X;
        Node.HoverStarted += _ => SetHovered(true);
        Node.HoverEnded += _ => SetHovered(false);
    }

    protected override void OnStopped() => SetHovered(false);

    private void SetHovered(bool hovered)
    {
        Node.Find("Highlight")?.Active = hovered;
        float from = Node.Scale.X, to = hovered ? mGrown : mRest;
        mTween.StartTween(new EaseTween(from, to, MathF.Abs(to - from) * mSlowness, scale => Node.Scale = new Vector3(scale, scale, 1)));
    }
}
