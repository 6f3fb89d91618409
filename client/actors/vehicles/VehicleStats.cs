namespace Vorrelund;

/// <summary>The numbers of a vehicle's row, with what its skin and its driver add.</summary>
public class VehicleStats
{
    public float mMaxDurability;
    public float mMaxForwardSpeed, mMaxBackSpeed, mEngineForwardPower, mEngineBackPower, mTurnDamping;

    /// <summary>In degrees a second.</summary>
    public float mMaxTurnSpeed;
    public float mDamage;
}
