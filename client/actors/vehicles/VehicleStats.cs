namespace Vorrelund;

/// The numbers of a vehicle's row, with what its skin and its driver add.
public class VehicleStats
{
    public float mMaxDurability;
    public float mMaxForwardSpeed, mMaxBackSpeed, mEngineForwardPower, mEngineBackPower, mTurnDamping;

    /// In degrees a second.
    public float mMaxTurnSpeed;
    public float mDamage;
}
