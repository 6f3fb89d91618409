namespace Vorrelund;

/// Team deathmatch: kills count, and the dead respawn.
public class BattleDeathmatch(uint id, BattleInfo info) : Battle(id, info)
{
    private readonly OrderedDictionary<ushort, uint> mTeamScore = [];
    private uint mGoal;
    private float mRespawnTime;

    public uint GetGoal() => mGoal;
    public float GetRespawnTime() => mRespawnTime;
    public uint GetScore(ushort team) => mTeamScore.GetValueOrDefault(team);

    /// Of the first other team.
    public uint GetOppositeScore(ushort team) => mTeamScore.FirstOrDefault(score => score.Key != team).Value;

    protected override void ReadInfo(NetReader br)
    {
        base.ReadInfo(br);
        (mGoal, mRespawnTime) = (br.U32(), br.Float());
    }

    protected override void HandleBegin()
    {
        foreach (var unit in GetUnits()) mTeamScore[unit.GetTeam()] = 0;
    }

    /// Every other team gets a point. Instead of his killer the player sees how long he has to wait.
    protected override void HandleUnitKilled(Unit unit)
    {
        if (GetState() == State.RUNNING)
            foreach (ushort team in mTeamScore.Keys.Where(team => team != unit.GetTeam()).ToArray()) mTeamScore[team]++;
        if (unit == GetLocalUnit()) GUISystem.Instance.OpenEntity<GUIEntityRespawn>().SetPlayer(GetLocalPlayer()!);
        GUISystem.Instance.GetEntity<GUIEntityBattleDeathmatch>()?.Refresh();
    }

    /// Nobody comes back any more.
    protected override void HandlePreEnd()
    {
        GUISystem.Instance.RemoveEntity<GUIEntityRespawn>();
        ushort winner = CalcWinner();
        foreach (var combatant in GetCombatants())
            if (combatant.GetUnit() is { } unit) combatant.GetBattleScore().mRank = (ushort)(unit.GetTeam() == winner ? 1 : 2);
    }

    /// Of equals the first; 0 without any kill.
    private ushort CalcWinner() => mTeamScore.Where(score => score.Value > 0).OrderByDescending(score => score.Value).FirstOrDefault().Key;

    public override bool IsAmmoConsumable() => false;
    public override bool IsKnockdownEnabled() => false;
}
