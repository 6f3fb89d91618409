using System.Text;

namespace Vorrelund.Tests;

/// <summary>A player in the hall, and what the world server says to him: written field by field, and put into the link in memory.</summary>
internal sealed class AccountLink : IDisposable
{
    /// <summary>The player's own number.</summary>
    public const uint Me = 70000;

    private readonly Game mGame = Game.Start();
    private readonly Ear mEar;

    /// <summary>A link to a server where it is this second, and whose clocks are so many hours ahead of UTC.</summary>
    public AccountLink(long time = Wire.Noon, int zone = 8)
    {
        GUISystem.Instance.Initialise();
        mEar = GUISystem.Instance.AddEntity<Ear>();
        ServerProxyManager.Instance.Offline = true;
        Connect(time, zone);
        LocalPlayer.Instance.SetDUID(new DUID(3, Me));
    }

    public void Connect(long time, int zone = 8)
    {
        ServerProxyManager.Instance.ConnectToWorldServer("", 0);
        Hear(NetMessage.MSG_PLAYER_LOGIN, (ushort)0, (ushort)3, time, zone, 0L, 0L);
    }

    /// <summary>Loads the tables that the game is delivered with.</summary>
    public AccountLink WithTables()
    {
        var bundle = new Bundle("Data/database");
        foreach (var table in DesignTables.All.Prepend(TextDataManager.Instance)) table.Load(bundle.Get<string>(table.Asset));
        return this;
    }

    public AccountEvent[] Hear(NetMessage message, params object[] fields) => Hear((ushort)message, fields);

    /// <summary>What open windows hear when the server says this.</summary>
    public AccountEvent[] Hear(ushort id, params object[] fields)
    {
        mEar.News.Clear();
        ServerProxyManager.Instance.GetWorldServerProxy()!.Receive(Wire.Packet(id, fields));
        ServerProxyManager.Instance.Update(0);
        return [.. mEar.News];
    }

    /// <summary>The rewards among the news on which the player is congratulated.</summary>
    public static (RewardType, uint, uint)[] Rewards(AccountEvent[] accountEvent) => [.. accountEvent.OfType<RewardsReceived>()
        .SelectMany(received => received.Rewards).Select(reward => ((RewardType)reward.mType, reward.mData[0], reward.mData[1]))];

    /// <summary>True if the link has ended, because the server said what nobody can read.</summary>
    public static bool IsLost => ServerProxyManager.Instance.GetWorldServerProxy() == null;

    // ---------- fields

    public static byte[] Name(string name) => Fixed(name, 17);
    public static byte[] Fixed(string text, int units) => Encoding.Unicode.GetBytes(text.PadRight(units, '\0'));

    /// <summary>The card of a player without memberships.</summary>
    public static byte[] Card(string name) => [.. Name(name), .. new byte[10]];

    public void Dispose() => mGame.Dispose();

    private class Ear : GUIEntity
    {
        public readonly List<AccountEvent> News = [];
        public override void HandleAccountEvent(AccountEvent accountEvent) => News.Add(accountEvent);
    }
}
