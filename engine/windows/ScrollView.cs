namespace Vorrelund.Engine;

/// Shows a part of "Viewport/Content", which is as high as its code says.
public sealed class ScrollView : Component
{
    private const float Notch = 120;

    /// 1 at the top, 0 at the end.
    public float Scroll
    {
        get => Range > 0 ? 1 - Content.Y / Range : 1;
        set => Content.Y = (1 - Math.Clamp(value, 0, 1)) * Range;
    }

    /// By the player, not by code.
    public event Action? Scrolled;

    private Node Content => Node.Get("Viewport/Content");
    private float Range => Math.Max(0, Content.Height - Node.Get("Viewport").Height);

    protected override void OnAdded() => Node.Dragged += pointer => Move(pointer.Movement.Y);

    internal void Turn(float notches) => Move(-notches * Notch);

    private void Move(float way)
    {
        float before = Content.Y;
        Content.Y = Math.Clamp(before + way, 0, Range);
        if (Content.Y != before) Scrolled.Tell();
    }

    internal override Component Copy()
    {
        var copy = Same<ScrollView>();
        copy.Scrolled = null;
        return copy;
    }
}
