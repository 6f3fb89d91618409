namespace Vorrelund;

/// <summary>Rewards side by side, each in a RewardItem without its name. Empty places of a table's row are left out.</summary>
public static class RewardRow
{
    public const float CellWidth = 113, Step = 123;

    public static RewardItem[] Add(Node parent, IEnumerable<Reward> rewards, Vector2 start, float step = Step, string template = "RewardItem2")
        => [.. Filled(rewards).Select((reward, index) =>
        {
            var item = new RewardItem();
            item.Setup(parent, start + new Vector2(index * step, 0), template);
            item.SetReward(reward);
            item.SetNameVisible(false);
            return item;
        })];

    /// <summary>Adds the row in the middle of the parent's width.</summary>
    public static RewardItem[] AddCentered(Node parent, IReadOnlyList<Reward> rewards, float y)
    {
        float width = (Filled(rewards).Count() - 1) * Step + CellWidth;
        return Add(parent, rewards, new Vector2((parent.Width - width) / 2, y));
    }

    private static IEnumerable<Reward> Filled(IEnumerable<Reward> rewards) => rewards.Where(reward => reward.mType != (int)RewardType.RT_NONE);
}
