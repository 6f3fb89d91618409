namespace Vorrelund;

/// <summary>Players for clips that sound once, used again and again: a fight plays dozens a second.</summary>
public class QuickSounds
{
    /// <summary>By the time at which they are free again.</summary>
    private readonly PriorityQueue<SoundPlayer, double> mPlaying = new();
    private readonly Stack<SoundPlayer> mSpare = [];
    private Node? mRoot;

    /// <summary>For so many seconds. It is still set as for its last clip.</summary>
    public SoundPlayer Take(float time)
    {
        if (mRoot is not { Destroyed: false }) mRoot = new Node("QuickSounds", Scene.World);
        if (!mSpare.TryPop(out var player)) player = new Node("QuickSound", null).Add(new SoundPlayer());
        player.Node.Parent = mRoot;
        mPlaying.Enqueue(player, Game.Time + time);
        return player;
    }

    /// <summary>Spare ones sleep outside the scene. Some went with theirs.</summary>
    public void Update()
    {
        while (mPlaying.TryPeek(out var player, out double end) && end <= Game.Time)
        {
            mPlaying.Dequeue();
            player.Playing = false;
            player.Node.Parent = null;
            if (!player.Node.Destroyed) mSpare.Push(player);
        }
    }
}
