namespace Vorrelund;

/// A window. Its class opens the template in Initialise and finds there what it fills and listens to.
public class GUIEntity
{
    /// Pops up over the screen.
    public interface IPopup;

    /// While one is open, the camp behind it is blurred.
    public interface IModal : IPopup;

    /// The copy of its template, which goes with the window.
    protected Node mWindow = new("Window", null);

    /// Once, when the window already counts as open.
    public virtual void Initialise() { }
    public virtual void Destroy() => mWindow.Destroy();
    public virtual void Update(float deltaTime) { }
    public virtual void LateUpdate(float deltaTime) { }
    public virtual void FixedUpdate(float deltaTime) { }
}
