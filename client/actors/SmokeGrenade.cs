namespace Vorrelund;

public class SmokeGrenade(Unit thrower, uint id, ItemThrowable item) : Throwable(thrower, id, item)
{
    /// Nobody sees into its cloud.
    public bool IsCovered(Vector3 position) => false;
}
