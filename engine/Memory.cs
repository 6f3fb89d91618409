using System.Runtime.InteropServices;
using SkiaSharp;

namespace Vorrelund.Engine;

/// <summary>Gives memory back to the system: reading a large scene takes much more than showing it.</summary>
public static unsafe class Memory
{
    /// <summary>Shrinks Skia's cache, since textures are drawn into the atlas only once, and makes Linux's allocator return large blocks.</summary>
    internal static void KeepLittle()
    {
        const int TrimThreshold = -1, MapThreshold = -3, Megabyte = 1 << 20;
        SKGraphics.SetResourceCacheTotalByteLimit(6 * Megabyte);
        var setOption = (delegate* unmanaged<int, int, int>)FindInLinux("mallopt");
        if (setOption == null) return;
        setOption(MapThreshold, 2 * Megabyte);
        setOption(TrimThreshold, 8 * Megabyte);
    }

    /// <summary>
    /// Called when other windows replace all that were open: their textures would otherwise stay until the atlas is full, 64 MB of it.
    /// </summary>
    public static void ForgetWindows()
    {
        if (Gl.IsLoaded) Game.Current.Single<Painter>().Forget();
    }

    /// <summary>
    /// Gives back what loading has left, while the player waits anyway: the collector then rests for the whole battle. Without a window
    /// nobody waits, and a process may hold many games.
    /// </summary>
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

    /// <summary>A function of Linux's C library; 0 on other systems.</summary>
    private static nint FindInLinux(string name)
        => OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var library)
            && NativeLibrary.TryGetExport(library, name, out var function) ? function : 0;
}
