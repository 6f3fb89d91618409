/*
 * Takes its goal and respawn time from the players' battle info message; both are 0 until then.
 */
namespace Vorrelund;

/// Teams that count their kills. Who dies comes back.
public class BattleDeathmatch(uint id, BattleInfo info) : Battle(id, info)
{
    private uint mGoal;
    private float mRespawnTime;

    public uint GetGoal() => mGoal;
    public float GetRespawnTime() => mRespawnTime;

    protected override void ReadInfo(NetReader br)
    {
        // The base part must be read first, since the two fields here follow it in the message.
        base.ReadInfo(br);
        (mGoal, mRespawnTime) = (br.U32(), br.Float());
    }

    public override bool IsAmmoConsumable() => false;
    public override bool IsKnockdownEnabled() => false;
}
