namespace Vorrelund;

/// What players see of a vehicle.
public class VehicleVisual(Vehicle vehicle)
{
    private Node? mSceneObject;

    public void Load()
    {
        if (!StageBattle.IsLoaded() || vehicle.GetSkinData() is not { } skin) return;
        mSceneObject = Utility.GetTemplate(AssetBundleNames.Vehicle, skin.mModel[(int)BodyType.BT_DEFAULT], Scene.World);
        mSceneObject.Layer = RenderLayer.Entity;
        SyncImmediately();
    }

    /// Shown if the old one was.
    public void HandleSkinChanged()
    {
        if (mSceneObject == null) return;
        Destroy();
        Load();
    }

    public Vector3 GetPosition() => mSceneObject?.Position ?? Vector3.Zero;
    public Quaternion GetRotation() => mSceneObject?.Rotation ?? Quaternion.Identity;
    public Vector3 GetForward() => Vector3.Transform(Vector3.UnitZ, GetRotation());
    public void Update(float deltaTime) => SyncImmediately();

    /// Moves what was put on the vehicle's body to the same place of the model, which may lag behind. There it drives along.
    public void Attach(Node mark)
    {
        if (mSceneObject == null) return;
        var turn = GetRotation() * Quaternion.Inverse(vehicle.GetRotation());
        (mark.Position, mark.Rotation) = (GetPosition() + Vector3.Transform(mark.Position - vehicle.GetPosition(), turn), turn * mark.Rotation);
        mark.AttachInPlace(mSceneObject);
    }

    public void SyncImmediately()
    {
        mSceneObject?.Position = vehicle.GetPosition();
        mSceneObject?.Rotation = vehicle.GetRotation();
    }

    public void Destroy()
    {
        mSceneObject?.Destroy();
        mSceneObject = null;
    }
}
