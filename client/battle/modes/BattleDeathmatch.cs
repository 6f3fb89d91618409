namespace Vorrelund;

/// Team deathmatch: kills count, and the dead respawn.
public class BattleDeathmatch(uint id, BattleInfo info) : Battle(id, info)
{
    private uint mGoal;
    private float mRespawnTime;

    public uint GetGoal() => mGoal;
    public float GetRespawnTime() => mRespawnTime;

    protected override void ReadInfo(NetReader br)
    {
        base.ReadInfo(br);
        (mGoal, mRespawnTime) = (br.U32(), br.Float());
    }

    /// Instead of his killer the player sees how long he has to wait.
    protected override void HandleUnitKilled(Unit unit)
    {
        if (unit == GetLocalUnit()) GUISystem.Instance.OpenEntity<GUIEntityRespawn>().SetPlayer(GetLocalPlayer()!);
    }

    public override bool IsAmmoConsumable() => false;
    public override bool IsKnockdownEnabled() => false;
}
