namespace Vorrelund.Engine;

/// One line to type into. Its letters stand in the child "Text"; the child "Placeholder" shows while there are none.
public sealed class TextField : Component
{
    private string mContent = "";

    public string Content
    {
        get => mContent;
        set
        {
            mContent = Limit > 0 && value.Length > Limit ? value[..Limit] : value;
            Node.Get<Text>("Text").Content = Text.Escape(mContent);
            if (Node.Find("Placeholder") is { } placeholder) placeholder.Active = mContent == "";
        }
    }

    /// The most UTF-16 units that it takes; 0 is no limit.
    public int Limit { get; set; }

    /// It has the keyboard.
    public bool Focused
    {
        get => Input.Focus == this;
        set
        {
            if (value) Input.Focus = this;
            else if (Focused) Input.Focus = null;
        }
    }

    /// Return was pressed.
    public event Action<string>? Submitted;

    protected override void OnAdded() => Node.Pressed += _ => Focused = true;
    protected override void OnStopped() => Focused = false;

    internal void Write(string text) => Content += text;

    internal void Edit(Key key)
    {
        if (key == Key.Backspace && mContent != "") Content = mContent[..^1];
        if (key == Key.Return) Submitted.Tell(mContent);
    }

    internal override Component Copy()
    {
        var copy = Same<TextField>();
        copy.Submitted = null;
        return copy;
    }

    private static InputState Input => Game.Current.Single<InputState>();
}
