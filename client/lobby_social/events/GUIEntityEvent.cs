namespace Vorrelund;

/// <summary>The events that are running: a column of tabs, and beside it the panel of the chosen one.</summary>
public partial class GUIEntityEvent : GUIEntity
{
    public static readonly EventType[] Events =
    [
        EventType.ET_LOGIN_BONUS, EventType.ET_ONLINE_BONUS, EventType.ET_RECHARGE_DAILY, EventType.ET_RECHARGE_ACCUMULATE,
        EventType.ET_RECHARGE_LEADERBOARD, EventType.ET_RAFFLE,
    ];

    private const float TabPitch = 88;
    private static readonly Vector2 sFirstTab = new(10, -9);

    private readonly List<EventTab> mTabs = [];
    private Tabs<EventType> mChoice = null!;
    private EventPanel? mPanel;

    public override void Initialise()
    {
        Open("Event");
        AddButton("Panel/ButtonClose", Close);
        mChoice = new Tabs<EventType>(SetTab);
        foreach (var type in Events)
        {
            var tab = Utility.GetTemplate(AssetBundleNames.GUI, "EventTab", mWindow.Get("Panel/PanelTab"));
            tab.SetText("Text", Utility.GetText(Utility.GetEventName(type)));
            mChoice.Add(type, tab);
            mTabs.Add(new EventTab(tab, type));
        }
        RelocateTabs();
        SetTab(PickTab());
    }

    public override void Destroy()
    {
        mPanel?.Destroy();
        base.Destroy();
    }

    public override void HandleAccountEvent(AccountEvent accountEvent) => mPanel?.HandleAccountEvent(accountEvent);

    public override void Update(float deltaTime)
    {
        RelocateTabs();
        mPanel?.Update(deltaTime);
    }

    public static EventType PickTab() => Array.Find(Events, type => LocalPlayer.Instance.IsEventAvailable(type));
    public T? GetPanel<T>() where T : EventPanel => mPanel as T;

    public void SetTab(EventType tab)
    {
        if (!mChoice.Choose(tab)) return;
        mPanel?.Destroy();
        mPanel = tab switch
        {
            EventType.ET_LOGIN_BONUS => new EventPanelLoginBonus(),
            EventType.ET_ONLINE_BONUS => new EventPanelOnlineBonus(),
            EventType.ET_RECHARGE_DAILY => new EventPanelRechargeDaily(),
            EventType.ET_RECHARGE_ACCUMULATE => new EventPanelRechargeAccumulate(),
            EventType.ET_RECHARGE_LEADERBOARD => new EventPanelRechargeLeaderboard(),
            EventType.ET_RAFFLE => new EventPanelRaffle(),
            _ => null,
        };
        mWindow.Get("Panel/Empty").Active = mPanel == null;
        mPanel?.Setup(mWindow.Get("Panel/PanelEvent"));
    }

    /// <summary>A tab goes when its event ends. Its panel stays until the player chooses another.</summary>
    private void RelocateTabs()
    {
        int shown = 0;
        foreach (var (tab, type) in mTabs)
        {
            tab.Active = LocalPlayer.Instance.IsEventAvailable(type);
            if (!tab.Active) continue;
            tab.Offset = sFirstTab - new Vector2(0, TabPitch * shown);
            shown++;
            mChoice.SetBadge(type, LocalPlayer.Instance.GetEventBonusStatusReceivable(type));
        }
    }

    private record EventTab(Node mGroup, EventType mEvent);

    /// <summary>The panel of one event. Its template has the name of its class.</summary>
    public abstract class EventPanel
    {
        protected Node mGroup = null!;

        /// <summary>A list over the events window, which closes with the panel.</summary>
        protected Node? mPopup;

        protected static LocalPlayer Player => LocalPlayer.Instance;

        public virtual void Setup(Node parent) => mGroup = Utility.GetTemplate(AssetBundleNames.GUI, GetType().Name, parent);
        public virtual void HandleAccountEvent(AccountEvent accountEvent) { }
        public virtual void Update(float deltaTime) { }

        public void Destroy()
        {
            mGroup.Destroy();
            ClosePopup();
        }

        /// <summary>Adds the rewards and the claim button of an event with a single bonus.</summary>
        protected void ShowBonus(Reward[]? rewards, Func<RewardStatus> getStatus, Action claim)
        {
            RewardRow.AddCentered(mGroup.Get("Rewards"), rewards ?? [], 0);
            ReceiveButton.Add(mGroup.Get("Receive"), getStatus, claim);
        }

        protected Node OpenPopup(string template)
        {
            mPopup = Utility.OpenWindow(template);
            mPopup.AddButton("Panel/ButtonClose", ClosePopup);
            return mPopup;
        }

        private void ClosePopup()
        {
            mPopup?.Destroy();
            mPopup = null;
        }

        /// <summary>The gold that the player has paid for while an event runs; 0 at other times.</summary>
        protected static long GetRechargeDuring(EventType type)
            => ServerProxyManager.Instance.GetWorldServerProxy()?.GetAvailableEvent(type) is { } running
                ? Player.GetRechargeManager().GetTotalRecharge(running.mBeginTime, running.mEndTime) : 0;
    }
}
