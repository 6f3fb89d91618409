using System.Runtime.InteropServices;
using SkiaSharp;

namespace Vorrelund.Engine;

/// Reading a large scene takes much more memory than showing it.
public static unsafe class Memory
{
    /// Gives back what loading has left, while the player waits anyway: the collector then rests for the whole battle.
    public static void Tidy()
    {
        if (Game.Current.IsShortLived) return;
        SKGraphics.PurgeResourceCache();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var library) && NativeLibrary.TryGetExport(library, "malloc_trim", out var trim))
            ((delegate* unmanaged<nint, int>)trim)(0);
    }
}
