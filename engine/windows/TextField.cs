namespace Vorrelund.Engine;

public sealed class TextField : Component
{
    public string Content { get; set; } = "";
    public int Limit { get; set; }
    public bool Focused { get; set; }

    /// Return was pressed.
    public event Action<string>? Submitted;

    private void Submit() => Submitted?.Invoke(Content);
}
