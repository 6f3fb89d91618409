namespace Vorrelund;

/// <summary>Everybody against everybody, alone or in teams, while the safe zone closes. The last who live win.</summary>
public class BattleSurvival(uint id, BattleInfo info) : BattleWithZone(id, info)
{
    private readonly SpawnPointChooser mSpawnPointChooser = new();
    private readonly AirDrop mAirDrop = new();

    /// <summary>The player chooses his place while the others still load.</summary>
    public override bool NeedPreload() => true;

    public override void HandleMessages(NetReader br)
    {
        base.HandleMessages(br);
        switch (br.Message)
        {
            case NetMessage.MSG_SPAWN_CHOICE: HandlePlayerChooseSpawnPoint(br); break;
            case NetMessage.MSG_SPAWN_CHOICE_CANCEL: HandlePlayerCancelSpawnPoint(br); break;
            case NetMessage.MSG_AIRDROP_BEGIN: HandleAirDropBegin(br.Vector3()); break;
            case NetMessage.MSG_AIRDROP_LANDING: mAirDrop.Land(); break;
            case NetMessage.MSG_AIRDROP_LANDED: mAirDrop.Destroy(); break;
        }
    }

    private void HandleAirDropBegin(Vector3 position)
    {
        mAirDrop.Announce(position);
        GUISystem.Instance.GetEntity<GUIEntityMinimap>()?.HandleAirDropBegin(position);
        GUISystem.Instance.GetEntity<GUIEntityAirDropNotice>()?.HandleAirDropBegin(position, AirDrop.AirDropFlyTime);
        GUIEntityBattleReporter.Show(window => window.HandleAirDropBegin(AirDrop.AirDropFlyTime));
    }

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        mAirDrop.Update();
    }

    public override void Destroy()
    {
        mAirDrop.Destroy();
        base.Destroy();
    }

    // ---------- where the players start

    protected override void ReadInfo(NetReader br)
    {
        base.ReadInfo(br);
        mSpawnPointChooser.Init(SpawnDataManager.Instance.GetData(GetMap().mSceneName)?.Count ?? 0, GetUnits());
        GUISystem.Instance.AddEntity<GUIEntitySpawnMap>().Setup(mSpawnPointChooser, GetMap());
    }

    protected override void HandleBattlePreloaded(NetReader br)
    {
        base.HandleBattlePreloaded(br);
        float secondsLeft = br.Float();
        GUISystem.Instance.GetEntity<GUIEntityGamepad>()?.HandleBattlePreloaded();
        if (GUISystem.Instance.GetEntity<GUIEntitySpawnMap>() is not { } map) return;
        map.Show();
        map.SetDuration(secondsLeft);
    }

    private void HandlePlayerChooseSpawnPoint(NetReader br)
    {
        if (GetUnit(br.U32()) is not { } unit) return;
        ushort node = br.U16();
        if (mSpawnPointChooser.ChooseNode(unit, node, out ushort oldNode))
            GUISystem.Instance.GetEntity<GUIEntitySpawnMap>()?.HandleUnitChooseNode(node, oldNode);
    }

    private void HandlePlayerCancelSpawnPoint(NetReader br)
    {
        if (GetUnit(br.U32()) is { } unit && mSpawnPointChooser.CancelChoice(unit, out ushort oldNode))
            GUISystem.Instance.GetEntity<GUIEntitySpawnMap>()?.HandleUnitCancelChoose(oldNode);
    }

    /// <summary>Lets the camera come down to the player's start. There is none before the stage has loaded, which then calls this again.</summary>
    public override void ShowStart() => Utility.GetLocalController()?.GetCameraController()?.PrepareBattleBegin();

    // ---------- ranks

    protected override void HandleUnitKilled(Unit unit)
    {
        if (GetTeamSurvivors(unit.GetTeam()) == 0) RankTeam(unit.GetTeam(), (ushort)(GetSurvivedTeams() + 1));
        base.HandleUnitKilled(unit);
    }
}
