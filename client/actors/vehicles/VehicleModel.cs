namespace Vorrelund;

/// <summary>A vehicle in one skin: its meshes, wheels that steer and roll, and the dust behind them.</summary>
public class VehicleModel
{
    private const float MaxWheelYaw = 20, WheelYawSpeed = 80;

    private readonly Node mEntity;
    private readonly Mesh[] mMeshes;
    private readonly List<(Node Node, Quaternion Straight, float Radius, bool Steers)> mWheels = [];
    private readonly List<Particles> mExhaust = [];
    private float mWheelYaw;
    private double mRolled;

    public VehicleModel(VehicleData data, SkinData skin, Node parent)
    {
        mEntity = Utility.GetTemplate(AssetBundleNames.Vehicle, skin.mModel[(int)BodyType.BT_DEFAULT], parent);
        mMeshes = [.. mEntity.All<Mesh>().Where(mesh => mesh.Material != "Shadow")];
        for (int i = 0; i < data.mWheels; i++)
        {
            if (mEntity.Search($"Wheel_{i}") is not { } wheel) continue;
            if (wheel.Bounds.Size.Y / 2 is > 0 and var radius) mWheels.Add((wheel, wheel.LocalRotation, radius, i < data.mFrontWheels));
            if (i < data.mFrontWheels) continue;
            var exhaust = Utility.GetTemplate(AssetBundleNames.Effect, EffectNames.VehicleExhaust, mEntity);
            exhaust.Position = wheel.Position;
            mExhaust.AddRange(exhaust.All<Particles>());
        }
        Rest();
    }

    public void Destroy() => mEntity.Destroy();

    public void SetColor(Color color) => Array.ForEach(mMeshes, mesh => mesh.Color = color);
    public void SetSilhouette(Color? color) => Array.ForEach(mMeshes, mesh => (mesh.Silhouette, mesh.Outlined) = (color, true));

    /// <summary>Steering is -1 to the left and 1 to the right; backwards the speed is below 0.</summary>
    public void TurnWheels(int steering, float speed, float deltaTime)
    {
        mWheelYaw = MathHelper.MoveTowards(mWheelYaw, steering * MaxWheelYaw, WheelYawSpeed * deltaTime);
        mRolled += speed * deltaTime;
        foreach (var (node, straight, radius, steers) in mWheels)
        {
            float roll = (float)(double.RadiansToDegrees(mRolled / radius) % 360);
            node.LocalRotation = Quaternion.FromAngles(roll, steers ? mWheelYaw : 0, 0) * straight;
        }
    }

    public void ShowExhaust(bool show)
    {
        foreach (var dust in mExhaust)
        {
            if (show) dust.Node.Active = true;
            dust.Playing = show;
        }
    }

    /// <summary>Switches the dust off once it has settled.</summary>
    public void Rest()
    {
        foreach (var dust in mExhaust) dust.Node.Active = false;
    }
}
