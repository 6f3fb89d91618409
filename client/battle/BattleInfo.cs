namespace Vorrelund;

/// <summary>The mode, the map and the settings of a battle. Its server sends them when it lets the player in.</summary>
public class BattleInfo(NetReader br)
{
    public readonly BattleMode mMode = (BattleMode)br.U16();

    /// <summary>The length of the match in seconds.</summary>
    public readonly float mDuration = br.Float();
    public readonly uint mMap = br.U32();

    // How the bots fight. The server itself controls them.
    public readonly ushort mNumBots = br.U16();
    public readonly float mBotTeleportRatio = br.Float();
    public readonly float mBotDamageFactorMin = br.Float();
    public readonly float mBotDamageFactorMax = br.Float();
    public readonly float mBotDamageFactorIncreaseFrequency = br.Float();
    public readonly float mBotDamageFactorIncrease = br.Float();
    public readonly float mBotDamagedFactor = br.Float();
    public readonly float mBotDetectRange = br.Float();

    /// <summary>True if this client knows the mode and the map.</summary>
    public bool IsKnown() => mMode < BattleMode.BM_COUNT && MapDataManager.Instance.GetData(mMap) != null;
}
