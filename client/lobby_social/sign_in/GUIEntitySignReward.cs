namespace Vorrelund;

/// <summary>The week of presents for signing in, as the table has them. It opens by itself on each day with a present to collect.</summary>
public class GUIEntitySignReward : SignWindow
{
    private const uint TextDay = 18023;

    public override void Initialise()
    {
        Open("SignReward");
        AddButtons("Panel/Close", "Panel/Receive");
        for (ushort day = 1; day <= Defines.MAX_SIGN_DAYS; day++) SetupSlot(GetSlot(day - 1), day);
        Refresh();
        ChangeWatcher.Add(mWindow, LocalPlayer.Instance.GetSignStatus, Refresh);      // midnight may pass while the window is open
    }

    public override void HandleAccountEvent(AccountEvent accountEvent)
    {
        if (accountEvent is EventsChanged) Refresh();
    }

    protected override void MarkDay(int index, bool received, bool next)
    {
        GetSlot(index).Get("Received").Active = received;
        GetSlot(index).Get("Effect").Active = next;
    }

    private Node GetSlot(int index) => mWindow.Get($"Panel/SignSlot_{index}");

    private static void SetupSlot(Node slot, ushort day)
    {
        AddEffect(slot.Get("Effect"), new Vector2(-6, 14), new Vector2(347, 551));
        slot.SetText("Day", Utility.GetText(TextDay, day));
        if (SignDataManager.Instance.GetData(day) is not { mRewards: [var reward, ..] } data) return;
        slot.Get<Image>("Quality").Color = slot.Get<Text>("Name").Color = Utility.GetQualityColor((Quality)data.mQuality);
        slot.SetText("Name", Utility.GetRewardName(reward));
        slot.SetText("Count", "x" + reward.mData[1].ToText());
        Utility.ApplyRewardIcon(slot.Get("Icon"), reward, adjust: true);
    }
}
