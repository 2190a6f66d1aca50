using System.Diagnostics;

namespace Bench;

/// <summary>Measures an action repeatedly, and prints a line with the result and its budget.</summary>
public static class Figures
{
    /// <summary>Whether a budget was exceeded. The program then ends with the exit code 1.</summary>
    public static bool IsOverBudget { get; set; }

    /// <summary>
    /// Prints the median time, in milliseconds, and the garbage, in bytes, of one run. The first runs, which fill caches, don't count.
    /// </summary>
    public static void Measure(string what, Action run, double budgetMilliseconds = double.PositiveInfinity, int runs = 200, int warmUp = 60)
    {
        for (int i = 0; i < warmUp; i++) run();
        GC.Collect();
        var times = new double[runs];
        long garbage = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < runs; i++)
        {
            long start = Stopwatch.GetTimestamp();
            run();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        garbage = (GC.GetAllocatedBytesForCurrentThread() - garbage) / runs;
        Array.Sort(times);
        Print(what, times[runs / 2], budgetMilliseconds, $"{times[runs / 20]:F2} to {times[^(runs / 20)]:F2}, {garbage} bytes of garbage");
    }

    public static void PrintMemory(string what, long bytes, long budgetMegabytes)
    {
        bool isOver = bytes >> 20 > budgetMegabytes;
        IsOverBudget |= isOver;
        Console.WriteLine($"{what,-48} {bytes >> 20,8} MB of {budgetMegabytes}{(isOver ? " TOO MUCH" : "")}");
    }

    public static void Print(string what, double milliseconds, double budgetMilliseconds = double.PositiveInfinity, string note = "")
    {
        bool isOver = milliseconds > budgetMilliseconds;
        IsOverBudget |= isOver;
        string budget = budgetMilliseconds < double.PositiveInfinity ? $" of {budgetMilliseconds:0.###}" : "";
        Console.WriteLine($"{what,-48} {milliseconds,8:F3} ms{budget,-8}{(isOver ? " TOO SLOW" : "")}  {note}");
    }
}
