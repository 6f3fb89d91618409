namespace Vorrelund;

public class ThrowableVisual(Throwable throwable)
{
    public Throwable GetThrowable() => throwable;
    public void Load() { }
    public void SyncImmediately() { }
    public void Destroy() { }
}
