namespace Vorrelund.Gallery;

/// <summary>The zone closes, and the player looks at the large map.</summary>
public class BigmapExhibit : BattleExhibit
{
    protected override void Begin(Battle battle)
    {
        var zones = new NetPacket(NetMessage.MSG_SAFE_ZONE_SPAWN).Push(40f).Push(0f).Push(20f).Push(420f).Push(-60f)
            .Push(0f).Push(90f).Push(180f).Push(75f);
        Say(zones);
        Say(new NetPacket(NetMessage.MSG_SAFE_ZONE_SHRINK).Push(60f));
        GUISystem.Instance.GetEntity<GUIEntityMinimap>()!.SwitchBigMap();
    }
}

/// <summary>The player has fallen to somebody.</summary>
public class PostmortemExhibit : BattleExhibit
{
    protected override void Begin(Battle battle)
    {
        var death = new NetPacket(NetMessage.MSG_UNIT_DIE).Push(FirstUnit);
        Say(death);
        battle.GetLocalUnit()!.SetKnockdown(battle.GetUnits()[9]);
        Say(death);
    }
}

/// <summary>The player has fallen, and with that the battle is over for him.</summary>
public class BattleLostExhibit : PostmortemExhibit
{
    protected override void Begin(Battle battle)
    {
        base.Begin(battle);
        var result = GUISystem.Instance.AddEntity<GUIEntityBattleResult>();
        result.SetReport(BattleResultExhibit.Report(rank: 14, Mode));
        result.TransmitKiller(GUISystem.Instance.GetEntity<GUIEntityPostmortem>());
        GUISystem.Instance.RemoveEntity<GUIEntityPostmortem>();
    }
}

/// <summary>A fallen player of a deathmatch waits to come back.</summary>
public class RespawnExhibit : BattleExhibit
{
    protected override BattleMode Mode => BattleMode.BM_DEATHMATCH;
    protected override void Begin(Battle battle) => Say(new NetPacket(NetMessage.MSG_UNIT_DIE).Push(FirstUnit));
}

/// <summary>Darkness until the battle begins. No battle opens it yet.</summary>
public class BattleTransitionExhibit : BattleExhibit
{
    protected override Battle.State Until => Battle.State.PREPARED;

    protected override void Begin(Battle battle)
    {
        var transition = GUISystem.Instance.AddEntity<GUIEntityBattleTransition>();
        transition.Setup(battle);
        transition.HandleBattlePreload();
    }
}

/// <summary>A fallen player watches his partner.</summary>
public class SpectateExhibit : PostmortemExhibit
{
    protected override void Begin(Battle battle)
    {
        base.Begin(battle);
        GUISystem.Instance.RemoveEntity<GUIEntityPostmortem>();
        battle.GetLocalPlayer()!.SetSpectate(battle.GetUnits()[1]);
        GUISystem.Instance.OpenEntity<GUIEntitySpectate>().SetPlayer(battle.GetLocalPlayer()!);
    }
}

/// <summary>A squad stands together, as at each start: every name can be read.</summary>
public class TeammatesExhibit : BattleExhibit
{
    protected override BattleMode Mode => BattleMode.BM_SURVIVAL_SQUAD;

    protected override void Begin(Battle battle)
    {
        Vector3[] positions = [new(-2, 0, 0.5f), new(0.5f, 0, 2), new(1, 0, -2)];
        var self = battle.GetLocalUnit()!;
        var friends = battle.GetTeamMembers(self.GetTeam()).Skip(1);
        foreach (var (friend, position) in friends.Zip(positions)) friend.SetPosition(self.GetPosition() + position, true);
    }
}

/// <summary>Numbers over heads, and two windows that no battle opens yet.</summary>
public class BattleNumbersExhibit : BattleExhibit
{
    protected override void Begin(Battle battle)
    {
        GUISystem.Instance.AddEntity<GUIEntityBattleTimer>().Setup(battle);
        GUISystem.Instance.AddEntity<GUIEntityBattleStats>().SetLocal(Stage.GetLocalController());
        Node.Run(Fight(battle));
    }

    private static IEnumerable<float> Fight(Battle battle)
    {
        var boards = GUISystem.Instance.GetEntity<GUIEntityNameBoard>()!;
        var units = battle.GetUnits();
        while (true)
        {
            for (int i = 2; i < 8; i++) boards.HandleBulletHitUnit(units[0], 1, units[i], (DamageFlags)(i % 2), 17 + i);
            boards.HandleUnitPoison(units[0], 5);
            yield return 0.6f;
        }
    }
}
