namespace Vorrelund.Server;

/// <summary>How many fight in a battle, where and for how long, and what each minute that somebody survives earns him besides his score.</summary>
internal class BattleModeData(Row row)
{
    public readonly BattleMode mMode = (BattleMode)row.U16();
    public readonly ushort mMinPlayers = row.U16();
    public readonly ushort mMaxPlayers = row.U16();
    public readonly uint mSilver = row.U32();
    public readonly ushort mTeamSize = row.U16();
    public readonly uint mMap = row.U32();

    /// <summary>The length of the battle in seconds; 0 where the safe zone decides.</summary>
    public readonly float mDuration = row.Float();

    /// <summary>The kills that win a deathmatch; the waves that win against creatures.</summary>
    public readonly ushort mGoal = row.U16();

    /// <summary>Seconds until the dead of a deathmatch are back; seconds to prepare for a wave.</summary>
    public readonly float mPause = row.Float();

    /// <summary>The factor for the damage of bots that have a player against them.</summary>
    public readonly float mFoes = row.Float();
}

internal class BattleModeDataManager()
    : DataTable<BattleModeDataManager, BattleMode, BattleModeData>("A battle mode data with the same mode ", row => new(row), data => data.mMode);
