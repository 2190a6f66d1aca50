using Corvane.EngineTools.Components;

namespace Corvane.EngineTools.LocalizationSystem;

/// <summary>Loads the texts when it is created. It must be created before anything that shows a text.</summary>
public sealed class LocalizationManager : AbstractSingleton<LocalizationManager>
{
    /// <summary>Folders with sheets, in the order of reading.</summary>
    [Authored] public List<string> tsvPaths = [];

    /// <summary>Paths of single sheets. Used if no folder is given.</summary>
    [Authored] public List<string> tsvAssets = [];

    /// <summary>Contents of the sheets, stored by the last build.</summary>
    [Authored] public List<string> tsvTexts = [];

    /// <summary>Whether the sheets are read at each start.</summary>
    [Authored] public bool autoBuild = true;

    /// <summary>Time at which the stored contents were read.</summary>
    [Authored] public string timestamp = "";

    /// <summary>Settings for finding and formatting texts.</summary>
    [Authored] public LocalizationSettings settings = new();

    public void Build()
    {
        var texts = tsvPaths.Count > 0 ? Localization.InitializeByPaths(tsvPaths, settings, autoBuild)
            : tsvAssets.Count > 0 ? Localization.InitializeByAssets(tsvAssets, settings, autoBuild)
            : Localization.InitializeByAutoLoadedAssets(settings, autoBuild);
        if (autoBuild) return;
        tsvTexts = texts ?? [];
        if (tsvTexts.Count > 0)
        {
            timestamp = DateTime.UtcNow.ToString("yyyy-MM-dd HH:mm:ss", System.Globalization.CultureInfo.InvariantCulture);
            Log.Info($"[Localization.Build] success; {tsvTexts.Count} lines.");
            return;
        }
        timestamp = "";
        Log.Error("[Localization.Build] failed.");
    }

    public void SetPrevLanguage() => Localization.SetPrevLanguage();

    public void SetNextLanguage() => Localization.SetNextLanguage();

    protected override void OnAwakeRoutine()
    {
        if (autoBuild) Build();
        else Localization.InitializeByTexts(tsvTexts, settings);
    }
}
