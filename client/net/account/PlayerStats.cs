namespace Vorrelund;

/// <summary>A player's card. Its fields mean the same as those of PlayerInfo.</summary>
public class PlayerStats(NetReader br) : PlayerCareer
{
    public SocialStats mSocialStats = new(br);
    public ushort mLevel = br.U16();
    public long mExperience = br.Int64();

    public override LadderStanding LadderSolo { get; set; } = new(br);
    public override LadderStanding LadderSquad { get; set; } = new(br);
    public override SurvivalTotals Solo { get; set; } = new(br);
    public override SurvivalTotals Squad { get; set; } = new(br);

    public ushort mNameplate = br.U16();

    /// <summary>The character that he has played most.</summary>
    public uint mCharacter = br.U32();
    public uint mCharacterBattles = br.U32();
    public uint mCharacterWins = br.U32();
}
