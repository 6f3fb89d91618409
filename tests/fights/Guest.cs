using Vorrelund.Server;

namespace Vorrelund.Tests;

/// One of the games of a Match, with the keys and the mouse before it.
internal sealed class Guest(Visit visit)
{
    private readonly Queue<NetMessage> mLastHeard = [];
    private BattleTcpServerProxy mLink = null!;
    private InputState mInput = null!;

    public Visit Visit => visit;
    public Battle Battle { get; private set; } = null!;
    public Unit Unit => Battle.GetLocalUnit()!;

    /// The same player at the server.
    public BattlePlayer Player { get; private set; } = null!;

    /// Returns when the game has loaded the battle.
    public void Join(BattlePlayer player)
    {
        using var inside = visit.Enter();
        Player = player;
        visit.Until(() => player.IsLoaded && (!Utility.GetBattle()!.NeedPreload() || Utility.GetLocalController()?.GetUnit() != null));
        (Battle, mLink, mInput) = (Utility.GetBattle()!, ServerProxyManager.Instance.GetBattleTcpServerProxy()!, Game.Current.Single<InputState>());
        mLink.Handled += Note;
    }

    // ---------- what it hears

    public Dictionary<NetMessage, int> Heard { get; } = [];
    public List<string> Unread { get; } = [];
    public string LastHeard => string.Join(' ', mLastHeard);
    public bool HasReadAll => Player.Link!.IsFlushed;

    public void AssertHeard(params NetMessage[] messages) => Assert.Empty(messages.Except(Heard.Keys));

    private void Note(NetReader frame)
    {
        Heard[frame.Message] = Heard.GetValueOrDefault(frame.Message) + 1;
        if (!frame.AtEnd) Unread.Add($"{frame.Message} is not read to its end");
        if (frame.Message is NetMessage.MSG_BOTS_STATUS or NetMessage.MSG_BOT_PATH or NetMessage.MSG_MOVE or NetMessage.MSG_CREATURES_STATUS) return;
        mLastHeard.Enqueue(frame.Message);
        if (mLastHeard.Count > 20) mLastHeard.Dequeue();
    }

    /// What has left the server is there before the frame: a thread that is late must not change the battle.
    public void Frame(float seconds)
    {
        Assert.True(SpinWait.SpinUntil(() => mLink.Arrived >= Player.Link!.Sent || !mLink.IsConnected(), TimeSpan.FromMinutes(1)));
        visit.Frame(seconds);
    }

    // ---------- what he does

    public void Do(Action<LocalController> act)
    {
        using (visit.Enter()) act(Utility.GetLocalController()!);
    }

    public void Send(NetPacket request) => mLink.Send(request);

    public void Hold(Key key, bool isDown)
    {
        if (isDown != mInput.Down.Contains(key)) mInput.Later(0, () => (isDown ? mInput.Push : (Action<Key>)mInput.Release)(key));
    }

    public void Strike(Key key)
    {
        using (visit.Enter()) Input.Press(key);
    }

    public void PointAt(Vector3 point)
    {
        using (visit.Enter()) mInput.Mouse.Position = Scene.Camera.ToScreen(point);
    }

    /// With those of W A S D that lead there best; none for no direction.
    public void Walk(Vector2 direction)
    {
        using var inside = visit.Enter();
        foreach (var (key, onScreen) in (ReadOnlySpan<(Key, Vector2)>)[(Key.W, new(0, 1)), (Key.A, new(-1, 0)),
            (Key.S, new(0, -1)), (Key.D, new(1, 0))])
            Hold(key, Vector2.Dot(Flat.Direction(CameraController.ConvertScreenDirectionToWorld(onScreen)), direction.Normalized) > 0.38f);
    }
}
