using System.Collections.Concurrent;

namespace Vorrelund.Engine;

/// <summary>What a mesh or a texture has on the GPU. It is deleted there when its owner has been garbage collected.</summary>
internal sealed class GpuResource
{
    private readonly GpuGarbage mGarbage = Game.Current.Single<GpuGarbage>();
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
        mGarbage.Add(mDelete);
    }
}

/// <summary>Deletions wait here for the window's thread, the only one that may call OpenGL.</summary>
internal sealed class GpuGarbage
{
    private readonly ConcurrentQueue<Action> mDeletions = new();

    public void Add(Action delete) => mDeletions.Enqueue(delete);

    public void Clear()
    {
        while (mDeletions.TryDequeue(out var delete)) delete();
    }
}
