using System.Runtime.InteropServices;
using SkiaSharp;

namespace Vorrelund.Engine;

/// Gives memory back to the system: reading a large scene takes much more than showing it.
public static unsafe class Memory
{
    /// Shrinks Skia's cache, since textures are drawn into the atlas only once, and makes Linux's allocator return large blocks.
    internal static void KeepLittle()
    {
        const int TrimThreshold = -1, MapThreshold = -3, Megabyte = 1 << 20;
        SKGraphics.SetResourceCacheTotalByteLimit(6 * Megabyte);
        var setOption = (delegate* unmanaged<int, int, int>)FindInLinux("mallopt");
        if (setOption == null) return;
        setOption(MapThreshold, 2 * Megabyte);
        setOption(TrimThreshold, 8 * Megabyte);
    }

    /// Called when other windows replace all that were open: their textures would otherwise stay until the atlas is full, 64 MB of it.
    public static void ForgetWindows()
    {
        if (Gl.IsLoaded) Game.Current.Single<Painter>().Forget();
    }

    /// Gives back what loading has left, while the player waits anyway: the collector then rests for the whole battle. Without a window
    /// nobody waits, and a process may hold many games.
    public static void Tidy()
    {
        Game.Current.Single<PhysicsWorld>().ForgetAnswers();
        if (!Gl.IsLoaded) return;
        SKGraphics.PurgeResourceCache();
        // Textures and meshes hold memory of their libraries, which goes only after they have been collected.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        Game.Current.Single<GpuGarbage>().Clear();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        var trim = (delegate* unmanaged<nint, int>)FindInLinux("malloc_trim");
        if (trim != null) trim(0);
    }

    /// A function of Linux's C library; 0 on other systems.
    private static nint FindInLinux(string name)
        => OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var library)
            && NativeLibrary.TryGetExport(library, name, out var function) ? function : 0;
}
