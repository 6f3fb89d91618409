namespace Vorrelund;

/// A window. Initialise opens its template, and finds there what the window fills and listens to.
public class GUIEntity
{
    /// A window that pops up over the screen.
    public interface IPopup;

    /// A window behind which the camp is blurred.
    public interface IModal : IPopup;

    /// A window that outlasts the stage that has opened it.
    public interface ILasting;

    /// The window's own copy of its template.
    protected Node mWindow = new("Window", null);

    /// Opens the template above all other windows.
    protected void Open(string template) => mWindow = Utility.OpenWindow(template);

    /// A button with a click sound. Without a title it keeps what its template says.
    protected Button AddButton(string path, Action clicked, uint title = TextDefines.TEXT_NONE)
    {
        var button = mWindow.AddButton(path, clicked);
        if (title != TextDefines.TEXT_NONE) button.Node.Find<Text>("Text")?.Content = Utility.GetText(title);
        return button;
    }

    protected void SetText(string path, string text) => mWindow.SetText(path, text);
    protected void SetPicture(string path, string sprite, string bundle = AssetBundleNames.GUI) => mWindow.SetPicture(path, sprite, bundle);

    /// Sends a request to the world server. False if there is no link to it.
    public static bool Send(NetPacket request) => ServerProxyManager.Instance.GetWorldServerProxy()?.Send(request) == true;

    public void Close() => GUISystem.Instance.RemoveEntity(this);

    /// Moves the window above the others of its layer.
    public void ToFront() => mWindow.ToFront();

    internal bool IsFadingIn { get; private set; }

    /// Fades the window in. It takes no clicks until it begins to appear.
    protected void FadeIn(float wait, float duration)
    {
        (mWindow.Opacity, mWindow.TakesPointer, IsFadingIn) = (0, false, true);
        new TweenRunner(mWindow).StartTweens(EaseTween.Wait(wait, () => mWindow.TakesPointer = true),
            new EaseTween(0, 1, duration, value => mWindow.Opacity = value, () => IsFadingIn = false));
    }

    /// Called once, when the window already counts as open.
    public virtual void Initialise() { }
    public virtual void Destroy() => mWindow.Destroy();

    /// Called when the player's account has changed; a window picks what it shows.
    public virtual void HandleAccountEvent(AccountEvent accountEvent) { }
    public virtual void Update(float deltaTime) { }
    public virtual void LateUpdate(float deltaTime) { }
    public virtual void FixedUpdate(float deltaTime) { }
}
