using System.Runtime.InteropServices;
using Raylib_cs;
using Vorrelund.Gallery;

namespace Vorrelund.Bench;

/// A battle frame with 100 people in view, in a window of 1280 x 720.
public unsafe class DrawingBench : Benchmark
{
    private static int sCalls, sTriangles;

    public override void Run()
    {
        using var game = Game.Start(new Entry());
        using var window = Window.Open("Bench", 1280, 720);
        if (window == null) return;
        Raylib.SetTargetFPS(0);
        Scene.World.Add(new BattleScene { People = 100 }).Open();

        Measure(fine: false, target: 33);
        Measure(fine: true, target: double.NaN);

        FillMap(6000);
        using (new Counting()) Print("C# for update and submission, 6,000 more things on the map", Median(Frame, 101, 10), 2);

        void Measure(bool fine, double target)
        {
            string level = fine ? "full quality" : "bold level";
            Game.FinePicture = fine;
            for (int i = 0; i < 20; i++) Frame();       // until the coarse models are made
            Print($"the whole frame, {level}, software rendering", Median(Frame, 21, 3), target);
            using (new Counting())
            {
                Frame();
                (sCalls, sTriangles) = (0, 0);
                Frame();
                Tell($"{sCalls} draw calls, {sTriangles:N0} triangles" + (fine ? "   (target 250; 300,000)" : ""));
                Print($"C# for update and submission, {level}", Median(Frame, 101, 10), 2);
                Print("    of it the update", Median(() => game.Frames(1)));
                long before = GC.GetAllocatedBytesForCurrentThread();
                for (int i = 0; i < 100; i++) Frame();
                Tell($"{(GC.GetAllocatedBytesForCurrentThread() - before) / 100:N0} bytes for the collector in each frame");
            }
        }

        void Frame()
        {
            game.Frames(1);
            window.Draw();
            if (!Counting.Active) Gl.Finish();
        }
    }

    private static void Tell(string text) => Console.WriteLine("    " + text);

    /// Things that stand still on a map of 1000 x 1000, none of them near.
    private static void FillMap(int count)
    {
        var tree = new Bundle("Data/gallery").Get<Node>("Tree");
        for (int i = 0; i < count; i++)
        {
            var place = new Vector3(i * 37 % 1000 - 500, 0, i * 101 % 1000 - 500);
            if (place.Length() > 60) tree.Copy(Scene.World).Position = place;
        }
    }

    private class Entry : Component;

    /// While it lives, nothing is drawn: calls into OpenGL that draw are counted instead, so that the time is ours alone.
    private sealed class Counting : IDisposable
    {
        private readonly List<(nint Place, nint Function)> mReal = [];
        private readonly delegate* unmanaged<uint, void> mClear = Gl.Clear;
        private readonly delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void> mBlit = Gl.BlitFramebuffer;

        public static bool Active { get; private set; }

        public Counting()
        {
            nint library = NativeLibrary.Load("raylib", typeof(Raylib).Assembly, null);
            Replace("DrawElements", (nint)(delegate* unmanaged<uint, int, uint, void*, void>)&Elements);
            Replace("DrawElementsInstanced", (nint)(delegate* unmanaged<uint, int, uint, void*, int, void>)&Instances);
            Replace("DrawArrays", (nint)(delegate* unmanaged<uint, int, int, void>)&Arrays);
            Replace("Clear", (nint)(delegate* unmanaged<uint, void>)&Nothing);
            Gl.Clear = &Nothing;
            Gl.BlitFramebuffer = &NoBlit;
            Active = true;

            void Replace(string name, nint function)
            {
                nint place = NativeLibrary.GetExport(library, "glad_gl" + name);
                mReal.Add((place, *(nint*)place));
                *(nint*)place = function;
            }
        }

        public void Dispose()
        {
            foreach (var (place, function) in mReal) *(nint*)place = function;
            Gl.Clear = mClear;
            Gl.BlitFramebuffer = mBlit;
            Active = false;
        }

        private static void Count(int corners, int copies)
        {
            sCalls++;
            sTriangles += corners / 3 * copies;
        }

        [UnmanagedCallersOnly] private static void Elements(uint mode, int count, uint type, void* first) => Count(count, 1);
        [UnmanagedCallersOnly] private static void Instances(uint mode, int count, uint type, void* first, int copies) => Count(count, copies);
        [UnmanagedCallersOnly] private static void Arrays(uint mode, int first, int count) => Count(count, 1);
        [UnmanagedCallersOnly] private static void Nothing(uint what) { }
        [UnmanagedCallersOnly] private static void NoBlit(int a, int b, int c, int d, int e, int f, int g, int h, uint what, uint how) { }
    }
}
