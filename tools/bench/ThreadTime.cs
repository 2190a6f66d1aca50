using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Bench;

/// <summary>Processor time of the current thread. On systems that don't report it, the elapsed time is used instead.</summary>
internal static partial class ThreadTime
{
    private const int OfThisThread = 3;

    public static double Milliseconds
    {
        get
        {
            if (!OperatingSystem.IsLinux()) return Stopwatch.GetElapsedTime(0).TotalMilliseconds;
            _ = Read(OfThisThread, out var time);
            return time.Seconds * 1e3 + time.Nanoseconds / 1e6;
        }
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int Read(int clock, out Moment time);

    private readonly struct Moment
    {
        public readonly long Seconds, Nanoseconds;
    }
}
