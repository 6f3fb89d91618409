using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Vorrelund.Bench;

/// <summary>Milliseconds of work. Unlike the clock's they hardly grow when other programs run.</summary>
internal static partial class ProcessorTime
{
    private const int ThreadClock = 3;

    public static double OfAllThreads => System.Environment.CpuUsage.TotalTime.TotalMilliseconds;

    /// <summary>The time that this thread has worked. Only Linux tells it finely enough; elsewhere the clock stands in.</summary>
    public static double OfThisThread => OperatingSystem.IsLinux() && ReadClock(ThreadClock, out var time) == 0
        ? time.Seconds * 1e3 + time.Nanoseconds / 1e6
        : Stopwatch.GetElapsedTime(0).TotalMilliseconds;

    private record struct Time(long Seconds, long Nanoseconds);

    [LibraryImport("libc.so.6", EntryPoint = "clock_gettime")]
    private static partial int ReadClock(int clock, out Time time);
}
