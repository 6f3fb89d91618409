/*
 * Builds the player's card from data already held locally, without asking the server.
 */
namespace Vorrelund;

public partial class LocalPlayer
{
    /// <summary>The player's own card. Those of others come from the server.</summary>
    public PlayerStats MakePlayerStats()
    {
        var me = mPlayerInfo;
        // Null while the player has no characters.
        var favourite = mCharacterMgr.GetCharactersByBattles().FirstOrDefault();
        // The + binds tighter than ??, so without a favourite the whole sum is null and becomes 0,
        // and the default kind is shown.
        var stats = new PlayerStats(NetReader.Nothing)
        {
            mLevel = me.mLevel, mExperience = me.mExperience,
            LadderSolo = me.LadderSolo, LadderSquad = me.LadderSquad, Solo = me.Solo, Squad = me.Squad,
            mCharacter = favourite?.mKind ?? Defines.DEFAULT_CHARACTER_KIND_1,
            mCharacterBattles = favourite?.mBattlesSolo + favourite?.mBattlesSquad ?? 0,
            mCharacterWins = favourite?.mWinsSolo + favourite?.mWinsSquad ?? 0,
        };
        PopulateSocialStats(stats.mSocialStats);
        return stats;
    }
}
