namespace Vorrelund.Bench;

/// Measures whole frames in a window of 1280 x 720.
public abstract unsafe class FrameBenchmark : Benchmark
{
    private Game mGame = null!;
    private Window mWindow = null!;

    public override void Run()
    {
        using var game = mGame = Game.Start();
        using var window = Window.Open("Bench", 1280, 720);
        if (window == null) return;
        Raylib_cs.Raylib.SetTargetFPS(0);
        mWindow = window;
        Run(game);
    }

    protected abstract void Run(Game game);

    protected void Measure(bool fine, double target = double.NaN)
    {
        string level = fine ? "full quality" : "low level";
        Game.FinePicture = fine;
        for (int i = 0; i < 20; i++) Frame();       // until the coarse models are made
        Print($"the whole frame, {level}, software rendering", Median(Frame, 21, 3), target);
        using var counting = new Counting();
        Frame();
        Counting.Reset();
        Frame();
        Say($"{Counting.Calls} draw calls, {Counting.Triangles:N0} triangles" + (fine ? "   (target 300; 300,000)" : ""));
        Print($"C# for update and submission, {level}", Median(Frame, 101, 10), 2);
        Print("    of it the update", Median(() => mGame.Frames(1)));
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++) Frame();
        Say($"{(GC.GetAllocatedBytesForCurrentThread() - before) / 100:N0} bytes for the collector in each frame");
    }

    protected void Frame()
    {
        mGame.Frames(1);
        mWindow.Draw();
        if (!Counting.Active) Gl.Finish();
    }

    protected static void Say(string text) => Console.WriteLine("    " + text);
}
