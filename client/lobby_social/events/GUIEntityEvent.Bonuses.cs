namespace Vorrelund;

public partial class GUIEntityEvent
{
    /// <summary>Bonuses that are reached one after the other and received once each.</summary>
    public abstract class EventPanelTiers : EventPanel
    {
        private const float RowPitch = 130;

        protected void ShowTiers<T>(IEnumerable<T> tiers, string template, Action<Node, T> fill)
            => new Rows<T>(mGroup.Get("Scroll View/Viewport/Content"), template, fill) { Start = new(4, 0), Step = new(0, RowPitch) }.Show(tiers);
    }

    public class EventPanelLoginBonus : EventPanelTiers
    {
        private const uint TextLoginDays = 15141, TextDays = 15145;

        public static void RequestReceiveBonus(uint kind) => Send(new NetPacket(NetMessage.MSG_LOGIN_BONUS_RECEIVE).Push(kind));

        public override void Setup(Node parent)
        {
            base.Setup(parent);
            ShowTiers(LoginBonusDataManager.Instance.GetDataList().Values, "EventLoginBonusItem", (row, bonus) =>
            {
                row.SetText("Days", Utility.GetText(TextDays, bonus.mDays));
                RewardRow.Add(row, bonus.mRewards, new Vector2(190, 0));
                ReceiveButton.Add(row.Get("Receive"), () => Player.GetLoginBonusStatus(bonus.mKind), () => RequestReceiveBonus(bonus.mKind));
            });
            Refresh();
        }

        public override void HandleAccountEvent(AccountEvent accountEvent)
        {
            if (accountEvent is EventsChanged) Refresh();
        }

        public void Refresh() => mGroup.SetText("LoginDaysGroup/Days", Utility.GetText(TextLoginDays, Player.GetPlayerInfo().mLoginDays));
    }

    public class EventPanelRechargeAccumulate : EventPanelTiers
    {
        private const uint TextAmount = 15148;

        public static void RequestReceiveBonus(uint kind) => Send(new NetPacket(NetMessage.MSG_RECHARGE_ACCUMULATE_BONUS_RECEIVE).Push(kind));

        public override void Setup(Node parent)
        {
            base.Setup(parent);
            ShowTiers(RechargeAccumulateBonusDataManager.Instance.GetDataList().Values, "EventRechargeAccumulateItem", (row, bonus) =>
            {
                var gold = Utility.GetText(Utility.GetCurrencyName(CurrencyType.CRT_GOLD));
                row.SetText("Recharge", Utility.GetText(TextAmount, bonus.mRecharge, gold));
                RewardRow.Add(row, bonus.mRewards, new Vector2(230, 0));
                uint kind = bonus.mKind;
                ReceiveButton.Add(row.Get("Receive"), () => Player.GetRechargeAccumulateBonusStatus(kind), () => RequestReceiveBonus(kind));
            });
            Refresh();
        }

        public override void HandleAccountEvent(AccountEvent accountEvent)
        {
            if (accountEvent is RechargesChanged) Refresh();
        }

        public void Refresh() => mGroup.SetText("RechargeGroup/Recharge", GetRechargeDuring(EventType.ET_RECHARGE_ACCUMULATE).ToText("N0"));
    }

    public class EventPanelOnlineBonus : EventPanel
    {
        private long mSeconds = -1;

        public static void RequestReceiveBonus() => Send(new NetPacket(NetMessage.MSG_ONLINE_BONUS_RECEIVE));

        public override void Setup(Node parent)
        {
            base.Setup(parent);
            var bonus = OnlineBonusDataManager.Instance.GetData(Defines.ONLINE_BONUS_DEFAULT_KIND);
            ShowBonus(bonus?.mRewards, Player.GetOnlineBonusStatus, RequestReceiveBonus);
            Update(0);
        }

        public override void Update(float deltaTime)
        {
            long seconds = Player.CalcOnlineTimeDaily();
            if (seconds == mSeconds) return;
            mGroup.SetText("Time", Utility.GetTimeString(seconds));
            mSeconds = seconds;
        }
    }

    public class EventPanelRechargeDaily : EventPanel
    {
        public static void RequestReceiveBonus() => Send(new NetPacket(NetMessage.MSG_RECHARGE_DAILY_BONUS_RECEIVE));

        public override void Setup(Node parent)
        {
            base.Setup(parent);
            var bonus = RechargeDailyBonusDataManager.Instance.GetData(Defines.RECHARGE_DAILY_BONUS_DEFAULT_KIND);
            ShowBonus(bonus?.mRewards, Player.GetRechargeDailyBonusStatus, RequestReceiveBonus);
        }
    }
}
