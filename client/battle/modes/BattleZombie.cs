/*
 * Follows the waves of this mode from the network. The highest wave comes with the battle's start
 * data, later messages drive the overlay when there is one, and the countdown message sets the
 * current wave, which HandlePreEnd finally writes into the scores.
 */
namespace Vorrelund;

/// <summary>All together against waves of creatures.</summary>
public class BattleZombie(uint id, BattleInfo info) : Battle(id, info)
{
    private ushort mMaxWave, mWave;

    /// <summary>The number of waves that are beaten.</summary>
    public ushort GetWave() => mWave;
    public ushort GetMaxWave() => mMaxWave;

    protected override void ReadInfo(NetReader br)
    {
        // The base fields come first in the stream, so reading the maximum earlier would shift
        // both.
        base.ReadInfo(br);
        mMaxWave = br.U16();
    }

    public override void HandleMessages(NetReader br)
    {
        base.HandleMessages(br);
        switch (br.Message)
        {
            case NetMessage.MSG_ZOMBIE_WAVE_PREPARING:
                // Read apart from the call, because ?. skips its arguments when there is no
                // overlay and the value would stay unread.
                float seconds = br.Float();
                Overlay?.WavePreparing(seconds);
                break;
            case NetMessage.MSG_ZOMBIE_WAVE_PREPARED: Overlay?.WavePrepared(); break;
            case NetMessage.MSG_ZOMBIE_WAVE_COUNTDOWN:
                mWave = br.U16();
                Overlay?.WaveCountdown();
                break;
        }
    }

    private static GUIEntityBattleZombie? Overlay => GUISystem.Instance.GetEntity<GUIEntityBattleZombie>();

    protected override void HandlePreEnd()
    {
        foreach (var combatant in GetCombatants()) combatant.GetBattleScore().mRank = mWave;
    }

    public override bool IsAmmoConsumable() => false;
}
