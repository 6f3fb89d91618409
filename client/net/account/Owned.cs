namespace Vorrelund;

/// Something in the depot. Windows may keep it: an update only changes its instance.
public abstract class Owned<TInstance>(TInstance instance)
{
    private TInstance mInstance = instance;

    /// What the world server knows of it.
    public TInstance GetInstance() => mInstance;
    public void SetInstance(TInstance instance) => mInstance = instance;
}
