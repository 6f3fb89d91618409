namespace Vorrelund;

public class QuestInstance(NetReader br)
{
    public readonly uint mKind = br.U32();

    /// When its day or week ends.
    public long mResetTime = br.Int64();
    public uint mProgression = br.U32();

    /// The player has its reward.
    public bool mCompleted = br.Flag();
}

public class Quest(QuestInstance instance) : Owned<QuestInstance>(instance)
{
    /// Null if the tables do not know it.
    public QuestData? GetData() => QuestDataManager.Instance.GetData(GetInstance().mKind);

    /// It begins anew with each day or week, before the server says so.
    public void CheckResetTime()
    {
        long time = (QuestType?)GetData()?.mType switch
        {
            QuestType.QUT_DAILY => LocalPlayer.Instance.GetQuestDailyResetTime(),
            QuestType.QUT_WEEKLY => LocalPlayer.Instance.GetQuestWeeklyResetTime(),
            _ => 0,
        };
        var quest = GetInstance();
        if (time != 0 && time != quest.mResetTime) (quest.mResetTime, quest.mProgression, quest.mCompleted) = (time, 0, false);
    }

    /// Its reward waits.
    public bool IsReceivable() => GetData() is { } data && !GetInstance().mCompleted && GetInstance().mProgression >= data.mObjective.mGoal;
}

public class QuestManager
{
    private readonly List<Quest> mQuests = [];

    public IReadOnlyList<Quest> GetQuests() => mQuests;
    public Quest? GetQuest(uint kind) => mQuests.Find(quest => quest.GetInstance().mKind == kind);
    public void StoreQuest(Quest quest) => mQuests.Add(quest);
    public void Clear() => mQuests.Clear();
}
