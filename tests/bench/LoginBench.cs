/*
 * Runs servers and game in one process, logs in and out 110 times through the game's own windows,
 * and compares what is held after the first 10 rounds with what is held at the end. LogIn and
 * LogOut wait in Until, which steps servers and game in turn on this thread. Both counts are taken
 * right after a logout, so the same state is compared with itself.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;
using Raylib_cs;
using Vorrelund.Server;

namespace Vorrelund.Bench;

/// <summary>A hundred logins and logouts in a row, in a window and at real servers: nothing of them may stay behind.</summary>
public class LoginBench : Benchmark
{
    /// <summary>
    /// Look asks for texture names below HighestTexture only, so a higher name would not be
    /// counted.
    /// </summary>
    private const int Times = 100, WarmUp = 10, HighestTexture = 20_000;

    /// <summary>
    /// A new, empty folder, so that no earlier run's files are found in it.
    /// </summary>
    private readonly string mFolder = Directory.CreateTempSubdirectory("Bench").FullName;
    private Game mGame = null!;
    private Servers mServers = null!;

    public override void Run()
    {
        using var servers = mServers = new Servers(mFolder);
        using var game = mGame = Game.Start(new Main(), mFolder);
        (Settings.Instance.Server, Settings.Instance.Edition) = (("127.0.0.1", servers.Port), Publisher.PUB_MB_DEFAULT);
        using var window = Window.Open("Bench", 1280, 720);
        if (window == null) return;

        Count before = default;
        var watch = new Stopwatch();
        for (int i = 0; i < WarmUp + Times; i++)
        {
            // The first rounds fill what is kept from then on. The watch starts after Look, whose
            // collections would otherwise be timed.
            if (i == WarmUp)
            {
                before = Look();
                watch.Start();
            }
            LogIn();
            Draw(window);
            LogOut();
            Draw(window);
        }
        // This is time by the clock: it includes the drawn frames and the sleeps in Until.
        Print($"one of {Times} logins and logouts in a row", watch.Elapsed.TotalMilliseconds / Times);
        var after = Look();
        Compare("nodes", before.Nodes, after.Nodes);
        Compare("textures", before.Textures, after.Textures);
        Compare("threads", before.Threads, after.Threads);
        Compare("megabytes of managed memory", before.Megabytes, after.Megabytes);
    }

    private static void Compare(string what, long before, long after) => Console.WriteLine($"    {what}: {before} before them, {after} after");

    // ---------- to and fro

    private void LogIn()
    {
        Until(() => GUISystem.Instance.GetEntity<GUIEntityLoginDefault>() != null);
        Input.Click(Scene.Canvas.Search("ButtonLogin")!);
        Until(() => Hall != null);
        // The hall can be there before the player is. Once the state is known, an account that has
        // no player yet gets one, and the wait below covers its loading.
        if (LocalPlayer.Instance.GetState() != PlayerState.PS_LOADED)
        {
            Until(() => LocalPlayer.Instance.GetState() != PlayerState.PS_NONE);
            if (LocalPlayer.Instance.GetState() == PlayerState.PS_UNCREATED) GUIEntityCreatePlayer.RequestCreate("Maya");
        }
        // While the stage is no hall, the left side is null, which equals no state, so the wait
        // goes on.
        Until(() => Hall?.GetState() == StageHall.State.Processing);
    }

    private static StageHall? Hall => StageManager.Instance.GetCurrentStage() as StageHall;

    private void LogOut()
    {
        // The servers end the session, and the game answers with a message box that has to be
        // clicked away.
        mServers.Order("kick PLAYER_KICKED_BY_SYSTEM");
        Until(() => Scene.Canvas.Search("Messagebox") != null);
        Input.Click(Scene.Canvas.Search("Messagebox")!.Get("Panel/ButtonOK"));
        // The box must be gone as well, or the next LogOut would find the old one and click it too
        // early.
        Until(() => GUISystem.Instance.GetEntity<GUIEntityLoginDefault>() != null && Scene.Canvas.Search("Messagebox") == null);
    }

    private void Until(Func<bool> reached)
    {
        while (!reached())
        {
            mServers.Step();
            mGame.Frames(1);
            Thread.Sleep(1);
        }
    }

    private void Draw(Window window)
    {
        for (int i = 0; i < 3; i++)
        {
            mGame.Frames(1);
            window.Draw();
        }
    }

    // ---------- what there is

    private record struct Count(long Nodes, long Textures, long Threads, long Megabytes);

    /// <summary>Counts what the game holds at the login window. Threads of the pool come and go.</summary>
    private static unsafe Count Look()
    {
        // The order matters: finalizers run only for objects that a collection has found dead, and
        // GpuGarbage is cleared after them but before the textures are counted.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        Game.Current.Single<GpuGarbage>().Clear();
        var library = NativeLibrary.Load("raylib", typeof(Raylib).Assembly, null);
        var isTexture = *(delegate* unmanaged<uint, byte>*)NativeLibrary.GetExport(library, "glad_glIsTexture");
        int textures = 0;
        // OpenGL answers 1 for the name of a texture and 0 for others, so the sum is their number.
        for (uint name = 1; name < HighestTexture; name++) textures += isTexture(name);
        return new Count(Nodes(Scene.World) + Nodes(Scene.Canvas), textures, Process.GetCurrentProcess().Threads.Count - ThreadPool.ThreadCount,
            GC.GetTotalMemory(true) >> 20);
    }

    private static int Nodes(Node node) => 1 + node.Children.Sum(Nodes);
}
