namespace Vorrelund;

/// <summary>What everybody may know of a player.</summary>
public class SocialStats(NetReader br)
{
    public string mName = br.Text(Defines.MAX_PLAYER_NAME_WSTR);
    public PellBlueVipInfo mPellBlueVipInfo = new(br);
    public PellYellowVipInfo mPellYellowVipInfo = new(br);
}
