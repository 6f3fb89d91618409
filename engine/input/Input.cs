using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>Keys, mouse and fingers as they are in this frame, and simulated input, which the game cannot tell from a player's.</summary>
public static class Input
{
    public static bool IsDown(Key key) => State.Down.Contains(key);
    public static bool WentDown(Key key) => State.WentDown.Contains(key);
    public static bool WentUp(Key key) => State.WentUp.Contains(key);

    public static Pointer Mouse => State.Mouse;

    /// <summary>True while the mouse or a finger is down that was pressed on this node or anywhere below it.</summary>
    public static bool IsHeld(Node node) => State.IsHeld(node);

    /// <summary>The fingers on the screen, and those that leave it in this frame. Beside a finger the pressed mouse counts as one too.</summary>
    public static IReadOnlyList<Pointer> Fingers => State.Touching;

    /// <summary>For tests: a finger comes down in the next frame.</summary>
    public static Pointer Touch(Vector2 at)
    {
        var finger = new Pointer { Position = at };
        State.Fingers.Add(finger);
        return finger;
    }

    /// <summary>For keys that steer: a finger comes down on this node at once, and stays on it whatever lies over it.</summary>
    public static Pointer Touch(Vector2 at, Node on)
    {
        var finger = new Pointer(on) { Position = at };
        State.Fingers.Add(finger);
        finger.Step();
        return finger;
    }

    /// <summary>The same, on its middle.</summary>
    public static Pointer Touch(Node on) => Touch(new Vector2(on.Bounds.Center.X, on.Bounds.Center.Y), on);

    /// <summary>The mouse shows a cross instead of its arrow.</summary>
    public static bool Crosshair { get => State.Crosshair; set => State.Crosshair = value; }

    /// <summary>For pictures: the real mouse is not read, so that nothing lights up where it happens to rest. Simulated presses count.</summary>
    public static bool IgnoresMouse { get => State.IgnoresMouse; set => State.IgnoresMouse = value; }

    /// <summary>True if the player has gone to another window in this frame. Keys and buttons then count as released, though still held.</summary>
    public static bool LostFocus => State.LostFocus;

    /// <summary>For tests: the player goes to another window in the next frame.</summary>
    public static void LoseFocus() => State.Later(0, () => State.LostFocus = true);

    /// <summary>
    /// True if a text field has the keyboard, so that keys are no commands; also in the frame in which Return or Escape ends the typing.
    /// </summary>
    public static bool Typing => State.Focus != null || State.WasTyping;

    /// <summary>For tests: in the next frame the mouse clicks on the middle of the node.</summary>
    public static void Click(Node node) => State.Later(0, () => State.Click(node));

    /// <summary>For tests: from the next frame on the key is held for so many frames.</summary>
    public static void Press(Key key, int frames = 1)
    {
        State.Later(0, () => State.Push(key));
        State.Later(frames, () => State.Release(key));
    }

    /// <summary>For tests: the text is typed in the next frame.</summary>
    public static void Type(string text) => State.Later(0, () => State.Write(text));

    private static InputState State => Game.Current.Single<InputState>();
}
