namespace Vorrelund;

/// <summary>What the player has just been given.</summary>
public class GUIEntityRewardNotify : GUIEntity
{
    private const uint TextTitle = 15042;
    private const float CellWidth = 158, Gap = 45;

    private Node mGroup = null!;

    public override void Initialise()
    {
        Open("RewardNotify");
        mWindow.SetText("Panel/Title", Utility.GetText(TextTitle));
        AddButton("Panel/ButtonOK", HandleButtonCloseClicked, TextDefines.TEXT_OK);
        mGroup = mWindow.Get("Panel/Group");
        FrameAnimator.AddBurst(mWindow).GetAnimator().Node.Index = 0;
    }

    /// <summary>Shows what the player has been given, in the camp only: over the result, only the reward for a video opens.</summary>
    public static void ShowUnseen()
    {
        Reward[] unseen = [.. LocalPlayer.Instance.GetUnseenRewards()];
        LocalPlayer.Instance.GetUnseenRewards().Clear();
        if (unseen.Length > 0) GUISystem.Instance.OpenEntity<GUIEntityRewardNotify>().HandleReward(unseen);
    }

    /// <summary>Adds the rewards to those that are shown already. Closes the window if there are none.</summary>
    public void HandleReward(Reward[] rewards)
    {
        int count = mGroup.Children.Length;
        foreach (var reward in rewards.Where(reward => reward.mType != (int)RewardType.RT_NONE))
        {
            var item = new RewardItem();
            item.Setup(mGroup, new Vector2(count * (CellWidth + Gap), 0), "RewardItem2");
            item.SetReward(reward);
            count++;
        }
        if (count == 0) HandleButtonCloseClicked();
        else FitRow(count * (CellWidth + Gap) - Gap);
    }

    private void FitRow(float width)
    {
        (mGroup.Width, mGroup.X) = (width, 0);
        mGroup.Scale = new Vector3(MathF.Min(1, mGroup.Parent!.Width / width));
    }

    public void HandleButtonCloseClicked() => GUISystem.Instance.RemoveEntity<GUIEntityRewardNotify>();
}
