namespace Vorrelund;

/// <summary>A row of a leaderboard.</summary>
public class LeaderboardItem(NetReader br)
{
    public readonly uint mGUID = br.U32();
    public readonly SocialStats mSocialStats = new(br);

    /// <summary>Values whose meaning depends on the leaderboard.</summary>
    public readonly uint[] mData = br.Many(Defines.LEADERBOARD_DATA_SIZE, br => br.U32());
}
