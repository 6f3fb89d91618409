/*
 * Reads the card straight from the message as it is constructed. Field initializers run from top
 * to bottom, so the order of the fields is the order of the message; moving one garbles those
 * after it.
 */
namespace Vorrelund;

/// <summary>The card that a player shows to all others in a battle.</summary>
public class PlayerBattleInfo(NetReader br)
{
    public readonly string mName = br.Text(Defines.MAX_PLAYER_NAME_WSTR);
    public readonly ushort mLevel = br.U16();
    public readonly ushort mLadderRankSolo = br.U16();
    public readonly ushort mLadderRankSquad = br.U16();
    public readonly uint mCharacter = br.U32();
    public readonly uint mCharacterSkin = br.U32();
    public readonly uint[] mTalents = br.Many(Defines.NUM_TALENTS, br => br.U32());
    /// <summary>
    /// Each badge set reads its own share from the same reader, so the wealth starts where the last
    /// one stops.
    /// </summary>
    public readonly BadgeStats[] mBadges = br.Many(Defines.BADGE_NUM_PER_SET, br => new BadgeStats(br));
    public readonly uint mWealth = br.U32();
    public readonly Nameplate mNameplate = (Nameplate)br.U16();
}
