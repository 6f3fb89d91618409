namespace Vorrelund;

public class QuestInstance(NetReader br)
{
    public readonly uint mKind = br.U32();

    /// <summary>When the quest's day or week ends.</summary>
    public long mResetTime = br.Int64();
    public uint mProgression = br.U32();

    /// <summary>True if the reward has been collected.</summary>
    public bool mCompleted = br.Flag();
}

public class Quest(QuestInstance instance) : Owned<QuestInstance>(instance)
{
    /// <summary>Null if the tables do not know the quest.</summary>
    public QuestData? GetData() => QuestDataManager.Instance.GetData(GetInstance().mKind);

    /// <summary>Restarts the quest with each new day or week, without waiting for the server.</summary>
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

    /// <summary>True if the reward can be collected.</summary>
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
