namespace Vorrelund.Gallery;

/// <summary>The scene behind the login window, without the window.</summary>
public class LoginExhibit : Exhibit
{
    public override bool InTheGame => true;
    public override void Open() => Scene.Canvas.Active = false;
}
