namespace Vorrelund;

/// All together against waves of creatures.
public class BattleZombie(uint id, BattleInfo info) : Battle(id, info)
{
    private ushort mMaxWave;

    protected override void ReadInfo(NetReader br)
    {
        base.ReadInfo(br);
        mMaxWave = br.U16();
    }

    public override bool IsAmmoConsumable() => false;
}
