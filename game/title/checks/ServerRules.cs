using System.Text.RegularExpressions;
using Services;
using Wendmoor.Fablewick.BackEndSingletons;
using Wendmoor.Fablewick.BackEndTypes;
using Wendmoor.Fablewick.Checks;

[assembly: ContentSetup(typeof(ServerRules))]

namespace Wendmoor.Fablewick.Checks;

/// <summary>The content check's rules for settings and for the server's content: both refer only to what exists.</summary>
internal static partial class ServerRules
{
    static ServerRules()
    {
        ContentRules.Add<SettingHub>(static (SettingHub hub, Action<ContentFault> report) => CheckServer(hub, report));
        ContentRules.Add<SettingHub>(static (SettingHub hub, Action<string> tell) =>
        {
            // Both store their date under the same key of that item.
            if (hub.Timer.saveDefinition == hub.OfflineReward.saveDefinition && hub.Timer.saveId == hub.OfflineReward.saveId) tell("Timer and offline reward need a saveId each");
        });
        ContentRules.Add<BackEndDropTableManager>(static (BackEndDropTableManager manager, Action<ContentFault> report) =>
        {
            foreach (var draws in manager.dropTables)
                if (draws.type == DropTableType.Item || draws.category == DropTableCategory.Context) CheckOdds(draws, report);
                else CheckKind(draws, report);
        });
        ContentRules.Add<UISettings>(static (settings, tell) =>
        {
            if (settings.filteredWords.Length > 0 && Content.Text(settings.filteredWords) == null) tell($"There is no text {settings.filteredWords}");
        });
        ContentRules.Add<AppSettings>(static (settings, tell) =>
        {
            foreach (string path in settings.gameObjectPaths)
                if (Content.Find<SceneObject>(path) == null) tell($"There is no template {path}");
        });
    }

    private static void CheckServer(SettingHub hub, Action<ContentFault> report)
    {
        ServerContent server;
        try
        {
            server = ServerContent.Load(GameProgram.ServerFolder);
        }
        catch (ServerContentException e)
        {
            foreach (string error in e.Errors) report(FaultOf(error));
            return;
        }
        foreach (var reference in server.References)
            if (!Exists(reference)) report(new ContentFault($"server/{reference.File}", reference.Line, $"There is no {reference.Kind.ToLowerInvariant()} {reference.Id}"));
        foreach (string id in (string[])[hub.Groups.defaultGroupId, hub.Groups.testerGroupId])
            if (!server.Groups.Exists(g => g.Uuid == id)) report(new ContentFault("server/groups.tsv", 0, $"The settings name the group {id}, which isn't here"));
    }

    /// <summary>Checks that the shrine shows the real chances of each tier.</summary>
    private static void CheckOdds(BackEndDropTableDefinition draws, Action<ContentFault> report)
    {
        var told = ReadTitleData();
        string odds = draws.type == DropTableType.Item ? $"{draws.itemContext}Arms" : draws.context == DropTableContext.NormalPickUp ? "PickUp" : $"{draws.context}";
        foreach (string table in TablesOf(draws, told))
        {
            var weights = Read($"server/draws/{table}").ToLookup(static r => FindTier(r[0])?.Id ?? "", static r => double.TryParse(r[1], CultureInfo.InvariantCulture, out double weight) ? weight : 0);
            double all = weights.Sum(static w => w.Sum());
            foreach (var tier in weights)
            {
                string share = $"{100 * tier.Sum() / all:0.#}%";
                if (!told.TryGetValue($"Odds_{odds}_{tier.Key}", out string? said) || share == said) continue;
                report(new ContentFault($"server/draws/{table}.tsv", 0, $"{tier.Key} comes in {share} of all draws, but the shrine says {said}"));
                // The chances of all other tiers are wrong, too, if one is.
                break;
            }
        }
    }

