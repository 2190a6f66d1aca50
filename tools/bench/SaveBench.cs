/*
 * Makes a long-played account in a temporary folder, starts the game on it, and times first the
 * loading and then the saving. Home must come before Flush, which takes its rows and its gold from
 * the factories that the loading fills. Both advance the game with LongAccount.Step, without
 * drawing or pauses.
 */
using System.Diagnostics;
using Corvane.Halcyte.AppComponents;
using Corvane.Halcyte.FactoryTypes;
using Engine;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Bench;

/// <summary>Measures how a long-played account is loaded from the server, and how a flush saves it there.</summary>
public static class SaveBench
{
    [Bench("saves")]
    public static void Run()
    {
        string folder = Directory.CreateTempSubdirectory("bench").FullName;
        // Kept before LongAccount.Make points the root into the temporary folder, which is deleted
        // at the end.
        string root = Content.Root;
        try
        {
            Content.LoadsAtOnce = true;
            LongAccount.Make(folder);
            using (LongAccount.Begin(folder))
            {
                Home();
                Flush();
                World.TellQuit();
            }
        }
        finally
        {
            Content.LoadsAtOnce = false;
            Content.Root = root;
            Directory.Delete(folder, true);
        }
    }

    private static void Home()
    {
        Measure("its rows come", "LoadGameData", static () => App.Instance.BackEndDataHandler.IsLoaded);
        // Begins in the same state in which the measurement before ended, and lasts until the game
        // leaves it. The three must keep the order of the states: one whose state had already
        // passed would wait on.
        Measure("definitions", "LoadGameData", static () => App.Instance.CurrentState!.Id != "LoadGameData");
        Measure("what the player owns", "LoadPlayerData", static () => App.Instance.CurrentState!.Id != "LoadPlayerData");
        LongAccount.PlayToHome();

        static void Measure(string what, string state, Func<bool> isDone)
        {
            while (!App.HasSingleton || App.Instance.CurrentState!.Id != state) LongAccount.Step();
            long start = Stopwatch.GetTimestamp();
            while (!isDone()) LongAccount.Step();
            Figures.Print($"long-played account: {what}", Stopwatch.GetElapsedTime(start).TotalMilliseconds, 1000);
        }
    }

    private static void Flush()
    {
        // With the game's time stopped, the battles don't change the account between the flushes.
        Clock.TimeScale = 0;
        var rows = UserDataFactory.Instance.Instances.Values.ToArray();
        var gold = CurrencyFactory.Instance.Instances["Gold"];
        int things = CharacterFactory.Instance.Instances.Count + ItemFactory.Instance.Instances.Count + CurrencyFactory.Instance.Instances.Count + CollectibleFactory.Instance.Instances.Count;
        // Every run marks all rows anew, so that each flush has the whole account to save.
        Send($"flush of {rows.Length} rows with {things} things", 16, () => Array.ForEach(rows, static r => r.SetDirty()));
        Send("flush of one currency", 4, () => gold.AddAmount(1));
    }

    /// <summary>Measures how long a flush occupies the frame that starts it, and the time until everything is stored.</summary>
    private static void Send(string what, double budget, Action change)
    {
        const int runs = 40;
        var sent = new double[runs];
        var stored = new double[runs];
        for (int i = 0; i < runs; i++)
        {
            // Stands before the clock starts, so that making the change isn't measured.
            change();
            long start = Stopwatch.GetTimestamp();
            BackEndTransactionManager.Instance.FlushAll();
            sent[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            // Waits until nothing is being flushed, so that the next run doesn't overlap this one.
            // Both times share one start: a call of 3 ms that is stored after 40 ms gives 3 and
            // 40, not 37.
            LongAccount.Settle();
            stored[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(sent);
        Array.Sort(stored);
        // Index 20 of 40 sorted times, the upper of the two middle ones.
        Figures.Print($"{what}: the call", sent[runs / 2], budget, $"{sent[0]:F2} to {sent[^1]:F2}");
        Figures.Print($"{what}: until stored", stored[runs / 2], 200, $"{stored[0]:F2} to {stored[^1]:F2}");
    }
}
