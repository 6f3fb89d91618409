using System.Runtime.InteropServices;
using SkiaSharp;

namespace Vorrelund.Engine;

/// Reading a large scene takes much more memory than showing it.
public static unsafe class Memory
{
    /// When other windows take the place of all that were open: their pictures would otherwise stay until the atlas is full, 128 MB of it.
    public static void ForgetWindows()
    {
        if (Gl.IsLoaded) Game.Current.Single<Painter>().Forget();
    }

    /// Gives back what loading has left, while the player waits anyway: the collector then rests for the whole battle.
    public static void Tidy()
    {
        if (Game.Current.IsShortLived) return;
        Game.Current.Single<PhysicsWorld>().ForgetAnswers();
        SKGraphics.PurgeResourceCache();
        // Pictures and meshes hold memory of their libraries, which goes only after they have been collected.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        Game.Current.Single<GpuGarbage>().Clear();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var library) && NativeLibrary.TryGetExport(library, "malloc_trim", out var trim))
            ((delegate* unmanaged<nint, int>)trim)(0);
    }
}
