namespace Vorrelund;

/// A row of a leaderboard.
public class LeaderboardItem(NetReader br)
{
    public readonly uint mGUID = br.U32();
    public readonly SocialStats mSocialStats = new(br);

    /// Values whose meaning depends on the leaderboard.
    public readonly uint[] mData = br.Many(Defines.LEADERBOARD_DATA_SIZE, br => br.U32());
}
