namespace Vorrelund;

public class VehicleVisual(Vehicle vehicle)
{
    public void Load() { }
    public void SyncImmediately() { }
    public Vector3 GetPosition() => vehicle.GetPosition();
    public Quaternion GetRotation() => vehicle.GetRotation();
    public void Destroy() { }
}
