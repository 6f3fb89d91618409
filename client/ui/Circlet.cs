namespace Vorrelund;

/// A disc or a ring as large as its node, drawn from the left over the bottom as far as it is filled.
public class Circlet : Component
{
    public bool mFill = true;
    public float mThickness = 5;
    public int mSegments = 360;
    private float mFillAmount;

    public float FillAmount
    {
        get => mFillAmount;
        set { mFillAmount = value; Draw(); }
    }

    protected override void OnAdded() => Draw();

    /// A ring is a thick line; a disc is one whose inner edge lies in the middle.
    private void Draw()
    {
        if (Node == null) return;
        float outer = Node.Width / 2, inner = mFill ? 0 : outer - mThickness;
        int count = (int)(mFillAmount * (mSegments + 1));
        var line = Node.Find<Line>() ?? Node.Add(new Line());
        line.Width = outer - inner;
        line.Points = [.. Enumerable.Range(0, count).Select(i => Corner((outer + inner) / 2, i * MathF.Tau / mSegments))];
    }

    private static Vector3 Corner(float radius, float angle) => new(-radius * MathF.Cos(angle), -radius * MathF.Sin(angle), 0);
}
