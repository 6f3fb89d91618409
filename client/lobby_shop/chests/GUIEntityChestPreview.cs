namespace Vorrelund;

/// <summary>The skins that a chest can hold, after one cell for all its shards of characters.</summary>
public class GUIEntityChestPreview : GUIEntity, GUIEntitySystemBar.IScreen
{
    private const int Columns = 6;
    private const float Step = 159, FirstLine = 300;

    private static readonly Reward sRandomChip = new(RewardType.RT_CHIP, (uint)ChipType.CPT_CHARACTER);

    private Node mItemGroup = null!;
    private Rows<Reward> mItems = null!;

    public override void Initialise()
    {
        Open("ChestPreview");
        AddButton("Panel/ButtonCancel", Close);
        AddButton("Panel/ButtonClose", Close);
        mItemGroup = mWindow.Get("Panel/Scroll View/Viewport/Content");
        mItems = new Rows<Reward>(mItemGroup, "ChestPreviewItem", SetupItem) { Step = new Vector2(Step), Columns = Columns };
    }

    public void SetChest(ChestData data)
    {
        SetPicture("Panel/Icon", data.mIcon);
        SetText("Panel/Name", data.mName);
        SetText("Panel/Tip", data.mTip);
        var rewards = data.mLoots.Where(loot => loot.mChance > 0).Select(loot => loot.mReward).ToArray();
        var skins = rewards.Where(reward => reward.mType == (int)RewardType.RT_SKIN)
            .OrderBy(skin => Utility.GetRewardQuality(skin).Quality).ThenBy(skin => skin.mData[0]).ToArray();
        mItems.Show(rewards.Any(IsCharacterChip) ? [sRandomChip, .. skins] : skins, toTop: true);
        mItemGroup.Height = skins.Length / Columns * Step + FirstLine;
        mWindow.Get("Panel/Desc").Active = mItems.Entries.Count > 0;
        mWindow.Get("Panel/Empty").Active = mItems.Entries.Count == 0;
    }

    private static bool IsCharacterChip(Reward reward)
        => reward.mType == (int)RewardType.RT_CHIP && ChipDataManager.Instance.GetData(reward.mData[0])?.mType == (int)ChipType.CPT_CHARACTER;

    private static void SetupItem(Node cell, Reward reward)
    {
        bool random = reward == sRandomChip;
        if (random) Utility.ApplyRewardRandomIcon(cell.Get("Icon"), reward, adjust: true);
        else Utility.ApplyRewardIcon(cell.Get("Icon"), reward, adjust: true);
        cell.Get<Image>("Background").Color = random ? Color.White : Utility.GetRewardNameColor(reward);
        TooltipTrigger.AddText(cell, random
            ? Utility.GetText(TextDefines.TEXT_RANDOM) + Utility.GetText(TextDefines.TEXT_CHARACTER) + Utility.GetText(TextDefines.TEXT_CHIP)
            : Utility.GetRewardName(reward));
    }
}
