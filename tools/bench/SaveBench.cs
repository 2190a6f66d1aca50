using System.Diagnostics;
using Corvane.Halcyte.AppComponents;
using Corvane.Halcyte.FactoryTypes;
using Engine;
using Services;
using Stellan.Beta;
using Wendmoor.Fablewick;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Bench;

/// <summary>A long-played account on its way from the server into the game, and back with a flush.</summary>
public static class SaveBench
{
    private const double FrameSeconds = 1 / 60.0;

    /// <summary>What the account holds of each kind. The game has fewer, so its own definitions are copied.</summary>
    private static readonly (string Kind, int Count)[] Kinds =
    [
        (nameof(CharacterDefinition), 300), (nameof(ItemDefinition), 600), (nameof(CurrencyDefinition), 500),
        (nameof(CollectibleDefinition), 300), (nameof(UserDataDefinition), 40),
    ];

    [Bench("saves")]
    public static void Run()
    {
        string folder = Directory.CreateTempSubdirectory("bench").FullName;
        string root = Content.Root;
        try
        {
            CopyContent(root, Path.Combine(folder, "content"));
            Content.LoadsAtOnce = true;
            using (Begin(folder))
            {
                Home(null);
                OwnAll();
                World.TellQuit();
            }
            using (Begin(folder))
            {
                Home("long-played account");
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

    private static void CopyContent(string from, string to)
    {
        var files = Kinds.ToDictionary(static k => k.Kind, static _ => new List<string>());
        foreach (string file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
            if (!file.EndsWith(".xml", StringComparison.Ordinal)) continue;
            string text = File.ReadAllText(file);
            if (Array.Find(Kinds, k => text.Contains($"<{k.Kind}", StringComparison.Ordinal)).Kind is { } kind) files[kind].Add(copy);
        }
        foreach (var (kind, count) in Kinds)
        {
            var originals = files[kind];
            for (int i = originals.Count; i < count; i++)
            {
                string original = originals[i % originals.Count];
                File.Copy(original, $"{original[..^4]}-{i}.xml");
            }
        }
    }

    private static EmbeddedServices Begin(string folder)
    {
        World.Reset();
        // Forgets what was read, as a new process would.
        Content.Root = Path.Combine(folder, "content");
        DataFolder.Open(folder);
        foreach (string key in (string[])["IsAgreed", "IntroPlayCount"]) Preferences.SetInt(key, 1);
        Preferences.SetString("LoginMethod", nameof(AccountLoginMethod.Guest));
        return GameProgram.Begin(new DateTimeOffset(2026, 3, 2, 9, 0, 0, TimeSpan.Zero), 1);
    }

    private static void Home(string? who)
    {
        long begun = Stopwatch.GetTimestamp();
        Measure("its rows come", "LoadGameData", static () => App.Instance.BackEndDataHandler.IsLoaded);
        Measure("definitions", "LoadGameData", static () => App.Instance.CurrentState!.Id != "LoadGameData");
        Measure("what the player owns", "LoadPlayerData", static () => App.Instance.CurrentState!.Id != "LoadPlayerData");
        while (!App.Instance.IsReady || World.Find("Touch") == null) Step();
        App.Instance.Play();
        while (!App.Instance.IsPlaying || World.Find<UIToursWindow>() == null) Step();
        if (who != null) Figures.Print($"{who}: start to home", Stopwatch.GetElapsedTime(begun).TotalMilliseconds, 5000, $"{Environment.WorkingSet >> 20} MB in use");

        void Measure(string what, string state, Func<bool> isDone)
        {
            while (!App.HasSingleton || App.Instance.CurrentState!.Id != state) Step();
            long start = Stopwatch.GetTimestamp();
            while (!isDone()) Step();
            if (who != null) Figures.Print($"{who}: {what}", Stopwatch.GetElapsedTime(start).TotalMilliseconds, 1000);
        }
    }

    private static void OwnAll()
    {
        foreach (var definition in CharacterFactory.Instance.Definitions.Values)
            if (!CharacterFactory.Instance.Instances.ContainsKey(definition.Id)) CharacterFactory.Instance.CreateInstance(definition.CreateSaveData(20, 1), out _);
        foreach (var definition in ItemFactory.Instance.Definitions.Values)
            if (!ItemFactory.Instance.Instances.ContainsKey(definition.Id)) ItemFactory.Instance.CreateInstance(definition.CreateSaveData(20, 1), out _);
        BackEndTransactionManager.Instance.FlushAll();
        Settle();
    }

    private static void Flush()
    {
        Clock.TimeScale = 0;
        var rows = UserDataFactory.Instance.Instances.Values.ToArray();
        var gold = CurrencyFactory.Instance.Instances["Gold"];
        int things = CharacterFactory.Instance.Instances.Count + ItemFactory.Instance.Instances.Count + CurrencyFactory.Instance.Instances.Count + CollectibleFactory.Instance.Instances.Count;
        Send($"flush of {rows.Length} rows with {things} things", 16, () => Array.ForEach(rows, static r => r.SetDirty()));
        Send("flush of one currency", 4, () => gold.AddAmount(1));
    }

    /// <summary>What a flush takes from the frame that starts it, and the time until all is stored.</summary>
    private static void Send(string what, double budget, Action change)
    {
        const int runs = 40;
        var sent = new double[runs];
        var stored = new double[runs];
        for (int i = 0; i < runs; i++)
        {
            change();
            long start = Stopwatch.GetTimestamp();
            BackEndTransactionManager.Instance.FlushAll();
            sent[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            Settle();
            stored[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(sent);
        Array.Sort(stored);
        Figures.Print($"{what}: the call", sent[runs / 2], budget, $"{sent[0]:F2} to {sent[^1]:F2}");
        Figures.Print($"{what}: until stored", stored[runs / 2], 200, $"{stored[0]:F2} to {stored[^1]:F2}");
    }

    private static void Settle()
    {
        while (BackEndTransactionManager.Instance.IsFlushing) Step();
    }

    private static void Step() => World.Step(FrameSeconds, draws: false);
}
