namespace Vorrelund;

public partial class GUIEntityEvent
{
    /// <summary>Who has paid for the most gold while the event runs. The prizes come by mail.</summary>
    public class EventPanelRechargeLeaderboard : EventPanel
    {
        private const uint TextMyRank = 15150;
        private const int Podium = 3;

        private PlayerName[] mTopName = [];

        /// <summary>The rows of the list, and last the player's own.</summary>
        private Line[] mLines = [];
        private LeaderboardItem[]? mLeaderboard;
        private ushort mRank;

        public override void Setup(Node parent)
        {
            base.Setup(parent);
            mGroup.AddButton("RankGroup/ButtonLeaderboard", HandleButtonLeaderboardClicked);
            mTopName = [.. Enumerable.Range(0, Podium).Select(place => AddName(mGroup.Get($"Reward_{place}")))];
            var bonus = RechargeLeaderboardBonusDataManager.Instance.GetData(Defines.RECHARGE_LEADERBOARD_BONUS_DEFAULT_KIND);
            RewardRow.Add(mGroup.Get("Reward_10"), bonus?.mRewards ?? [], new Vector2(190, 0));
            GUIEntityLeaderboard.RequestLeaderboard(prev: false, LeaderboardType.LT_RECHARGE, 0);
        }

        public override void HandleAccountEvent(AccountEvent accountEvent)
        {
            if (accountEvent is LeaderboardArrived { Type: LeaderboardType.LT_RECHARGE } board) HandleReceiveLeaderboard(board.Items, board.MyRank);
        }

        public void HandleReceiveLeaderboard(LeaderboardItem[] leaderboard, ushort rank)
        {
            (mLeaderboard, mRank) = (leaderboard, rank);
            mGroup.SetText("RankGroup/LocalRank", Utility.GetText(TextMyRank, Utility.GetLeaderboardRank(rank)));
            foreach (var (place, name) in mTopName.Index())
            {
                if (place < leaderboard.Length) name.SetData(leaderboard[place].mSocialStats);
                else name.SetNobody();
            }
            if (mPopup != null) RefreshLeaderboard(leaderboard);
        }

        public void HandleButtonLeaderboardClicked()
        {
            if (mLeaderboard == null || mPopup != null) return;
            var list = OpenPopup("EventRechargeLeaderboard").Get("Panel/ItemGroup");
            var rows = Enumerable.Range(1, Defines.LEADERBOARD_PAGE_SIZE).Select(rank => $"Item_{rank}").Append("Item_Local");
            mLines = [.. rows.Select(row => new Line(list.Get(row)))];
            RefreshLeaderboard(mLeaderboard);
        }

        private void RefreshLeaderboard(LeaderboardItem[] leaderboard)
        {
            foreach (var (place, item) in leaderboard.Take(Defines.LEADERBOARD_PAGE_SIZE).Index())
            {
                mLines[place].Show((ushort)(place + 1), item.mData[0]);
                mLines[place].Name.SetData(item.mSocialStats);
            }
            mLines[^1].Show(mRank, GetRechargeDuring(EventType.ET_RECHARGE_LEADERBOARD));
            mLines[^1].Name.ShowLocalPlayer();
        }

        private static PlayerName AddName(Node row)
        {
            var name = new PlayerName();
            name.Setup(row.Get<Text>("Name"));
            return name;
        }

        private class Line(Node row)
        {
            public PlayerName Name { get; } = AddName(row);

            public void Show(ushort rank, long gold)
            {
                row.SetText("Rank", Utility.GetLeaderboardRank(rank));
                row.SetText("Recharge", gold.ToText("N0"));
                row.Get("Currency").Active = true;
            }
        }
    }
}
