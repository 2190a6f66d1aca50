using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Bench;

/// <summary>How long this thread has had a processor. Where the system doesn't tell, the time that has passed.</summary>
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
