namespace Vorrelund.Engine;

public sealed class Button : Component
{
    public event Action? Clicked;

    /// Otherwise it fades and ignores clicks, but still covers what lies behind it.
    public bool Usable { get; set; } = true;

    protected override void OnAdded()
    {
        Node.Pressed += _ => { };
        Node.Clicked += _ => { if (Usable && Enabled) Clicked.Tell(); };
    }

    internal override Component Copy()
    {
        var copy = Same<Button>();
        copy.Clicked = null;
        return copy;
    }
}
