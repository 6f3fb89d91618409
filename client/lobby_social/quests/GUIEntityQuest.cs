namespace Vorrelund;

/// <summary>All daily and weekly quests as cards in a row. A click on one that is done asks for its reward.</summary>
public class GUIEntityQuest : GUIEntity, GUIEntity.IModal
{
    private const float CardWidth = 264, CardPitch = 310, EntranceTime = 0.4f;

    private readonly List<QuestItem> mQuestItems = [];
    private TweenRunner mEnteranceTweenRunner = null!;

    public static void RequestQuestComplete(uint kind) => Send(new NetPacket(NetMessage.MSG_QUEST_COMPLETE).Push(kind));

    public override void Initialise()
    {
        Open("Quest");
        AddButton("Panel/ButtonClose", Close);
        var group = mWindow.Get("Panel/Group/Viewport/Content");
        foreach (var data in QuestDataManager.Instance.GetDataList().Values)
        {
            var card = Utility.GetTemplate(AssetBundleNames.GUI, "QuestItem", group);
            card.X = CardPitch * mQuestItems.Count;
            mQuestItems.Add(new QuestItem(card, data));
        }
        group.Width = MathF.Max(0, CardPitch * (mQuestItems.Count - 1) + CardWidth);

        // The server does not report the end of a quest day. A week ends with one of its days.
        ChangeWatcher.Add(mWindow, LocalPlayer.Instance.GetQuestDailyResetTime, Refresh);
        mEnteranceTweenRunner = new TweenRunner(mWindow);
        mEnteranceTweenRunner.StartTween(new EaseTween(0, 1, EntranceTime, share => mQuestItems.ForEach(item => item.EnterancePecent(share))));
    }

    public override void HandleAccountEvent(AccountEvent accountEvent)
    {
        if (accountEvent is QuestsChanged) Refresh();
    }

    public void Refresh()
    {
        mEnteranceTweenRunner.StopTween();
        foreach (var item in mQuestItems) item.RefreshStatus(immediately: true);
    }

    private class QuestItem
    {
        private const float BarWidth = 230;
        private static readonly Color sDaily = new(108, 125, 133), sWeekly = new(204, 122, 80);

        private readonly Node mGroup, mToCompleteGroup;
        private readonly QuestData mData;
        private RewardStatus mRewardStatus;
        private float mProgressPecent;

        public QuestItem(Node card, QuestData data)
        {
            mGroup = card;
            mToCompleteGroup = card.Get("ToComplete");
            mData = data;
            bool weekly = data.mType == (int)QuestType.QUT_WEEKLY;
            card.Get<Button>().Clicked += HandleClicked;
            card.Get<Image>("NameBackground").Color = weekly ? sWeekly : sDaily;
            card.Get("Weekly").Active = weekly;
            card.SetText("Name", data.mName);
            card.SetText("RewardName", Utility.GetRewardCountedName(data.mReward));
            Utility.ApplyRewardIcon(card.Get("RewardIcon"), data.mReward, adjust: true);
            RefreshStatus(immediately: false);
        }

        public void RefreshStatus(bool immediately)
        {
            var quest = LocalPlayer.Instance.GetQuestManager().GetQuest(mData.mKind);
            quest?.CheckResetTime();
            uint progress = quest?.GetInstance().mProgression ?? 0, goal = mData.mObjective.mGoal;
            if (quest?.GetInstance().mCompleted == true) mRewardStatus = RewardStatus.RTS_RECEIVED;
            else mRewardStatus = quest?.IsReceivable() == true ? RewardStatus.RTS_RECEIVABLE : RewardStatus.RTS_UNRECEIVABLE;
            mProgressPecent = goal == 0 ? 0 : MathF.Min(1, (float)progress / goal);
            mGroup.SetText("ProgressBG/Text", $"{progress.ToText()}/{goal.ToText()}");
            EnterancePecent(immediately ? 1 : 0);
        }

        /// <summary>Shows the card at a share of its entrance. The bar fills first; only then a finished quest calls for the click.</summary>
        public void EnterancePecent(float pecent)
        {
            bool received = mRewardStatus == RewardStatus.RTS_RECEIVED, waits = mRewardStatus == RewardStatus.RTS_RECEIVABLE && pecent >= 1;
            mGroup.Get("Completed").Active = received;
            mGroup.Get("ProgressBG").Active = !received && !waits;
            mGroup.Get("ProgressBG/Progress").Width = BarWidth * mProgressPecent * pecent;
            if (waits == mToCompleteGroup.Active) return;
            mToCompleteGroup.Active = waits;
            if (!waits) return;

            // The tweens end when the label is hidden.
            var label = mToCompleteGroup;
            var pulse = new EaseTween(0, 1, 0.8f, opacity => label.Opacity = opacity) { ease = Ease.EaseOutCirc, loopStyle = LoopStyle.Pingpong };
            new TweenRunner(label).StartTween(pulse);
            new TweenRunner(label).StartTween(new EaseTween(1.5f, 1, 0.3f, scale => label.Scale = new Vector3(scale)) { ease = Ease.EaseOutElastic });
        }

        private void HandleClicked()
        {
            if (mToCompleteGroup.Active) RequestQuestComplete(mData.mKind);
        }
    }
}
