namespace Vorrelund.Engine;

/// <summary>Shows a part of "Viewport/Content", which is as long as its code says. The wheel, a drag and the bar at its side move it.</summary>
public sealed class ScrollView : Component
{
    private const float Notch = 120;                    // units for a notch of the wheel
    private const float Pursuit = 18, Friction = 4;     // shares in a second: of the way to the wheel's goal, of a fling's speed
    private const float Slowest = 10;
    private const float BarWidth = 4, GrabWidth = 16, ShortestGrip = 40;

    private static readonly Color sTrack = new(255, 255, 255, 14), sGrip = new(255, 255, 255, 90), sHeldGrip = new(255, 255, 255, 170);

    private float mDragged, mSpeed, mHold;
    private float? mGoal;
    private Pointer? mOnBar;

    /// <summary>Scrolls sideways.</summary>
    internal bool Across { get; set; }

    /// <summary>1 at the top (or the left), 0 at the end.</summary>
    public float Scroll
    {
        get => Range > 0 ? 1 - Offset / Range : 1;
        set
        {
            (mSpeed, mGoal) = (0, null);
            Offset = (1 - Math.Clamp(value, 0, 1)) * Range;
        }
    }

    /// <summary>Raised when the player scrolls, not when code does.</summary>
    public event Action? Scrolled;

    private int Axis => Across ? 0 : 1;
    private Node Content => Node.Get("Viewport/Content");
    private float Shown => Node.Get("Viewport").Size[Axis];
    private float Range => Math.Max(0, Content.Size[Axis] - Shown);

    /// <summary>How far the content has moved from its start.</summary>
    private float Offset
    {
        get => Across ? -Content.X : Content.Y;
        set
        {
            if (Across) Content.X = -value;
            else Content.Y = value;
        }
    }

    protected override void OnAdded()
    {
        Node.Pressed += TakeBar;
        Node.Dragged += pointer =>
        {
            if (mOnBar != null) return;
            float way = Across ? -pointer.Movement.X : pointer.Movement.Y;
            mDragged += way;
            Move(way);
        };
    }

    protected override void OnStopped() => (mSpeed, mGoal, mOnBar) = (0, null, null);

    /// <summary>Scrolls by so many notches of the wheel; up is positive. False if there is nothing to scroll.</summary>
    internal bool TurnWheel(float notches)
    {
        if (!Running || Range == 0) return false;
        mSpeed = 0;
        mGoal = Math.Clamp((mGoal ?? Offset) - notches * Notch, 0, Range);
        return true;
    }

    protected override void Update(float dt)
    {
        if (mOnBar is { Pressing: false }) LeaveBar();
        if (mOnBar != null) FollowBar(mOnBar);
        else if (Game.Current.Single<InputState>().IsHeld(Node))
        {
            // A finger that rests before it lifts flings nothing.
            mSpeed = float.Lerp(mDragged / MathF.Max(dt, 0.001f), mSpeed, MathF.Exp(-30 * dt));
            (mDragged, mGoal) = (0, null);
        }
        else if (mGoal is { } goal)
        {
            float left = goal - Offset, way = left * (1 - MathF.Exp(-Pursuit * dt));
            bool arrived = MathF.Abs(left) < 0.5f;
            if (arrived) mGoal = null;
            Move(arrived ? left : way);
        }
        else if (MathF.Abs(mSpeed) > Slowest)
        {
            Move(mSpeed * dt);
            mSpeed *= MathF.Exp(-Friction * dt);
        }
        else Offset = Math.Clamp(Offset, 0, Range);        // the content may have become shorter
    }

    private void Move(float way)
    {
        float before = Offset, range = Range;
        Offset = Math.Clamp(before + way, 0, range);
        if (Offset != before) Scrolled.Raise();
    }

    // ---------- the bar

    private float Length => Node.Size[Axis];
    private float GripLength => Math.Clamp(Length * Shown / Math.Max(1, Content.Size[Axis]), MathF.Min(ShortestGrip, Length), Length);
    private float GripStart => Range > 0 ? (Length - GripLength) * Offset / Range : 0;

    /// <summary>How far from the start of the bar the pointer is.</summary>
    private float Along(Pointer pointer)
    {
        var position = Node.FromCanvas(pointer.Position);
        return Across ? position.X : Node.Height - position.Y;
    }

    private void TakeBar(Pointer pointer)
    {
        var position = Node.FromCanvas(pointer.Position);
        if (Range == 0 || (Across ? position.Y > GrabWidth : position.X < Node.Width - GrabWidth)) return;
        (mOnBar, mSpeed, mGoal) = (pointer, 0, null);
        mHold = Along(pointer) - GripStart;
        if (mHold < 0 || mHold > GripLength) mHold = GripLength / 2;
        ShowAnew();
    }

    private void FollowBar(Pointer pointer)
    {
        float free = Length - GripLength;
        if (free > 0) Move((Along(pointer) - mHold) / free * Range - Offset);
    }

    private void LeaveBar()
    {
        mOnBar = null;
        ShowAnew();
    }

    internal override bool PaintsOver => true;

    internal override void PaintOver(Brush brush)
    {
        if (Range == 0) return;
        PaintBar(0, Length, sTrack);
        PaintBar(GripStart, GripStart + GripLength, mOnBar != null ? sHeldGrip : sGrip);

        void PaintBar(float from, float to, Color color)
        {
            var size = brush.Size;
            if (Across) brush.Plain(from, 0, to, BarWidth, color);
            else brush.Plain(size.X - BarWidth, size.Y - to, size.X, size.Y - from, color);
        }
    }

    internal override Component Copy()
    {
        var copy = Same<ScrollView>();
        (copy.Scrolled, copy.mOnBar) = (null, null);
        return copy;
    }
}
