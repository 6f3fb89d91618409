namespace Vorrelund;

/// Players for clips of one channel that sound once, used again and again: a fight plays dozens a second.
public class QuickSounds(SoundType type)
{
    /// By the time at which they are free again.
    private readonly PriorityQueue<SoundPlayer, double> mPlaying = new();
    private readonly Stack<SoundPlayer> mSpare = [];
    private Node? mRoot;

    /// For so many seconds. It is still set as for its last clip.
    public SoundPlayer Take(float time)
    {
        // Some went with their scene.
        SoundPlayer? player;
        while (mSpare.TryPop(out player) && player.Node.Destroyed) { }
        if (mRoot is not { Destroyed: false }) mRoot = new Node("QuickSounds", Scene.World);
        player ??= new Node("QuickSound_" + type, mRoot).Add(new SoundPlayer());
        mPlaying.Enqueue(player, Game.Time + time);
        return player;
    }

    public void Update()
    {
        while (mPlaying.TryPeek(out var player, out double end) && end <= Game.Time)
        {
            player.Playing = false;
            mSpare.Push(mPlaying.Dequeue());
        }
    }
}
