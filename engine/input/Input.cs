using System.Numerics;

namespace Vorrelund.Engine;

public static class Input
{
    public static bool IsDown(Key key) => false;
    public static bool WentDown(Key key) => false;
    public static bool WentUp(Key key) => false;
    public static Pointer Mouse => State.Mouse;
    public static IReadOnlyList<Pointer> Fingers => State.Fingers;

    /// A finger that the game cannot tell from a real one: keys steer with it, tests touch with it.
    public static Pointer Touch(Vector2 at) => new() { Position = at };

    // For tests: in the next frame.
    public static void Click(Node node) { }
    public static void Press(Key key, int frames = 1) { }
    public static void Type(string text) { }

    private static InputState State => Game.Current.Single<InputState>();
}

internal sealed class InputState
{
    public readonly Pointer Mouse = new();
    public readonly List<Pointer> Fingers = [];

    /// Reads the window's mouse, keys and typed letters.
    public void Poll() { }

    /// Tells the nodes what happened since the frame before.
    public void Step() { }
}
