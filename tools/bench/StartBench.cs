/*
 * Takes the game from its start to the home screen twice and prints each stage beside its budget,
 * then the cost of a frame at home. Both rounds share one folder, so the second finds what the
 * first has saved. Until steps the game without drawing or pauses until a condition holds.
 */
using System.Diagnostics;
using Corvane.Halcyte.AppComponents;
using Engine;
using Stellan.Beta;
using Wendmoor.Fablewick;

namespace Bench;

/// <summary>The road from the first frame to the home screen, and what the hub costs a frame.</summary>
public static class StartBench
{
    private const double FrameSeconds = 1 / 60.0;

    /// <summary>
    /// In milliseconds. The second holds for each of the two stages after the title.
    /// </summary>
    private const double BudgetToTitle = 2000, BudgetToPlay = 3000;

    [Bench("start")]
    public static void Run()
    {
        string folder = Directory.CreateTempSubdirectory("bench").FullName;
        try
        {
            Content.LoadsAtOnce = true;
            Measure(folder, "a new player");
            Measure(folder, "the next day");
        }
        finally
        {
            Content.LoadsAtOnce = false;
            Directory.Delete(folder, true);
        }
    }

    private static void Measure(string folder, string who)
    {
        World.Reset();
        DataFolder.Open(folder);
        // Set after the folder is opened, because they belong to its data, and before the game
        // begins and reads them.
        foreach (string key in (string[])["IsAgreed", "IntroPlayCount"]) Preferences.SetInt(key, 1);
        Preferences.SetString("LoginMethod", nameof(AccountLoginMethod.Guest));
        using var services = GameProgram.Begin(new DateTimeOffset(2026, 3, 2, 9, 0, 0, TimeSpan.Zero), 1);

        Until($"{who}: start to title", BudgetToTitle, static () => World.Find<UITitleWindow>() != null);
        Until($"{who}: title to a touch", BudgetToPlay, static () => App.HasSingleton && App.Instance.IsReady && World.Find("Touch") != null);
        App.Instance.Play();
        Until($"{who}: touch to home", BudgetToPlay, static () => World.Find<UIToursWindow>() != null);
        // 600 frames count after 300 to warm up, which is 10 seconds of the game's time after 5.
        Figures.Measure($"{who}: a frame at home", static () => World.Step(FrameSeconds, draws: false), 4, 600, 300);
        // Stopping the game's time halts the battles, so the difference between the two figures is
        // their share.
        Clock.TimeScale = 0;
        Figures.Measure($"{who}: the same without battles", static () => World.Step(FrameSeconds, draws: false), 4, 600, 300);
        World.TellQuit();
    }

    /// <summary>The machine's time beside the game's, which also holds the waits that the start keeps by itself.</summary>
    private static void Until(string what, double budget, Func<bool> isTrue)
    {
        // Each step passes 1/60 s to the game however long it takes: 300 steps are 5 s there, even
        // if the machine needs just one.
        double begunAt = Clock.RealSeconds;
        long start = Stopwatch.GetTimestamp();
        while (!isTrue()) World.Step(FrameSeconds, draws: false);
        Figures.Print(what, Stopwatch.GetElapsedTime(start).TotalMilliseconds, budget, $"{Clock.RealSeconds - begunAt:F1} s of the game's time");
    }
}
