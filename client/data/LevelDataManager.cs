/*
 * Converts a running experience total into a level and the progress within it, using the step
 * arithmetic inherited from StepTable.
 */
namespace Vorrelund;

public class LevelData(Row row)
{
    public readonly ushort mLevel = row.U16();

    /// <summary>The total experience that reaches this level.</summary>
    public readonly long mExperience = row.Int64();
}

public class LevelDataManager() : StepTable<LevelDataManager, LevelData>("ExperienceScoreData", "A level data with the same level ",
    row => new(row), level => level.mLevel, level => level.mExperience)
{
    public ushort GetMaxLevel() => Highest;
    public ushort GetLevel(long experience) => Reached(experience, Defines.DEFAULT_LEVEL);
    /// <summary>
    /// With totals 0, 100 and 250 for levels 1 to 3, an experience of 120 is level 2, and this
    /// gives 20 of a step of 150.
    /// </summary>
    public long GetLevelExperience(ushort level, long totalExperience) => Within(level, totalExperience);
    public long GetLevelUpgradeExperience(ushort level) => Size(level);
}
