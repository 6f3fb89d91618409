namespace Vorrelund;

/// <summary>A waiting ring: it grows clockwise from the top, then its start runs after its end.</summary>
public class Circling : Component
{
    public float period = 1;
    private float mTime;

    protected override void Update(float dt)
    {
        mTime = (mTime + dt) % (2 * period);
        float share = mTime / period;
        var image = Node.Get<Image>();
        (image.Fill, image.Amount) = share < 1 ? (Fill.Clockwise, share) : (Fill.Anticlockwise, 2 - share);
    }
}
