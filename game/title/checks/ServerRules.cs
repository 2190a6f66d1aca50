using Services;
using Wendmoor.Fablewick.Checks;

[assembly: ContentSetup(typeof(ServerRules))]

namespace Wendmoor.Fablewick.Checks;

/// <summary>Settings, and what the server offers, in the content check: each names only what is there.</summary>
internal static class ServerRules
{
    static ServerRules()
    {
        ContentRules.Add<SettingHub>(static (SettingHub hub, Action<ContentFault> report) => CheckServer(hub, report));
        ContentRules.Add<SettingHub>(static (SettingHub hub, Action<string> tell) =>
        {
            // Both keep their date under the same key of that item.
            if (hub.Timer.saveDefinition == hub.OfflineReward.saveDefinition && hub.Timer.saveId == hub.OfflineReward.saveId) tell("Timer and offline reward need a saveId each");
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

    private static bool Exists(ContentReference reference) => reference.Kind switch
    {
        "Currency" => Content.Find<CurrencyDefinition>(reference.Id) != null,
        "Character" => Content.Find<CharacterDefinition>(reference.Id) != null,
        "Item" => Content.Find<ItemDefinition>(reference.Id) != null,
        "Progress" => IsProgress(reference.Id.Split(' ')),
        "Property" => Content.Find<GamePropertyAsset>(reference.Id) != null,
        _ => Content.Find<CharacterDefinition>(reference.Id) != null || Content.Find<ItemDefinition>(reference.Id) != null,
    };

    /// <summary>A level of the lands, and the text that names its land.</summary>
    private static bool IsProgress(string[] parts)
    {
        var stages = Content.Get<LeaderboardSettings>(nameof(LeaderboardSettings)).progressBasedLeaderboard?.targetStages ?? [];
        return long.TryParse(parts[0], CultureInfo.InvariantCulture, out long score) && score >= 0 && score / ProgressBasedLeaderboardAsset.ScorePerStage < stages.Length
            && stages[score / ProgressBasedLeaderboardAsset.ScorePerStage] is var stage && score % ProgressBasedLeaderboardAsset.ScorePerStage <= stage.computeLevelLimit
            && parts[^1] == $"GameStage.{stage.Id}.Name";
    }

    /// <summary>"file:line: what is wrong".</summary>
    private static ContentFault FaultOf(string error)
    {
        string[] parts = error.Split(':', 3);
        return parts.Length == 3 && int.TryParse(parts[1], CultureInfo.InvariantCulture, out int line) ? new($"server/{parts[0]}", line, parts[2].Trim()) : new("server", 0, error);
    }
}
