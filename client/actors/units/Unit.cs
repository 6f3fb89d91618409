namespace Vorrelund;

/// <summary>The body of a combatant. The server decides what happens to it; the client only moves it, lets it bleed and counts its times.</summary>
public partial class Unit : WalkingEntity
{
    public enum DeathState { NONE, ALIVE, DOWN, DEAD }
    public enum CombatState { IDLE, COMBAT }

    /// <summary>Moved by this client, or by the server's messages.</summary>
    public enum SyncMode { Local, Remote }

    private readonly Battle mBattle;
    private readonly uint mID;
    private readonly UnitData mData;
    private readonly AbilityData? mAbility;
    private readonly CharacterSkinData? mSkin;
    private readonly UnitStats mStats = new();
    private readonly UnitStatsModifier mStatsModifier = new();
    private readonly UnitVisual mVisual;
    private Combatant? mCombatant;
    private ushort mTeam;
    private SyncMode mSyncMode = SyncMode.Remote;
    private CombatState mCombatState;
    private float mCombatStateDelta;

    public Unit(Battle battle, uint id, uint kind, uint skin)
    {
        (mBattle, mID) = (battle, id);
        mData = GetData(kind);
        mAbility = AbilityDataManager.Instance.GetData(mData.mAbility);
        mSkin = CharacterSkinDataManager.Instance.GetData(skin) ?? CharacterSkinDataManager.Instance.GetData(mData.mDefaultSkin);
        mVisual = new UnitVisual(this);
        SwitchWeapon(true, Defines.INVALID_ID);
        ApplyStats();
    }

    /// <summary>The data of a character; of an unknown one that of the first character, since everybody must be there.</summary>
    private static UnitData GetData(uint kind)
    {
        if (UnitDataManager.Instance.GetData(kind) is { } data) return data;
        Log.Once($"A unit is of an unknown kind: {kind}");
        return UnitDataManager.Instance.GetData(Defines.DEFAULT_CHARACTER_KIND_1)!;
    }

    public Battle GetBattle() => mBattle;
    public uint GetID() => mID;
    public UnitData GetData() => mData;
    public AbilityData? GetAbility() => mAbility;
    public CharacterSkinData? GetSkin() => mSkin;
    public UnitStats GetStats() => mStats;
    public UnitStatsModifier GetStatsModifier() => mStatsModifier;
    public UnitVisual GetVisual() => mVisual;
    public Combatant? GetCombatant() => mCombatant;
    public void SetCombatant(Combatant combatant) => mCombatant = combatant;
    public SyncMode GetSyncMode() => mSyncMode;
    public void SetSyncMode(SyncMode mode) => mSyncMode = mode;

    /// <summary>The controller that steers the unit; null for all but the player's own.</summary>
    private LocalController? LocalController => IsLocal() ? Utility.GetLocalController() : null;
    private GUIEntityGamepad? Gamepad => IsLocal() ? GUISystem.Instance.GetEntity<GUIEntityGamepad>() : null;

    /// <summary>True for the unit of the player at this machine.</summary>
    public bool IsLocal() => mBattle.GetLocalUnit() == this;

    // ---------- life

    public void Destroy()
    {
        mVisual.Destroy();
        mSceneObject?.Destroy();
    }

    public void Update(float deltaTime)
    {
        mDeathStateDelta += deltaTime;
        if (!IsDead())
        {
            UpdateKnockdown(deltaTime);
            UpdateCombatState(deltaTime);
            UpdateAuraApply();
            UpdateAuras(deltaTime);
            UpdateMove(deltaTime);
            UpdateOperator(deltaTime);
            UpdateRevive(deltaTime);
            UpdateOversee(deltaTime);
        }
        mVisual.Update(deltaTime);
    }

    // ---------- teams

    public ushort GetTeam() => mTeam;
    public void SetTeam(ushort team) => mTeam = team;
    public bool IsHostile(Unit other) => mTeam != other.mTeam;
    public bool IsFriendly(Unit other) => mTeam == other.mTeam;
    public bool IsTeammate(Unit other) => IsFriendly(other) && other != this;

    // ---------- fighting or not

    public CombatState GetCombatState() => mCombatState;
    public void SetCombatState(CombatState state) => (mCombatState, mCombatStateDelta) = (state, 0);
    public bool IsCombating() => mCombatState == CombatState.COMBAT;

    private void UpdateCombatState(float deltaTime)
    {
        if (!IsCombating()) return;
        mCombatStateDelta += deltaTime;
        if (mCombatStateDelta > Defines.UNIT_LAEVE_COMBAT_TIME) SetCombatState(CombatState.IDLE);
    }
}
