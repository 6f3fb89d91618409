namespace Vorrelund.Server;

internal static class Quests
{
    internal static void SendAll(Visitor visitor)
    {
        Renew(visitor.Player.Quests, visitor.World.Calendar);
        visitor.Send(new ServerPacket(NetMessage.MSG_QUESTS_GET).List(visitor.Player.Quests, Write));
    }

    [Answers(NetMessage.MSG_QUEST_COMPLETE)]
    internal static void Complete(Visitor visitor, Request request)
    {
        uint kind = request.U32();
        Renew(visitor.Player.Quests, visitor.World.Calendar);
        if (visitor.Player.Quests.Find(known => known.Kind == kind) is not { Completed: false } quest) return;
        var data = QuestDataManager.Instance.GetData(kind)!;
        if (quest.Progress < data.mObjective.mGoal) return;
        quest.Completed = true;
        visitor.Goods.Give(data.mReward);
        visitor.Send(ServerPacket.Of(NetMessage.MSG_QUEST_UPDATE, quest, Write));
    }

    /// <summary>
    /// Counts a battle for all quests. One that reaches its goal pays at once: the game has no button that opens the quests.
    /// The visitor is null for a player who is away.
    /// </summary>
    internal static void CountBattle(Account account, int rank, Calendar calendar, Visitor? visitor)
    {
        var quests = account.Player!.Quests;
        var goods = visitor?.Goods ?? new Goods(account);
        Renew(quests, calendar);
        foreach (var quest in quests.Where(quest => !quest.Completed))
        {
            var data = QuestDataManager.Instance.GetData(quest.Kind)!;
            bool isReached = quest.Progress >= data.mObjective.mGoal;
            if (!isReached && rank > data.mObjective.mData) continue;
            if (!isReached) quest.Progress++;
            if (quest.Progress >= data.mObjective.mGoal)
            {
                quest.Completed = true;
                goods.Give(data.mReward);
            }
            visitor?.AfterBattle.Enqueue(ServerPacket.Of(NetMessage.MSG_QUEST_UPDATE, quest, Write));
        }
    }

    private static void Write(ServerPacket packet, QuestRecord quest)
        => packet.U32(quest.Kind).I64(quest.End).U32(quest.Progress).Flag(quest.Completed);

    /// <summary>Everybody has all quests of the table. When the time of one is over, it begins anew.</summary>
    private static void Renew(List<QuestRecord> quests, Calendar calendar)
    {
        var table = QuestDataManager.Instance.GetDataList();
        quests.RemoveAll(quest => !table.TryGetValue(quest.Kind, out var data) || calendar.IsOver(quest.End, GetNextEnd(data)));
        foreach (var data in table.Values.Where(data => !quests.Exists(quest => quest.Kind == data.mKind)))
            quests.Add(new QuestRecord { Kind = data.mKind, End = GetNextEnd(data) });

        long GetNextEnd(QuestData data) => data.mType == (int)QuestType.QUT_DAILY ? calendar.NextDailyQuests : calendar.NextWeeklyQuests;
    }
}

public class QuestRecord
{
    public uint Kind, Progress;
    public long End;

    /// <summary>The reward has been taken.</summary>
    public bool Completed;
}
