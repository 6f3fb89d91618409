namespace Vorrelund;

/// <summary>A window. Initialise opens its template, and finds there what the window fills and listens to.</summary>
public class GUIEntity
{
    /// <summary>A window that pops up over the screen.</summary>
    public interface IPopup;

    /// <summary>A window behind which the camp is blurred.</summary>
    public interface IModal : IPopup;

    /// <summary>A window that outlasts the stage that has opened it.</summary>
    public interface ILasting;

    /// <summary>The window's own copy of its template.</summary>
    protected Node mWindow = new("Window", null);

    /// <summary>Opens the template above all other windows.</summary>
    protected void Open(string template) => mWindow = Utility.OpenWindow(template);

    /// <summary>A button with a click sound. Without a title it keeps what its template says.</summary>
    protected Button AddButton(string path, Action clicked, uint title = TextDefines.TEXT_NONE)
    {
        var button = mWindow.AddButton(path, clicked);
        if (title != TextDefines.TEXT_NONE) button.Node.Find<Text>("Text")?.Content = Utility.GetText(title);
        return button;
    }

    protected void SetText(string path, string text) => mWindow.SetText(path, text);
    protected void SetPicture(string path, string sprite, string bundle = AssetBundleNames.GUI) => mWindow.SetPicture(path, sprite, bundle);

    /// <summary>Sends a request to the world server. False if there is no link to it.</summary>
    public static bool Send(NetPacket request) => ServerProxyManager.Instance.GetWorldServerProxy()?.Send(request) == true;

    public void Close() => GUISystem.Instance.RemoveEntity(this);

    /// <summary>Moves the window above the others of its layer.</summary>
    public void ToFront() => mWindow.ToFront();

    internal bool IsFadingIn { get; private set; }

    /// <summary>Fades the window in. It takes no clicks until it begins to appear.</summary>
    protected void FadeIn(float wait, float duration)
    {
        (mWindow.Opacity, mWindow.TakesPointer, IsFadingIn) = (0, false, true);
        new TweenRunner(mWindow).StartTweens(EaseTween.Wait(wait, () => mWindow.TakesPointer = true),
            new EaseTween(0, 1, duration, value => mWindow.Opacity = value, () => IsFadingIn = false));
    }

    /// <summary>Called once, when the window already counts as open.</summary>
    public virtual void Initialise() { }
    public virtual void Destroy() => mWindow.Destroy();

    /// <summary>Called when the player's account has changed; a window picks what it shows.</summary>
    public virtual void HandleAccountEvent(AccountEvent accountEvent) { }
    public virtual void Update(float deltaTime) { }
    public virtual void LateUpdate(float deltaTime) { }
    public virtual void FixedUpdate(float deltaTime) { }
}
