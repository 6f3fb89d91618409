namespace Vorrelund;

/// <summary>The perks of the game hall, which need no membership.</summary>
public class GUIEntityPellGame : PellPage
{
    public override void Initialise()
    {
        OpenPage("PellGame");
        Add("Panel/ItemBeginner", Defines.PELL_GAME_REWARD_BEGINNER, NetMessage.MSG_PELL_GAME_REWARD_BEGINNER_RECEIVE,
            () => Player.mPellGameRewardInfo.mBeginnerReceived);
        Add("Panel/ItemDaily", Defines.PELL_GAME_REWARD_DAILY, NetMessage.MSG_PELL_GAME_REWARD_DAILY_RECEIVE,
            () => Utility.IsReceivedToday(Player.mPellGameRewardInfo.mDailyReceiveTime));
        Refresh();

        void Add(string row, long silver, NetMessage request, Func<bool> isReceived) => AddRow(row, silver, request, isReceived, () => !isReceived());
    }
}
