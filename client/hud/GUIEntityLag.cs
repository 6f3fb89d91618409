namespace Vorrelund;

/// <summary>Shows how long the server takes to answer. It stays open from the first time in the hall on.</summary>
public class GUIEntityLag : GUIEntity, GUIEntity.ILasting
{
    private const float UpdateTime = 0.3f;
    private const int LongestShown = 1000;

    private static readonly Color Good = new(0, 255, 0), Normal = new(255, 235, 4), Bad = new(255, 0, 0);

    private Text mPingText = null!;
    private Image mStatus = null!;
    private float mTimeDelta;

    public override void Initialise()
    {
        mWindow = Utility.OpenWindow("LagDisplay", GUISystem.LayerTop);
        mPingText = mWindow.Get<Text>("Ping");
        mStatus = mWindow.Get<Image>("Status");
        UpdateLag();
    }

    public override void Update(float deltaTime)
    {
        mTimeDelta += deltaTime;
        if (mTimeDelta <= UpdateTime) return;
        mTimeDelta = 0;
        UpdateLag();
    }

    private void UpdateLag()
    {
        TcpServerProxy? server = ServerProxyManager.Instance.GetBattleTcpServerProxy();
        server ??= ServerProxyManager.Instance.GetWorldServerProxy();
        mWindow.Active = server != null;
        if (server == null) return;

        int latency = (int)server.GetLatency();
        mPingText.Content = latency >= LongestShown ? $">{LongestShown} ms" : $"{latency} ms";
        mPingText.Color = mStatus.Color = latency switch
        {
            < 100 => Good,
            < 300 => Normal,
            _ => Bad,
        };
    }
}
