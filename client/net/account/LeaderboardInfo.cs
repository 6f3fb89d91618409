namespace Vorrelund;

public enum LeaderboardType : ushort
{
    LT_WINS_SOLO_DAILY,
    LT_MOST_KILLS_SOLO_DAILY,
    LT_WINS_SOLO_MONTHLY,
    LT_MOST_KILLS_SOLO_MONTHLY,
    LT_WINS_DUO_DAILY,
    LT_MOST_KILLS_DUO_DAILY,
    LT_WINS_DUO_MONTHLY,
    LT_MOST_KILLS_DUO_MONTHLY,
    LT_WINS_SQUAD_DAILY,
    LT_MOST_KILLS_SQUAD_DAILY,
    LT_WINS_SQUAD_MONTHLY,
    LT_MOST_KILLS_SQUAD_MONTHLY,

    /// <summary>The number of boards that begin anew each day or month.</summary>
    LT_RESET_COUNT,
    LT_WEALTH = LT_RESET_COUNT,

    /// <summary>The number of boards that keep the player's rank of the previous period.</summary>
    LT_PREV_COUNT,
    LT_RECHARGE = LT_PREV_COUNT,
    LT_COUNT,
}

/// <summary>What the player did for the leaderboards this day and this month, and how he stood before.</summary>
public class LeaderboardInfo(NetReader br)
{
    public long mResetTimeDaily = br.Int64();
    public uint mWinsSoloDaily = br.U32();
    public uint mMostKillsSoloDaily = br.U32();
    public uint mKillsSoloDaily = br.U32();
    public uint mWinsDuoDaily = br.U32();
    public uint mMostKillsDuoDaily = br.U32();
    public uint mKillsDuoDaily = br.U32();
    public uint mWinsSquadDaily = br.U32();
    public uint mMostKillsSquadDaily = br.U32();
    public uint mKillsSquadDaily = br.U32();

    public long mResetTimeMonthly = br.Int64();
    public uint mWinsSoloMonthly = br.U32();
    public uint mMostKillsSoloMonthly = br.U32();
    public uint mKillsSoloMonthly = br.U32();
    public uint mWinsDuoMonthly = br.U32();
    public uint mMostKillsDuoMonthly = br.U32();
    public uint mKillsDuoMonthly = br.U32();
    public uint mWinsSquadMonthly = br.U32();
    public uint mMostKillsSquadMonthly = br.U32();
    public uint mKillsSquadMonthly = br.U32();

    // ---------- by LeaderboardType

    public bool[] mRewardReceived = br.Many((uint)LeaderboardType.LT_RESET_COUNT, br => br.Flag());
    public ushort[] mTopRank = br.Many((uint)LeaderboardType.LT_RESET_COUNT, br => br.U16());

    /// <summary>0: not ranked.</summary>
    public ushort[] mRankPrev = br.Many((uint)LeaderboardType.LT_PREV_COUNT, br => br.U16());

    /// <summary>Adds a survival battle to the day and the month. Other modes have no leaderboards.</summary>
    public void Count(BattleMode mode, uint won, uint killed)
    {
        switch (mode)
        {
            case BattleMode.BM_SURVIVAL_SOLO:
                Add(ref mWinsSoloDaily, ref mKillsSoloDaily, ref mMostKillsSoloDaily);
                Add(ref mWinsSoloMonthly, ref mKillsSoloMonthly, ref mMostKillsSoloMonthly);
                break;
            case BattleMode.BM_SURVIVAL_DUO:
                Add(ref mWinsDuoDaily, ref mKillsDuoDaily, ref mMostKillsDuoDaily);
                Add(ref mWinsDuoMonthly, ref mKillsDuoMonthly, ref mMostKillsDuoMonthly);
                break;
            case BattleMode.BM_SURVIVAL_SQUAD:
                Add(ref mWinsSquadDaily, ref mKillsSquadDaily, ref mMostKillsSquadDaily);
                Add(ref mWinsSquadMonthly, ref mKillsSquadMonthly, ref mMostKillsSquadMonthly);
                break;
        }

        void Add(ref uint wins, ref uint kills, ref uint mostKills)
        {
            wins += won;
            Utility.AddToTotal(ref kills, ref mostKills, killed);
        }
    }
}
