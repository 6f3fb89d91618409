namespace Vorrelund;

/// <summary>
/// Shows, in every frame, the one of its node's children "ButtonReceive", "Received" and "UnReceivable" that fits a reward's status.
/// The theme's part Receive holds all three.
/// </summary>
public class ReceiveButton : Component
{
    private Func<RewardStatus> mGetStatus = null!;
    private Node mButton = null!, mReceived = null!, mUnReceivable = null!;

    public static void Add(Node node, Func<RewardStatus> getStatus, Action clicked)
    {
        var receive = new ReceiveButton
        {
            mGetStatus = getStatus, mButton = node.Get("ButtonReceive"), mReceived = node.Get("Received"), mUnReceivable = node.Get("UnReceivable"),
        };
        node.AddButton("ButtonReceive", clicked);
        node.Add(receive).Update(0);
    }

    protected override void Update(float dt)
    {
        var status = mGetStatus();
        mButton.Active = status == RewardStatus.RTS_RECEIVABLE;
        mReceived.Active = status == RewardStatus.RTS_RECEIVED;
        mUnReceivable.Active = status == RewardStatus.RTS_UNRECEIVABLE;
    }
}
