using System.Collections.Concurrent;

namespace Vorrelund.Engine;

/// What a mesh or a picture has on the graphics card. When the collector finds that nobody uses the two any more, it is deleted there, too.
internal sealed class GpuResource
{
    private readonly GpuGarbage mWaste = Game.Current.Single<GpuGarbage>();
    private readonly long mBytes;
    private readonly Action mDelete;

    public GpuResource(long bytes, Action delete)
    {
        (mBytes, mDelete) = (bytes, delete);
        GC.AddMemoryPressure(bytes);         // or it would not collect before much else has gathered
    }

    ~GpuResource()
    {
        GC.RemoveMemoryPressure(mBytes);
        mWaste.Add(mDelete);
    }
}

/// Waits for the window's thread: no other may delete it.
internal sealed class GpuGarbage
{
    private readonly ConcurrentQueue<Action> mDeletions = new();

    public void Add(Action delete) => mDeletions.Enqueue(delete);

    public void Clear()
    {
        while (mDeletions.TryDequeue(out var delete)) delete();
    }
}
