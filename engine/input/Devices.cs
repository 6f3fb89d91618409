using System.Numerics;
using Raylib_cs;

namespace Vorrelund.Engine;

/// The window's mouse, keyboard and clipboard.
internal sealed partial class InputState
{
    // Shift and Control go first: what is struck in the same frame is struck with them.
    private static readonly (Key Key, KeyboardKey[] Codes)[] sKeys =
    [
        (Key.Shift, [KeyboardKey.LeftShift, KeyboardKey.RightShift]),
        (Key.Control, [KeyboardKey.LeftControl, KeyboardKey.RightControl, KeyboardKey.LeftSuper, KeyboardKey.RightSuper]),
        .. Enumerable.Range(0, 26).Select(i => (Key.A + i, new[] { KeyboardKey.A + i })),
        .. Enumerable.Range(0, 10).Select(i => (Key.Digit0 + i, new[] { KeyboardKey.Zero + i })),
        (Key.Return, [KeyboardKey.Enter, KeyboardKey.KpEnter]),
        (Key.Escape, [KeyboardKey.Escape]),
        (Key.Tab, [KeyboardKey.Tab]),
        (Key.Space, [KeyboardKey.Space]),
        (Key.Left, [KeyboardKey.Left]),
        (Key.Right, [KeyboardKey.Right]),
        (Key.Up, [KeyboardKey.Up]),
        (Key.Down, [KeyboardKey.Down]),
        (Key.Home, [KeyboardKey.Home]),
        (Key.End, [KeyboardKey.End]),
        (Key.Backspace, [KeyboardKey.Backspace]),
        (Key.Delete, [KeyboardKey.Delete]),
    ];

    private readonly HashSet<KeyboardKey> mStruck = [];
    private readonly List<Key> mReleased = [];
    private MouseCursor mCursor = MouseCursor.Default;
    private bool mHasWindow;
    private string mClipboard = "";

    /// Reads the window's mouse, keys and typed letters.
    public void Poll()
    {
        mHasWindow = true;
        PollMouse();

        for (int letter; (letter = Raylib.GetCharPressed()) != 0;)
        {
            var text = char.ConvertFromUtf32(letter);
            Later(0, () => Write(text));
        }

        // A key that was struck and let go between two frames is in this list only.
        mStruck.Clear();
        for (int code; (code = Raylib.GetKeyPressed()) != 0;) mStruck.Add((KeyboardKey)code);
        mReleased.Clear();
        foreach (var (key, codes) in sKeys)
        {
            bool struck = false, held = false, repeated = false, down = Down.Contains(key);
            foreach (var code in codes)
            {
                struck |= mStruck.Contains(code);
                held |= Raylib.IsKeyDown(code);
                repeated |= Raylib.IsKeyPressedRepeat(code);
            }
            if (struck && down) Later(0, () => Release(key));
            if (struck || held && !down) Later(0, () => Push(key));
            else if (repeated) Later(0, () => Edit(key));
            else if (down && !held) mReleased.Add(key);
        }
        foreach (var key in mReleased) Later(0, () => Release(key));
    }

    private void PollMouse()
    {
        var place = Raylib.GetMousePosition() / new Vector2(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        Mouse.Position = new Vector2(place.X, 1 - place.Y) * Scene.Canvas.Size;
        Mouse.Away = !Raylib.IsCursorOnScreen();
        ShowCursor(Mouse.Over?.Above<TextField>() is { Running: true } ? MouseCursor.IBeam : MouseCursor.Default);
        if (Raylib.GetMouseWheelMove() is not 0 and var notches) Later(0, () => Turn(notches));
        foreach (var (key, button) in new[] { (Key.MouseLeft, MouseButton.Left), (Key.MouseRight, MouseButton.Right) })
        {
            bool held = Raylib.IsMouseButtonDown(button);
            if (held != Down.Contains(key)) Later(0, () => { if (held) Push(key); else Release(key); });
        }
    }

    private void ShowCursor(MouseCursor cursor)
    {
        if (mCursor != cursor) Raylib.SetMouseCursor(mCursor = cursor);
    }

    public string Clipboard
    {
        get => mHasWindow ? Raylib.GetClipboardText_() ?? "" : mClipboard;
        set
        {
            if (mHasWindow) Raylib.SetClipboardText(value);
            else mClipboard = value;
        }
    }
}
