namespace Vorrelund.Engine;

public sealed class Button : Component
{
    public event Action? Clicked;
    public bool Usable { get; set; } = true;

    private void Click() => Clicked?.Invoke();
}
