namespace Vorrelund;

/// <summary>
/// Turns keys into fingers on the gamepad, so that a battle is controlled in the same way at a desk as on a touch screen.
/// W A S D hold a finger on the stick that is shown, F taps what is offered within reach. MouseFingers does the same for the mouse.
/// </summary>
public class KeyFingers(TouchStick[] sticks, ProximityPanel[] offers)
{
    private const float Pull = 100;

    /// <summary>
    /// Within this range of the tutorial's ring, keys that lead roughly towards it lead into its middle. The aim is the cosine of the largest error.
    /// </summary>
    private const float GuideRange = 12, GuideAim = 0.7f;

    private static readonly (Key Key, Vector2 Direction)[] sDirections =
        [(Key.W, new(0, 1)), (Key.A, new(-1, 0)), (Key.S, new(0, -1)), (Key.D, new(1, 0))];

    private Pointer? mFinger;
    private TouchStick? mTouched;

    /// <summary>Called before the sticks look at their fingers, so that a key moves the player in the frame in which it is pressed.</summary>
    public void Update()
    {
        bool resting = Input.Typing || Input.LostFocus;
        var lesson = GUISystem.Instance.GetEntity<GUIEntityBattleTutorial>();
        Steer(resting || lesson?.IsBlockAll() == true ? Vector2.Zero : Guide(GetPull()));
        bool acts = !resting && Input.WentDown(Key.F);
        if (acts) foreach (var offer in offers) offer.LookAround();       // he may have come running, faster than they look
        var offered = lesson?.GetButton() == null ? Array.Find(offers, offer => offer.IsActive()) : null;
        foreach (var offer in offers) offer.ShowKey(offer == offered);
        if (acts && (lesson?.GetButton() ?? offered?.GetButton()) is { } button) Input.Touch(button).Lift();
    }

    /// <summary>Bends a pull towards the tutorial's ring. Keys know only eight directions, and the ring counts only in its very middle.</summary>
    private static Vector2 Guide(Vector2 pull)
    {
        if (Utility.GetBattle() is not BattleTutorial battle || battle.GetTarget() is not { } target || battle.GetLocalUnit() is not { } unit)
            return pull;
        var way = target - unit.GetPosition();
        var towards = CameraController.ConvertWorldDirectionToScreen(MathHelper.AngleAroundAxis(Vector3.UnitZ, way, Vector3.UnitY));
        return way.Length() < GuideRange && Vector2.Dot(pull, towards) > GuideAim ? towards : pull;
    }

    /// <summary>
    /// Pulls the shown stick. If another finger holds it, it is taken once it is free; if it has forgotten the finger, it is touched anew.
    /// </summary>
    private void Steer(Vector2 pull)
    {
        var stick = pull == Vector2.Zero ? null : Array.Find(sticks, stick => stick.IsActive());
        if (stick != mTouched || stick?.GetHolder() != mFinger) Lift();
        if (stick == null || mFinger == null && stick.IsPressed()) return;

        mTouched = stick;
        Utility.GetLocalController()?.SetOut(pull);
        mFinger ??= stick.Touch();
        mFinger.Position = stick.Center + pull * Pull;
    }

    /// <summary>The direction of the keys that are held. Opposite keys cancel each other.</summary>
    private static Vector2 GetPull()
    {
        var sum = Vector2.Zero;
        foreach (var (key, direction) in sDirections)
            if (Input.IsDown(key)) sum += direction;
        return sum.Normalized;
    }

    public void Destroy() => Lift();

    private void Lift()
    {
        // The finger leaves the screen in the next frame, but from now on it pulls no more.
        if (mTouched != null) mFinger!.Position = mTouched.Center;
        mFinger?.Lift();
        (mFinger, mTouched) = (null, null);
    }
}
