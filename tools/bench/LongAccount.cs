using Corvane.Halcyte.AppComponents;
using Corvane.Halcyte.FactoryTypes;
using Engine;
using Scenes.Game;
using Services;
using Stellan.Beta;
using Wendmoor.Fablewick;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Bench;

/// <summary>Makes an account that owns everything, has reached all goals, and fights in four far lands, against a boss in each.</summary>
internal static class LongAccount
{
    /// <summary>
    /// Number of definitions of each kind, all of which the account owns. The game has fewer, so its own definitions are copied.
    /// </summary>
    private static readonly (string Kind, int Count)[] Kinds =
    [
        (nameof(CharacterDefinition), 300), (nameof(ItemDefinition), 600), (nameof(CurrencyDefinition), 500),
        (nameof(CollectibleDefinition), 300), (nameof(UserDataDefinition), 40),
    ];

    /// <summary>Level and grade with which the heroes withstand the bosses of those lands.</summary>
    private const int HeroLevel = 139, HeroGrade = 6;

    /// <summary>Fills the folder with the account's data and with the content that it needs.</summary>
    public static void Make(string folder)
    {
        CopyContent(Content.Root, ContentOf(folder));
        using var services = Begin(folder);
        PlayToHome();
        OwnAll();
        ProjectManager.I.Guide.GoTo(SettingHub.I.Guide["StillBuilding"]);
        SendParties();
        BackEndTransactionManager.Instance.FlushAll();
        Settle();
        World.TellQuit();
    }

    public static string ContentOf(string folder) => Path.Combine(folder, "content");

    /// <summary>Starts the game with the data and the content of such a folder.</summary>
    public static EmbeddedServices Begin(string folder)
    {
        World.Reset();
        // Setting the root also forgets all content that was read before, as a new process would.
        Content.Root = ContentOf(folder);
        DataFolder.Open(folder);
        foreach (string key in (string[])["IsAgreed", "IntroPlayCount"]) Preferences.SetInt(key, 1);
        Preferences.SetString("LoginMethod", nameof(AccountLoginMethod.Guest));
        return GameProgram.Begin(DateTimeOffset.UtcNow, 1);
    }

    public static void PlayToHome()
    {
        while (!App.HasSingleton || !App.Instance.IsReady || World.Find("Touch") == null) Step();
        App.Instance.Play();
        while (!App.Instance.IsPlaying || World.Find<UIToursWindow>() == null) Step();
    }

    public static void Settle()
    {
        while (BackEndTransactionManager.Instance.IsFlushing) Step();
    }

    public static void Step() => World.Step(1 / 60.0, draws: false);

    private static void SendParties()
    {
        const int last = 59;
        GameScene.Send("Lane0", "LanternWood", last, "Brannoch", "Aldous", "Morrow", "Tove");
        GameScene.Send("Lane1", "AmberOrchard", last, "Odile", "Tamsin", "Briar", "Isha");
        GameScene.Send("Lane2", "CinderCrown", last, "Ossus", "Hob", "Wren", "Grimble");
        GameScene.Send("Lane3", "EchoCanyon", last, "Rook", "Nyx", "Marrow", "Mugwort");
    }

    private static void OwnAll()
    {
        foreach (var definition in CharacterFactory.Instance.Definitions.Values)
            if (!CharacterFactory.Instance.Instances.ContainsKey(definition.Id)) CharacterFactory.Instance.CreateInstance(definition.CreateSaveData(HeroLevel, HeroGrade), out _);
        foreach (var definition in ItemFactory.Instance.Definitions.Values)
            if (!ItemFactory.Instance.Instances.ContainsKey(definition.Id)) ItemFactory.Instance.CreateInstance(definition.CreateSaveData(20, 1), out _);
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
}
