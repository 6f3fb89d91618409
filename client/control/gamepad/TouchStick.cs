namespace Vorrelund;

/// <summary>A ring that comes to meet the finger, and a knob in it that shows where the finger pulls.</summary>
public class TouchStick
{
    private const float mAnchoreFollowRadius = 160, mCompassMoveRadius = 60;

    private readonly PointerInput mInput = new();
    private readonly Node mWindow, mCompass, mIndicator, mHighlighting;
    private readonly Image mBackground;
    private readonly Vector2 mBaseAnchore;

    /// <summary>Raised when a finger has taken the stick, and when it has left it.</summary>
    public event Action? Pressed, Released;

    public TouchStick(string template)
    {
        mWindow = Utility.OpenWindow(template);
        mWindow.Pressed += InjectPointerDown;
        mWindow.Released += InjectPointerUp;
        mCompass = mWindow.Get("Compass");
        mIndicator = mCompass.Get("Indicator");
        mBackground = mCompass.Get<Image>();
        mHighlighting = mIndicator.Get("Highlighting");
        mBaseAnchore = mCompass.Offset;
        SetActive(false);
    }

    public Node GetWindow() => mWindow;
    public bool IsActive() => mWindow.Active;
    public bool IsPressed() => mInput.IsPointerPressed();
    public Pointer? GetHolder() => mInput.GetPointer();

    public void SetIcon(Texture icon) => mIndicator.Get<Image>("Icon").Sprite = mHighlighting.Get<Image>("Icon").Sprite = icon;

    /// <summary>Shows or hides the stick. Either way it forgets its finger.</summary>
    public void SetActive(bool active)
    {
        if (active == mWindow.Active) return;
        mWindow.Active = active;
        mInput.Reset();
        Rest();
    }

    public void InjectPointerDown(Pointer pointer)
    {
        if (!mInput.InjectPointerDown(pointer)) return;
        mCompass.Offset = mBaseAnchore;
        mCompass.Offset += ClampMagnitude(pointer.Position - Center, mAnchoreFollowRadius);
        UpdateStatus(true);
        Pressed?.Invoke();
    }

    public void InjectPointerUp(Pointer pointer)
    {
        if (!mInput.InjectPointerUp(pointer)) return;
        Rest();
        Released?.Invoke();
    }

    /// <summary>The middle of the ring.</summary>
    public Vector2 Center => mCompass.ScreenPosition;

    /// <summary>Puts a finger on the middle of the ring, for the keys or the mouse.</summary>
    public Pointer Touch() => Input.Touch(Center, mWindow);

    /// <summary>The way from the middle of the ring to the finger, however far that is.</summary>
    public Vector2 GetMove() => IsPressed() ? mInput.GetPointerPosition() - Center : Vector2.Zero;

    /// <summary>Moves the knob this share of the way to the finger.</summary>
    public void MoveKnob(float share = 1)
        => mIndicator.Offset = IsPressed() ? ClampMagnitude(Vector2.Lerp(mIndicator.Offset, GetMove(), share), mCompassMoveRadius) : Vector2.Zero;

    public void Destroy() => mWindow.Destroy();

    private void Rest()
    {
        mCompass.Offset = mBaseAnchore;
        mIndicator.Offset = Vector2.Zero;
        UpdateStatus(false);
    }

    private void UpdateStatus(bool pressed) => mBackground.Enabled = mHighlighting.Active = pressed;

    private static Vector2 ClampMagnitude(Vector2 vector, float length) => vector.Length() > length ? vector.Normalized * length : vector;
}
