using Vorrelund.Server;

namespace Vorrelund.Gallery;

/// <summary>The events, for a player on his third day who has paid for some gold.</summary>
public class EventExhibit : OnlineExhibit
{
    protected virtual EventType Tab => EventType.ET_LOGIN_BONUS;

    private protected override void Prepare(Account account, WorldServer world)
    {
        (account.Player!.LoginDays, account.Player.LoginBonuses, account.Player.RafflePoints) = (3, 1, 412);
        foreach (var (payer, gold) in new[] { (account, 600), (AddPlayer(world, "MaximilianTheFox"), 12800), (AddPlayer(world, "Wren"), 3280) })
            payer.Player!.Recharges.Add(new Recharge { Time = world.Calendar.Now, Gold = gold });
    }

    protected override void OpenWindow() => GUISystem.Instance.OpenEntity<GUIEntityEvent>().SetTab(Tab);
    protected static IEnumerable<float> ClickInPanel(string path) => Click("Event", "Panel/PanelEvent/" + path);
}

public class EventOnlineExhibit : EventExhibit
{
    protected override EventType Tab => EventType.ET_ONLINE_BONUS;
}

public class EventDailyExhibit : EventExhibit
{
    protected override EventType Tab => EventType.ET_RECHARGE_DAILY;
}

public class EventTiersExhibit : EventExhibit
{
    protected override EventType Tab => EventType.ET_RECHARGE_ACCUMULATE;
}

public class EventRankingExhibit : EventExhibit
{
    protected override EventType Tab => EventType.ET_RECHARGE_LEADERBOARD;

    protected override IEnumerable<float> Play()
    {
        while (Scene.Canvas.Search("LocalRank")!.Get<Text>().Content == "") yield return 0;
    }
}

public class EventRankingListExhibit : EventRankingExhibit
{
    protected override IEnumerable<float> Play() => base.Play().Concat(ClickInPanel("EventPanelRechargeLeaderboard/RankGroup/ButtonLeaderboard"));
}

public class EventRaffleExhibit : EventExhibit
{
    protected override EventType Tab => EventType.ET_RAFFLE;

    /// <summary>One draw, and the time that its prize takes to fade.</summary>
    protected override IEnumerable<float> Play() => ClickInPanel("EventPanelRaffle/ButtonRaffle").Append(1);
}

public class EventRafflePrizesExhibit : EventRaffleExhibit
{
    protected override IEnumerable<float> Play() => ClickInPanel("EventPanelRaffle/ButtonRewards");
}

/// <summary>Without a server no event is running.</summary>
public class EventEmptyExhibit : LobbyExhibit
{
    protected override void OpenWindow() => GUISystem.Instance.OpenEntity<GUIEntityEvent>();
}

public class SignRewardExhibit : OnlineExhibit
{
    private protected override void Prepare(Account account, WorldServer world)
        => (account.Player!.SignDays, account.Player.SignTime) = (2, world.Calendar.Today - 1);

    protected override void OpenWindow() => GUISystem.Instance.OpenEntity<GUIEntitySignReward>();
}

public class SignExhibit : SignRewardExhibit
{
    protected override void OpenWindow() => GUISystem.Instance.OpenEntity<GUIEntitySign>();
}

public class FirstRechargeExhibit : OnlineExhibit
{
    protected override void OpenWindow() => GUISystem.Instance.OpenEntity<GUIEntityFirstRecharge>();
}

public class FirstRechargePaidExhibit : FirstRechargeExhibit
{
    private protected override void Prepare(Account account, WorldServer world) => account.FirstRecharge = 1;
}

public class PellBlueVipExhibit : OnlineExhibit
{
    protected override bool IsMember => true;
    protected override void OpenWindow() => GUISystem.Instance.OpenEntity<GUIEntityPellBlueVip>();
}

public class PellYellowVipExhibit : PellBlueVipExhibit
{
    protected override void OpenWindow() => GUISystem.Instance.OpenEntity<GUIEntityPellYellowVip>();
}

public class PellGameExhibit : OnlineExhibit
{
    protected override void OpenWindow() => GUISystem.Instance.OpenEntity<GUIEntityPellGame>();
}

public class AmbrelNotifyExhibit : OnlineExhibit
{
    protected override void OpenWindow() => GUISystem.Instance.OpenEntity<GUIEntityAmbrelNotify>();
}

public class QuestExhibit : OnlineExhibit
{
    private protected override void Prepare(Account account, WorldServer world)
    {
        foreach (int rank in new[] { 31, 17, 40 }) Quests.CountBattle(account, rank, world.Calendar, visitor: null);

        // Other servers leave it to the player to collect them.
        foreach (var quest in account.Player!.Quests.Skip(1)) quest.Completed = false;
    }

    protected override void OpenWindow() => GUISystem.Instance.OpenEntity<GUIEntityQuest>();
}
