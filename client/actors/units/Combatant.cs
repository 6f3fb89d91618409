namespace Vorrelund;

/// <summary>A participant of a battle, with a unit and a score.</summary>
public abstract class Combatant(Battle battle, uint id)
{
    private readonly PlayerBattleScore mBattleScore = new();
    private Unit? mUnit;

    public Battle GetBattle() => battle;
    public uint GetID() => id;
    public PlayerBattleScore GetBattleScore() => mBattleScore;
    public Unit? GetUnit() => mUnit;

    public void SetUnit(Unit unit)
    {
        unit.SetCombatant(this);
        mUnit = unit;
        HandleUnitAssigned();
    }

    public abstract string GetName();
    public abstract Nameplate GetNameplate();
    public virtual void Update(float deltaTime) { }
    protected virtual void HandleUnitAssigned() { }

    public void HandleMoved(float dist, bool teleport)
    {
        if (!teleport) mBattleScore.mTraveled += dist;
    }

    /// <summary>Orders combatants by kills, the most first.</summary>
    public static int CompareByKills(Combatant a, Combatant b) => b.mBattleScore.mKills.CompareTo(a.mBattleScore.mKills);
}
