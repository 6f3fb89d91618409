namespace Vorrelund;

/// What battle it is, told by its server when it lets the player in.
public class BattleInfo(NetReader br)
{
    public readonly BattleMode mMode = (BattleMode)br.U16();

    /// In seconds, from the begin to the end.
    public readonly float mDuration = br.Float();
    public readonly uint mMap = br.U32();

    // How the server's bots fight. It leads them itself.
    public readonly ushort mNumBots = br.U16();
    public readonly float mBotTeleportRatio = br.Float();
    public readonly float mBotDamageFactorMin = br.Float();
    public readonly float mBotDamageFactorMax = br.Float();
    public readonly float mBotDamageFactorIncreaseFrequency = br.Float();
    public readonly float mBotDamageFactorIncrease = br.Float();
    public readonly float mBotDamagedFactor = br.Float();
    public readonly float mBotDetectRange = br.Float();

    /// This client can play it.
    public bool IsKnown() => mMode < BattleMode.BM_COUNT && MapDataManager.Instance.GetData(mMap) != null;
}
