namespace Vorrelund.Engine;

public sealed class ScrollView : Component
{
    /// 1 at the top, 0 at the end.
    public float Scroll { get; set; } = 1;

    /// By the player, not by code.
    public event Action? Scrolled;

    private void Move() => Scrolled?.Invoke();
}
