namespace Vorrelund;

public partial class GUIEntityEvent
{
    /// <summary>A prize for gold or for a free draw. Each draw is a point on the way to the final prize.</summary>
    public class EventPanelRaffle : EventPanel
    {
        private const uint TextPoints = 15167, TextNoFreeDraw = 15169, TextFreeDraws = 15170;
        private const int PreviewColumns = 3;
        private const float PreviewStep = 118, RiseFrom = -410, RiseTo = -250;

        public static void RequestRaffle(bool free) => Send(new NetPacket(NetMessage.MSG_RAFFLE).Push(free));

        public override void Setup(Node parent)
        {
            base.Setup(parent);
            mGroup.AddButton("ButtonRewards", HandleButtonRewardsClicked);
            mGroup.AddButton("ButtonRaffle", HandleButtonRaffleClicked);
            mGroup.AddButton("ButtonRaffleFree", HandleButtonRaffleFreeClicked);
            mGroup.SetText("ButtonRaffle/Cost", Defines.RAFFLE_PRICE.ToText("N0"));
            RewardRow.AddCentered(mGroup.Get("FinalRewards"), Reward.RaffleFinal, 0);
            Refresh();
        }

        public override void HandleAccountEvent(AccountEvent accountEvent)
        {
            if (accountEvent is RaffleDrawn drawn) HandleRaffleReward(drawn.Reward);
        }

        public void Refresh()
        {
            var info = Player.GetPlayerInfo();
            mGroup.SetText("RafflePoint/Title", Utility.GetText(TextPoints, info.mRafflePoint, Defines.RAFFLE_MAX_POINT));
            mGroup.Get<Image>("RafflePoint/BarGroup/Bar").Amount = MathF.Min(1, (float)info.mRafflePoint / Defines.RAFFLE_MAX_POINT);
            mGroup.SetText("ButtonRaffleFree/FreeTimes", Utility.GetText(TextFreeDraws, info.mRaffleFreeTimes));
        }

        // ---------- drawing

        public void HandleButtonRaffleClicked()
        {
            if (new Price(CurrencyType.CRT_GOLD, Defines.RAFFLE_PRICE).Check(asToast: true)) Draw(free: false);
        }

        public void HandleButtonRaffleFreeClicked()
        {
            if (Player.GetPlayerInfo().mRaffleFreeTimes > 0) Draw(free: true);
            else GUIEntitySystemMessage.Notify(Utility.GetText(TextNoFreeDraw));
        }

        private static void Draw(bool free)
        {
            Utility.PlaySound("VL_Sound_Chest_Open");
            RequestRaffle(free);
        }

        /// <summary>The type after the last one stands for the final prize.</summary>
        public void HandleRaffleReward(Reward reward)
        {
            switch ((RewardType)reward.mType)
            {
                case RewardType.RT_COUNT: new RewardsReceived(Reward.RaffleFinal).Raise(); break;
                case RewardType.RT_SKIN: new RewardsReceived(reward).Raise(); break;
                default: ShowSmallPrize(reward); break;
            }
            Refresh();
        }

        /// <summary>Shows a prize that pops up, rises and fades.</summary>
        private void ShowSmallPrize(Reward reward)
        {
            var entry = Utility.GetTemplate(AssetBundleNames.GUI, "EventRaffleReward", mGroup);
            Utility.ApplyRewardIcon(entry.Get("Icon"), reward, adjust: true);
            entry.SetText("Count", Utility.GetText(TextDefines.TEXT_X_COUNT, Utility.GetRewardCount(reward, forceCounted: true)));
            entry.Y = RiseFrom;
            Chain(EaseTween.Wait(0.15f), new EaseTween(RiseFrom, RiseTo, 1.13f, y => entry.Y = y, entry.Destroy));
            Chain(new EaseTween(1.7f, 0.7f, 0.1f, Scale), new EaseTween(0.7f, 1, 0.035f, Scale));
            Chain(EaseTween.Wait(0.5f), new EaseTween(1, 0, 0.78f, opacity => entry.Opacity = opacity));

            void Scale(float scale) => entry.Scale = new Vector3(scale);
            void Chain(params EaseTween[] tweens) => new TweenRunner(entry).StartTweens(tweens);
        }

        // ---------- what can be won

        public void HandleButtonRewardsClicked()
        {
            if (mPopup != null) return;
            var grid = OpenPopup("EventRaffleRewards").Get("Panel/ItemGroup");
            var prizes = RaffleDataManager.Instance.GetData(Defines.RAFFLE_DEFAULT_KIND)?.mRewards.Where(prize => prize.mChance > 0) ?? [];
            float top = (grid.Height - RewardRow.CellWidth) / 2 - 8;
            foreach (var (line, rewards) in prizes.Select(prize => prize.mReward).Chunk(PreviewColumns).Index())
                RewardRow.Add(grid, rewards, new Vector2(8, top - line * PreviewStep), PreviewStep);
        }
    }
}
