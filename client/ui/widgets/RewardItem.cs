namespace Vorrelund;

/// <summary>A reward in a cell of its own: picture, quality, amount and name, as far as the cell's template has a place for them.</summary>
public class RewardItem
{
    private Node mGroup = null!;
    private Node? mIcon;
    private Image? mQuality;
    private Text? mCount, mName;
    private TooltipTrigger mTooltip = null!;

    public void Setup(Node parent, Vector2 location, string templateName)
    {
        mGroup = Utility.GetTemplate(AssetBundleNames.GUI, templateName, parent);
        mGroup.Offset = location;
        mIcon = mGroup.Find("Icon");
        mQuality = mGroup.Find<Image>("Quality");
        mCount = mGroup.Find<Text>("Count");
        mName = mGroup.Find<Text>("Name");
        mTooltip = mGroup.Add(new TooltipTrigger { tooltipName = TextTooltip.Name });
    }

    public void SetReward(RewardType type, uint[] dataList) => SetReward(new Reward(type, dataList));

    public void SetReward(Reward reward)
    {
        if (mIcon != null)
        {
            mIcon.DestroyChildren();
            Utility.ApplyRewardIcon(mIcon, reward, adjust: true);
        }
        var (hasQuality, quality) = Utility.GetRewardQuality(reward);
        mQuality?.Enabled = hasQuality;
        mQuality?.Color = Utility.GetQualityColor(quality);
        mCount?.Content = Utility.GetRewardCount(reward, forceCounted: false);
        mName?.Content = Utility.GetRewardName(reward);
        mTooltip.userData[TextTooltip.DataText] = Utility.GetRewardCountedName(reward);
    }

    public void SetNameVisible(bool visible) => mName?.Enabled = visible;
    public void Destroy() => mGroup.Destroy();
}
