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

    /// The score of the first other team.
    public uint GetOppositeScore(ushort team) => mTeamScore.FirstOrDefault(score => score.Key != team).Value;

    protected override void ReadInfo(NetReader br)
    {
        base.ReadInfo(br);
        mGoal = br.U32();
        mRespawnTime = br.Float();
    }

    protected override void HandleBegin()
    {
        foreach (var unit in GetUnits()) mTeamScore[unit.GetTeam()] = 0;
    }

    /// Gives every other team a point. The player sees the time until the respawn, not the killer.
    protected override void HandleUnitKilled(Unit unit)
    {
        if (GetState() == State.RUNNING)
            foreach (ushort team in mTeamScore.Keys.Where(team => team != unit.GetTeam()).ToArray()) mTeamScore[team]++;
        if (unit == GetLocalUnit()) GUISystem.Instance.OpenEntity<GUIEntityRespawn>().SetPlayer(GetLocalPlayer()!);
        GUISystem.Instance.GetEntity<GUIEntityBattleDeathmatch>()?.Refresh();
    }

    /// Ranks the teams. Nobody respawns any more.
    protected override void HandlePreEnd()
    {
        GUISystem.Instance.RemoveEntity<GUIEntityRespawn>();
        ushort winner = CalcWinner();
        foreach (var combatant in GetCombatants())
            if (combatant.GetUnit() is { } unit) combatant.GetBattleScore().mRank = (ushort)(unit.GetTeam() == winner ? 1 : 2);
    }

    /// The leading team; on a tie the first. 0 if nobody has a kill.
    private ushort CalcWinner() => mTeamScore.Where(score => score.Value > 0).OrderByDescending(score => score.Value).FirstOrDefault().Key;

    public override bool IsAmmoConsumable() => false;
    public override bool IsKnockdownEnabled() => false;
}
