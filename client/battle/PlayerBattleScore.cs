namespace Vorrelund;

/// <summary>What a combatant has done in a battle. The client counts what it sees; the server's own count comes with the result.</summary>
public class PlayerBattleScore(NetReader br)
{
    public PlayerBattleScore() : this(NetReader.Nothing) { }

    public ushort mKills = br.U16();

    /// <summary>Kills in the own team, suicides included.</summary>
    public ushort mAlliesKills = br.U16();
    public float mDamage = br.Float();
    public float mHeal = br.Float();

    /// <summary>The distance on foot or in a vehicle. Teleports do not count.</summary>
    public float mTraveled = br.Float();
    public uint mWeaponSwaps = br.U32();
    public uint mRating = br.U32();

    /// <summary>1 is the winner. Against zombies, the wave that was reached.</summary>
    public ushort mRank = br.U16();
    public float mTimeSurvived = br.Float();
    public uint mCheats = br.U32();

    // ---------- only from the server

    public float mMoneyBonus = br.Float();
    public long mMoney = br.Int64();
    public long mExperience = br.Int64();
    public long mLadderPoint = br.Int64();
}
