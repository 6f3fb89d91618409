/*
 * Times pieces of work and prints the results: a derived class implements Run, times its work
 * through Median and hands the milliseconds to Print.
 */
using System.Diagnostics;

namespace Vorrelund.Bench;

/// <summary>Measures one piece of the game.</summary>
public abstract class Benchmark
{
    public abstract void Run();

    /// <summary>A number from the environment.</summary>
    protected static int Setting(string name, int usual)
        => int.TryParse(System.Environment.GetEnvironmentVariable(name), out int given) ? given : usual;

    /// <summary>The median of many runs, in milliseconds.</summary>
    protected static double Median(Action work, int runs = 201, int warmUp = 40)
    {
        // These calls are not timed, so costs that arise only at first stay out of the result.
        for (int i = 0; i < warmUp; i++) work();
        var times = new double[runs];
        for (int i = 0; i < runs; i++)
        {
            long start = Stopwatch.GetTimestamp();
            work();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        // With 201 runs this is index 100 of the sorted times, so a few slow runs hardly move it.
        // It needs at least one run.
        return times[runs / 2];
    }

    protected static void Print(string what, double milliseconds, double target = double.NaN)
        => Console.WriteLine(FormattableString.Invariant($"  {what,-64} {milliseconds,9:0.000} ms")
            + (double.IsNaN(target) ? "" : FormattableString.Invariant($"   (target {target:0.###})")));
}
