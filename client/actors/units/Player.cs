namespace Vorrelund;

/// <summary>A person who takes part in a battle.</summary>
public class Player(Battle battle, uint id, DUID duid) : Combatant(battle, id)
{
    private PlayerBattleInfo mBattleInfo = new(NetReader.Nothing);
    private float mLoadingProgress;
    private Unit? mSpectate;

    public DUID GetDUID() => duid;
    public PlayerBattleInfo GetBattleInfo() => mBattleInfo;
    public void SetBattleInfo(PlayerBattleInfo info) => mBattleInfo = info;
    public override string GetName() => mBattleInfo.mName;
    public override Nameplate GetNameplate() => mBattleInfo.mNameplate;

    /// <summary>0 to 1.</summary>
    public float GetLoadingProgress() => mLoadingProgress;
    public void SetLoadingProgress(float progress) => mLoadingProgress = progress;
    public bool IsLoaded() => mLoadingProgress >= 1;

    /// <summary>The unit that the player watches.</summary>
    public Unit? GetSpectate() => mSpectate;
    public void SetSpectate(Unit? unit) => mSpectate = unit;

    protected override void HandleUnitAssigned()
    {
        var unit = GetUnit()!;
        foreach (uint talent in mBattleInfo.mTalents) unit.AddTalent((TalentKind)talent);
        unit.SetBadges(mBattleInfo.mBadges);
        unit.ApplyStats();
        mSpectate = unit;
    }
}
