/*
 * Builds one quest per record, looked up by kind, by handing the same row on to its objective and
 * its reward.
 */
namespace Vorrelund;

public enum QuestType { QUT_DAILY, QUT_WEEKLY }
public enum QuestObjectiveType { QOT_BATTLE_RANK }

public class QuestObjective(Row row)
{
    public readonly ushort mType = row.U16();

    /// <summary>For QOT_BATTLE_RANK the lowest place that counts.</summary>
    public readonly uint mData = row.U32();
    public readonly uint mGoal = row.U32();
}

public class QuestData(Row row)
{
    public readonly uint mKind = row.U32();
    public readonly string mName = row.Text();
    public readonly ushort mType = row.U16();
    /// <summary>
    /// Takes columns 3 to 5 and leaves the row at column 6, where the reward starts; swapping these
    /// two fields would misread both.
    /// </summary>
    public readonly QuestObjective mObjective = new(row);
    public readonly Reward mReward = new(row);
}

public class QuestDataManager()
    : DataTable<QuestDataManager, uint, QuestData>("A quest data with the same kind ", row => new(row), quest => quest.mKind);
