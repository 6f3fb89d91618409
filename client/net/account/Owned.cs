namespace Vorrelund;

/// <summary>Something in the depot. Windows may keep it: an update only changes its instance.</summary>
public abstract class Owned<TInstance>(TInstance instance)
{
    private TInstance mInstance = instance;

    /// <summary>What the world server knows of it.</summary>
    public TInstance GetInstance() => mInstance;
    public void SetInstance(TInstance instance) => mInstance = instance;
}
