/*
 * Runs the waiting window: it shows how many players the queue holds against the size of a battle,
 * and sends the request to leave. SetMode and SetBattleSize have to come before SetNumPlayers,
 * which picks real or padded counts by the mode and the sizes they stored. In survival modes
 * SetNumPlayers also starts the ticking, and Update then adds bots to the shown number until
 * mBotMax is reached. IsLeaving is set by the request and cleared again by HandleLeaveFailed.
 */
namespace Vorrelund;

/// <summary>Open while the player, or his party, waits for a battle.</summary>
public class GUIEntityBattleQueue : GUIEntity, GUIEntity.IModal
{
    private const uint TextLeave = 10086, TextTitle = 10085, TextLeaveFailed = 10099, TextPlayers = 10089;
    private const float ShortestTick = 0.3f, LongestTick = 6;

    private const float RunnerX = -262;

    private Text mText = null!;
    private BattleMode mBattleMode;
    private ushort mBattleSizeMin, mBattleSizeMax;
    private uint mCurrentPlayerNum;

    /// <summary>The counts with the bots that fill up a survival battle. The window lets them arrive one by one.</summary>
    private ushort mFakeBattleSizeMin, mFakeBattleSizeMax, mBotNum, mBotMax;
    private bool mTickFlag;
    private float mTimeCounter;

    public static bool IsOpen => GUISystem.Instance.GetEntity<GUIEntityBattleQueue>() != null;

    /// <summary>True if the player himself has asked to leave, and not somebody else of his party.</summary>
    public bool IsLeaving { get; set; }

    public override void Initialise()
    {
        Open("BattleQueue");
        FrameAnimator.AddRunner(mWindow.Get("Panel")).GetAnimator().Node.X = RunnerX;
        mText = mWindow.Get<Text>("Panel/Text");
        AddButton("Panel/ButtonLeave", HandleButtonLeaveClicked, TextLeave);
    }

    public override void Update(float deltaTime)
    {
        if (!mTickFlag) return;
        mTimeCounter += deltaTime;
        // The limit is drawn anew in each frame, not once for each bot, so short waits come far
        // more often than long ones.
        if (mTimeCounter < Game.Random.Between(ShortestTick, LongestTick)) return;
        mTimeCounter = 0;
        // Once all bots have arrived the ticking stops, and only SetNumPlayers can start it again.
        mTickFlag = mBotNum < mBotMax;
        if (!mTickFlag) return;
        mBotNum++;
        DisplayFakePlayerNums();
    }

    public void SetMode(BattleMode mode)
    {
        mBattleMode = mode;
        mWindow.SetText("Panel/Title", Utility.GetText(TextTitle, Utility.GetText(Utility.GetBattleModeName(mode))));
    }

    public void SetBattleSize(ushort min, ushort max)
    {
        (mBattleSizeMin, mBattleSizeMax) = (min, max);
        int full = LocalPlayer.Instance.IsBeginner() ? Defines.BEGINNER_MATCH_PLAYERNUM : Defines.VETERAN_MATCH_PLAYERNUM;
        // With full at 50 and a size of 10 to 30, 20 bots are missing and the shown size is 30 to
        // 50. The lower bound of 0 keeps a max above full from wrapping round in the cast to
        // ushort.
        mBotMax = (ushort)Math.Max(full - max, 0);
        mFakeBattleSizeMin = (ushort)(min + mBotMax);
        mFakeBattleSizeMax = (ushort)(max + mBotMax);
    }

    public void SetNumPlayers(uint players)
    {
        mCurrentPlayerNum = players;
        // mBotNum is kept here, so bots that have already arrived stay in the count when the
        // number of real players changes.
        mTickFlag = NeedFakePlayerNum(mBattleMode);
        if (mTickFlag) DisplayFakePlayerNums();
        else DisplayPlayerNums(players, mBattleSizeMin, mBattleSizeMax);
    }

    public static bool NeedFakePlayerNum(BattleMode mode)
        => mode is BattleMode.BM_SURVIVAL_SOLO or BattleMode.BM_SURVIVAL_DUO or BattleMode.BM_SURVIVAL_SQUAD;

    public void HandleLeaveFailed(NetErrorCode res)
    {
        IsLeaving = false;
        MessageboxManager.Instance.Show(Utility.GetText(TextLeaveFailed, res), Messagebox.Buttons.OK);
    }

    private void DisplayFakePlayerNums() => DisplayPlayerNums(mCurrentPlayerNum + mBotNum, mFakeBattleSizeMin, mFakeBattleSizeMax);
    private void DisplayPlayerNums(uint players, ushort min, ushort max) => mText.Content = Utility.GetText(TextPlayers, players, min, max);

    private void HandleButtonLeaveClicked()
    {
        // A player without a party leaves alone, and a leader takes the party out. Other members
        // only get a notice: nothing is sent and IsLeaving stays as it was.
        var party = LocalPlayer.Instance.GetParty();
        if (party.IsEmpty()) Request(NetMessage.MSG_PLAYER_LEAVE_BATTLE_QUEUE);
        else if (party.IsLeader(LocalPlayer.Instance.GetDUID().mSub)) Request(NetMessage.MSG_PARTY_LEAVE_BATTLE_QUEUE);
        else GUIEntitySystemMessage.Notify(Utility.GetText(TextDefines.TEXT_PARTY_LEADER_ONLY));
    }

    private void Request(NetMessage message) => IsLeaving = Send(new NetPacket(message));
}
