/*
 * Loads the sign-in rewards, looked up by day.
 */
namespace Vorrelund;

/// <summary>What a day of the sign-in week brings.</summary>
public class SignData(Row row)
{
    public readonly ushort mDay = row.U16();
    public readonly ushort mQuality = row.U16();
    /// <summary>
    /// The count is a column itself, read before the rewards: 2 means that two rewards follow.
    /// </summary>
    public readonly Reward[] mRewards = row.Many(row.U16(), row => new Reward(row));
}

public class SignDataManager() : DataTable<SignDataManager, ushort, SignData>("A sign data with the same day ", row => new(row), sign => sign.mDay);
