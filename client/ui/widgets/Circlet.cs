namespace Vorrelund;

/// <summary>A disc or a ring as large as its node, drawn from the left over the bottom as far as it is filled.</summary>
public class Circlet : Component
{
    public bool mFill = true;
    public float mThickness = 5;
    public int mSegments = 360;

    private readonly Line mLine = new();
    private float mFillAmount, mDrawnWidth;

    public Color Color { get => mLine.Color; set => mLine.Color = value; }

    public float FillAmount
    {
        get => mFillAmount;
        set { mFillAmount = value; Draw(); }
    }

    protected override void OnAdded()
    {
        Node.Add(mLine);
        Draw();
    }

    protected override void Update(float dt)
    {
        mLine.Enabled = true;
        if (Node.Width != mDrawnWidth) Draw();
    }

    protected override void OnStopped() => mLine.Enabled = false;

    /// <summary>A ring is a thick line; a disc is one whose inner edge lies in the middle.</summary>
    private void Draw()
    {
        if (Node == null) return;
        mDrawnWidth = Node.Width;
        float outer = mDrawnWidth / 2, inner = mFill ? 0 : outer - mThickness;
        int count = (int)(mFillAmount * (mSegments + 1));
        mLine.Width = outer - inner;
        mLine.Points = [.. Enumerable.Range(0, count).Select(i => Corner((outer + inner) / 2, i * MathF.Tau / mSegments))];
    }

    private static Vector3 Corner(float radius, float angle) => new(-radius * MathF.Cos(angle), -radius * MathF.Sin(angle), 0);
}
