using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>The state of keys, mouse and fingers. Devices and tests queue events, which take effect once a frame.</summary>
internal sealed partial class InputState
{
    public readonly HashSet<Key> Down = [], WentDown = [], WentUp = [];
    public readonly Pointer Mouse = new();
    public readonly List<Pointer> Fingers = [];
    public bool Crosshair, LostFocus, IgnoresMouse;

    private readonly List<(long Frame, Action Happen)> mAhead = [];
    private TextField? mFocus;
    private long mFrame;

    public IReadOnlyList<Pointer> Touching => Fingers.Count > 0 && (Mouse.Pressing || WentUp.Contains(Key.MouseLeft)) ? [.. Fingers, Mouse] : Fingers;

    /// <summary>A field had the keyboard when this frame began.</summary>
    public bool WasTyping { get; private set; }

    /// <summary>The field that has the keyboard. An inactive one gets it when it is activated.</summary>
    public TextField? Focus
    {
        get => mFocus is { Running: true } ? mFocus : null;
        set => mFocus = value;
    }

    public void Leave(TextField field)
    {
        if (mFocus == field) mFocus = null;
    }

    public bool IsOver(Node node)
    {
        foreach (var finger in Fingers)
            if (finger.IsOver(node)) return true;
        return Mouse.IsOver(node);
    }

    /// <summary>True if this node has taken the press of the mouse or of a finger.</summary>
    public bool IsPressing(Node node) => Mouse.Presses(node) || Fingers.Exists(finger => finger.Presses(node));

    public bool IsHeld(Node node) => Mouse.Holds(node) || Fingers.Exists(finger => finger.Holds(node));

    /// <summary>Queues an event for the next frame, or for so many frames after it.</summary>
    public void Later(int frames, Action happen) => mAhead.Add((mFrame + 1 + frames, happen));

    /// <summary>Notifies the nodes of what happened since the frame before.</summary>
    public void Step()
    {
        mFrame++;
        WasTyping = Focus != null;
        WentDown.Clear();
        WentUp.Clear();
        LostFocus = false;
        Fingers.RemoveAll(finger => finger.Ended);

        Mouse.Follow();
        foreach (var finger in Fingers.ToArray()) finger.Step();
        foreach (var (frame, happen) in mAhead.ToArray())
            if (frame <= mFrame) happen();
        mAhead.RemoveAll(next => next.Frame <= mFrame);
    }

    public void Push(Key key)
    {
        if (!Down.Add(key)) return;
        WentDown.Add(key);
        if (key == Key.MouseLeft) Mouse.Press();
        else Edit(key);
    }

    public void Release(Key key)
    {
        if (!Down.Remove(key)) return;
        WentUp.Add(key);
        if (key == Key.MouseLeft) Mouse.Release();
    }

    /// <summary>Letters and editing keys reach the field that has the keyboard.</summary>
    public void Write(string text) => Focus?.Write(text);
    public void Edit(Key key) => Focus?.Edit(key, Down.Contains(Key.Shift), Down.Contains(Key.Control));

    /// <summary>Turns the wheel by so many notches: for the nearest list upwards that has something to scroll.</summary>
    private void TurnWheel(float notches)
    {
        for (var node = Mouse.Over; node != null; node = node.Parent)
            if (node.Find<ScrollView>()?.TurnWheel(notches) == true) return;
    }

    /// <summary>Clicks on the middle of the node, wherever the real mouse is, also outside the window.</summary>
    public void Click(Node node)
    {
        var center = node.Bounds.Center;
        Mouse.Position = new Vector2(center.X, center.Y);
        Mouse.Away = false;
        Mouse.Follow();
        if (Mouse.Over == null || !Mouse.Over.IsBelow(node) && !node.IsBelow(Mouse.Over))
            Log.Warning($"The click on {node.Name} meets {Mouse.Over?.Name ?? "nothing"}");
        Click(Mouse.Position);
    }

    private void Click(Vector2 position)
    {
        Mouse.Position = position;
        Mouse.Follow();
        Push(Key.MouseLeft);
        Release(Key.MouseLeft);
    }
}
