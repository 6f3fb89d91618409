namespace Vorrelund;

/// A link to one of the servers, which measures how long an answer takes and how many get lost.
public class TcpServerProxy : TcpPeer
{
    public const float PingInterval = 2;
    public const int NumSampledPings = 5;

    /// A server that accepts the connection but does not answer for so long counts as unreachable.
    private const float LongestSilence = 10;

    private record struct PingStatus(float mTimeStamp, bool mLost);

    private readonly List<PingStatus> mPings = [];
    private bool mPingEnabled, mAnswered;
    private float mPingDelta, mLatency, mSilence;

    public bool IsPingEnabled() => mPingEnabled;
    public void SetPingEnabled(bool enabled) => mPingEnabled = enabled;

    /// In milliseconds: of the last answer, or how long the next has been awaited, if that is more. 0 before the first.
    public float GetLatency() => MathF.Max(mLatency, GetAwaited());

    /// Of the last pings but the newest, whose answer cannot be here yet.
    public int GetPacketLoss() => mPings.SkipLast(1).Count(ping => ping.mLost);

    protected override void OnReceive(NetReader br)
    {
        if (br.Message == NetMessage.MSG_PING) HandlePing(br.Float());
    }

    protected override void OnUpdate(float deltaTime)
    {
        UpdatePing(deltaTime);
        if (!IsWaiting()) return;
        mSilence += deltaTime;
        if (mSilence > LongestSilence) GiveUp();
    }

    protected override void OnDisconnect()
    {
        GiveUp();
    }

    // ---------- the first answer

    public bool IsWaiting() => IsConnected() && !mAnswered;

    /// The server has dealt with the request that the link was made for, and the player knows. False if it had done so before.
    protected bool SetAnswered()
    {
        bool first = !mAnswered;
        mAnswered = true;
        return first;
    }

    /// No answer will come.
    protected virtual void OnUnanswered() { }

    private void GiveUp()
    {
        if (SetAnswered()) OnUnanswered();
    }

    // ---------- pings

    private static float Now => (float)Game.Time;

    private void UpdatePing(float deltaTime)
    {
        if (!mPingEnabled) return;
        mPingDelta += deltaTime;
        if (mPingDelta <= PingInterval) return;
        mPingDelta = 0;
        RequestPing(Now);
        mPings.Add(new PingStatus(Now, mLost: true));
        if (mPings.Count > NumSampledPings) mPings.RemoveAt(0);
    }

    /// Answers come in the order of the pings. What was lost before an answer is not awaited any more.
    private float GetAwaited()
    {
        int first = mPings.FindLastIndex(ping => !ping.mLost) + 1;
        return mPingEnabled && first < mPings.Count ? MathF.Max(Now - mPings[first].mTimeStamp, 0) * 1000 : 0;
    }

    private void RequestPing(float timeStamp) => Send(new NetPacket(NetMessage.MSG_PING).Push(timeStamp));

    /// The server sends the stamp back as it was.
    private void HandlePing(float timeStamp)
    {
        mLatency = MathF.Max(Now - timeStamp, 0) * 1000;
        int index = mPings.FindIndex(ping => MathHelper.Approximately(ping.mTimeStamp, timeStamp));
        if (index >= 0) mPings[index] = mPings[index] with { mLost = false };
    }
}