    /// <summary>Checks that a summon for one kind of hero, such as archers, can give each hero of that kind and no others.</summary>
    private static void CheckKind(BackEndDropTableDefinition draws, Action<ContentFault> report)
    {
        foreach (string table in TablesOf(draws, ReadTitleData()))
        {
            var drawn = Read($"server/draws/{table}").Select(static r => r[0]).ToHashSet();
            foreach (var hero in Content.All<CharacterDefinition>())
                if (hero.isPlayer && IsOfKind(hero) != drawn.Contains(hero.Id))
                    report(new ContentFault($"server/draws/{table}.tsv", 0, $"{hero.Id} {(IsOfKind(hero) ? "is missing" : "doesn't belong here")}"));
        }

        bool IsOfKind(CharacterDefinition hero) => draws.category switch
        {
            DropTableCategory.Tier => hero.tier == draws.tier,
            DropTableCategory.Race => hero.race == draws.race,
            DropTableCategory.Job => hero.job == draws.job,
            _ => hero.element == draws.element,
        };
    }

    private static Dictionary<string, string> ReadTitleData() =>
        Read("server/charts/TitleData").DistinctBy(static r => r[0]).ToDictionary(static r => r[0], static r => r[1], StringComparer.Ordinal);

    /// <summary>Returns the ids of the probability tables. If tables take turns, there is one for each season.</summary>
    private static IEnumerable<string> TablesOf(BackEndDropTableDefinition draws, Dictionary<string, string> titleData) =>
        TableName().Matches(titleData.GetValueOrDefault(draws.titleDataKey, "")).Select(static m => m.Value);

    private static Tier? FindTier(string id) => Content.Find<CharacterDefinition>(id)?.tier ?? Content.Find<ItemDefinition>(id)?.owner?.tier;

    /// <summary>Returns the cells of a server sheet, without its header and its comments.</summary>
    private static IEnumerable<string[]> Read(string path) =>
        (Content.Text(path) ?? "").Split('\n').Skip(1).Where(static l => l.Contains('\t') && l[0] != '#').Select(static l => l.TrimEnd('\r').Split('\t'));

    [GeneratedRegex("[a-z]+(-[a-z]+)+")]
    private static partial Regex TableName();

    private static bool Exists(ContentReference reference) => reference.Kind switch
    {
        "Currency" => Content.Find<CurrencyDefinition>(reference.Id) != null,
        "Character" => Content.Find<CharacterDefinition>(reference.Id) != null,
        "Item" => Content.Find<ItemDefinition>(reference.Id) != null,
        "Progress" => IsProgress(reference.Id.Split(' ')),
        "Property" => Content.Find<GamePropertyAsset>(reference.Id) != null,
        _ => Content.Find<CharacterDefinition>(reference.Id) != null || Content.Find<ItemDefinition>(reference.Id) != null,
    };

    /// <summary>
    /// Returns whether the first part is a valid score for the progress through the lands, and the last part the text key of the land's
    /// name.
    /// </summary>
    private static bool IsProgress(string[] parts)
    {
        var stages = Content.Get<LeaderboardSettings>(nameof(LeaderboardSettings)).progressBasedLeaderboard?.targetStages ?? [];
        return long.TryParse(parts[0], CultureInfo.InvariantCulture, out long score) && score >= 0 && score / ProgressBasedLeaderboardAsset.ScorePerStage < stages.Length
            && stages[score / ProgressBasedLeaderboardAsset.ScorePerStage] is var stage && score % ProgressBasedLeaderboardAsset.ScorePerStage <= stage.computeLevelLimit
            && parts[^1] == $"GameStage.{stage.Id}.Name";
    }

    /// <summary>Converts an error in the format "file:line: message".</summary>
    private static ContentFault FaultOf(string error)
    {
        string[] parts = error.Split(':', 3);
        return parts.Length == 3 && int.TryParse(parts[1], CultureInfo.InvariantCulture, out int line) ? new($"server/{parts[0]}", line, parts[2].Trim()) : new("server", 0, error);
    }
}
