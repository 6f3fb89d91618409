namespace Vorrelund;

internal static class QuestMessages
{
    private const uint TextQuestComplete = 15069;

    public static readonly Dictionary<NetMessage, Action<NetReader>> Handlers = new()
    {
        [NetMessage.MSG_QUESTS_GET] = HandleQuestsGet,
        [NetMessage.MSG_QUEST_ADD] = HandleQuestAdd,
        [NetMessage.MSG_QUEST_UPDATE] = HandleQuestUpdate,
    };

    private static QuestManager Quests => LocalPlayer.Instance.GetQuestManager();

    private static void HandleQuestsGet(NetReader br)
    {
        var quests = br.Many(br.U32(), br => new Quest(new QuestInstance(br)));
        Quests.Clear();
        foreach (var quest in quests) Quests.StoreQuest(quest);
    }

    private static void HandleQuestAdd(NetReader br)
    {
        var quest = new Quest(new QuestInstance(br));
        Quests.StoreQuest(quest);
        Announce(quest, wasReceivable: false, wasCompleted: false);
        new QuestsChanged().Raise();
    }

    private static void HandleQuestUpdate(NetReader br)
    {
        var instance = new QuestInstance(br);
        if (Quests.GetQuest(instance.mKind) is { } quest)
        {
            // What was done in an earlier day or week does not count: the quest begins anew.
            bool isSamePeriod = quest.GetInstance().mResetTime == instance.mResetTime;
            bool wasReceivable = isSamePeriod && quest.IsReceivable();
            bool wasCompleted = isSamePeriod && quest.GetInstance().mCompleted;
            quest.SetInstance(instance);
            Announce(quest, wasReceivable, wasCompleted);
        }
        new QuestsChanged().Raise();
    }

    private static void Announce(Quest quest, bool wasReceivable, bool wasCompleted)
    {
        if (quest.IsReceivable() && !wasReceivable) GUIEntitySystemMessage.Report(Utility.GetText(TextQuestComplete));
        if (quest.GetInstance().mCompleted && !wasCompleted && quest.GetData() is { } data) new RewardsReceived(data.mReward).Raise();
    }
}
