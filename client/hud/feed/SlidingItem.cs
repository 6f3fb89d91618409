namespace Vorrelund;

/// <summary>A line in a column of messages: it fades in, slides to make room for others, and fades out by itself.</summary>
public class SlidingItem
{
    private const float Speed = 200, FadeInTime = 0.2f, FadeOutTime = 1;

    protected readonly Node mWindow;

    private Vector2 mDestination;
    private bool mAlive = true;

    protected SlidingItem(string template, Node parent, float holdTime)
    {
        mWindow = Utility.GetTemplate(AssetBundleNames.GUI, template, parent);
        mWindow.Opacity = 0;
        new TweenRunner(mWindow).FadeInAndOut(FadeInTime, holdTime, FadeOutTime, () => mAlive = false);
    }

    public bool IsAlive() => mAlive;
    public Vector2 GetSize() => mWindow.Size;
    public void SetLocation(Vector2 location) => mDestination = location;
    public void LocateImmediately() => mWindow.Offset = mDestination;
    public void Destroy() => mWindow.Destroy();

    /// <summary>Moves the living and removes the others. True if one was removed.</summary>
    public static bool Update<T>(List<T> items, float deltaTime) where T : SlidingItem
    {
        foreach (var item in items)
        {
            if (item.mAlive) item.Slide(Speed * deltaTime);
            else item.Destroy();
        }
        return items.RemoveAll(item => !item.mAlive) > 0;
    }

    private void Slide(float step)
    {
        var way = mDestination - mWindow.Offset;
        mWindow.Offset = way.Length() <= step ? mDestination : mWindow.Offset + way.Normalized * step;
    }
}
