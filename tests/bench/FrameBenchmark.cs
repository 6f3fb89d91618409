/*
 * Opens the game and a window, lets a derived class set up its scene in Run(Game), and measures
 * frames there whenever that class calls Measure. Measure first times whole frames, then has
 * MeasureWithoutDrawing repeat them under Counting for the C# share, and last has DrawRaw draw
 * about as many plain triangles for comparison. Everything goes through Frame, which needs the
 * game and window that Run() has set.
 */
using Raylib = Raylib_cs.Raylib;

namespace Vorrelund.Bench;

/// <summary>Measures whole frames in a window of 1280 x 720.</summary>
public abstract unsafe class FrameBenchmark : Benchmark
{
    private Game mGame = null!;
    private Window mWindow = null!;

    /// <summary>What the updates of all frames so far took of the main thread's time.</summary>
    private double mUpdating;

    public override void Run()
    {
        using var game = mGame = Game.Start();
        using var window = Window.Open("Bench", 1280, 720);
        if (window == null) return;
        // Zero lifts raylib's limit on the frame rate, whose waiting would otherwise be part of
        // the times.
        Raylib.SetTargetFPS(0);
        mWindow = window;
        Run(game);
    }

    protected abstract void Run(Game game);

    protected void Measure(bool fine, double target = double.NaN)
    {
        string level = fine ? "full quality" : "low level";
        Game.FinePicture = fine;
        for (int i = 0; i < 20; i++) Frame();       // until the coarse models are made
        // Odd numbers, so that Median finds a true middle: the 11th of 21 or the 61st of 121.
        int frames = fine ? 21 : 121;
        // These counters run on from before, so the difference is taken after the frames. Median
        // gets no warm-up here, or the averages below would divide by too few frames.
        var (all, main, update) = (ProcessorTime.OfAllThreads, ProcessorTime.OfThisThread, mUpdating);
        double time = Median(Frame, frames, 0);
        (all, main, update) = (ProcessorTime.OfAllThreads - all, ProcessorTime.OfThisThread - main, mUpdating - update);
        Print($"the whole frame, {level}, software rendering", time, target);
        Print("    processor time of all threads, on average", all / frames);
        Print("    of it the main thread's", main / frames);
        Print("    of that the update, which finds little left in the caches", update / frames);
        int triangles = MeasureWithoutDrawing(fine, level);
        Print("as many triangles drawn raw: no light, shadow or texture", DrawRaw(triangles));
    }

    /// <summary>A flat grid that covers the window once, with the library's plainest shader.</summary>
    private static double DrawRaw(int triangles)
    {
        const int side = 64;
        // A strip has 64 x 64 squares of two triangles, 8,192 in all. 300,000 triangles give 36
        // strips, or 294,912 triangles; a small number still gives one strip.
        int strips = Math.Max(1, triangles / (2 * side * side));
        var strip = Raylib.GenMeshPlane(16, 9f / strips, side, side);
        var material = Raylib.LoadMaterialDefault();
        var camera = new Raylib_cs.Camera3D(Vector3.UnitY, Vector3.Zero, Vector3.UnitZ, 9, Raylib_cs.CameraProjection.Orthographic);
        double time = Median(() =>
        {
            Raylib.BeginDrawing();
            Raylib.ClearBackground(default);
            Raylib.BeginMode3D(camera);
            // The strips lie side by side across the 9 units of the view's height: 36 of them are
            // 0.25 deep each, with centres from -4.375 to 4.375.
            for (int i = 0; i < strips; i++)
                Raylib.DrawMesh(strip, material, Matrix4x4.Transpose(Matrix4x4.CreateTranslation(0, 0, (i + 0.5f) * 9 / strips - 4.5f)));
            Raylib.EndMode3D();
            Raylib.EndDrawing();
            // Waits until the drawing is done; without it, little more than the submission would
            // be timed.
            Gl.Finish();
        }, 21, 3);
        Raylib.UnloadMesh(strip);
        return time;
    }

    /// <summary>Returns the triangles of one frame.</summary>
    private int MeasureWithoutDrawing(bool fine, string level)
    {
        using var counting = new Counting();
        Frame();
        Counting.Reset();
        TwoFrames();
        var (calls, triangles) = (Counting.Calls / 2, Counting.Triangles / 2);
        Say($"{calls} draw calls, {triangles:N0} triangles" + (fine ? "   (target 300; 300,000)" : ""));
        // The processor's time: by the clock, a frame also waits for the display.
        const int pairs = 100;
        // Both count this thread alone, so work and memory of other threads are left out.
        var (start, allocated) = (ProcessorTime.OfThisThread, GC.GetAllocatedBytesForCurrentThread());
        for (int i = 0; i < pairs; i++) TwoFrames();
        // 100 pairs are 200 frames, hence the two divisions.
        Print($"C# for update and submission, {level}", (ProcessorTime.OfThisThread - start) / pairs / 2, 1);
        Say($"{(GC.GetAllocatedBytesForCurrentThread() - allocated) / pairs / 2:N0} bytes for the collector in each frame");
        return triangles;
    }

    /// <summary>The low level draws shadows in one of two.</summary>
    private void TwoFrames()
    {
        Frame();
        Frame();
    }

    protected void Frame()
    {
        double start = ProcessorTime.OfThisThread;
        mGame.Frames(1);
        mUpdating += ProcessorTime.OfThisThread - start;
        mWindow.Draw();
        // Makes the drawing part of the frame's time. Under Counting the C# alone is of interest,
        // so nothing is waited for.
        if (!Counting.Active) Gl.Finish();
    }

    protected static void Say(string text) => Console.WriteLine("    " + text);
}
