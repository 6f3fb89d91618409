namespace Vorrelund;

/// <summary>Signing in: one present a day, for a week.</summary>
public abstract class SignWindow : GUIEntity, GUIEntity.IModal
{
    private const uint TextClaim = 15067, TextClaimed = 15068;
    private const int EffectFrames = 10;

    private Button mButtonReceive = null!;

    public static void RequestSign() => Send(new NetPacket(NetMessage.MSG_SIGN));

    public void Refresh()
    {
        bool receivable = LocalPlayer.Instance.GetSignStatus() == RewardStatus.RTS_RECEIVABLE;
        int signed = LocalPlayer.Instance.GetPlayerInfo().mSignTimes;
        mButtonReceive.Usable = receivable;
        mButtonReceive.Node.SetText("Text", Utility.GetText(receivable ? TextClaim : TextClaimed));
        for (int index = 0; index < Defines.MAX_SIGN_DAYS; index++) MarkDay(index, received: index < signed, next: receivable && index == signed);
    }

    protected abstract void MarkDay(int index, bool received, bool next);

    protected void AddButtons(string close, string receive)
    {
        AddButton(close, Close);
        mButtonReceive = AddButton(receive, RequestSign);
    }

    /// <summary>Adds lights that run around the day whose present can be collected.</summary>
    protected static void AddEffect(Node node, Vector2 position, Vector2 size)
    {
        var effect = FrameAnimator.Add(node, "VL_UI_Effect_AroundL", EffectFrames, 0.1f, loop: true);
        var frame = effect.GetAnimator().Node;
        (frame.Size, frame.Offset) = (size, position);
        effect.SetPlaying(true);
    }
}
