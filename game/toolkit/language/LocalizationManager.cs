using Corvane.EngineTools.Components;

namespace Corvane.EngineTools.LocalizationSystem;

/// <summary>Fills the texts at its creation; stands before anything that shows one.</summary>
public sealed class LocalizationManager : AbstractSingleton<LocalizationManager>
{
    /// <summary>Folders of sheets, read in this order.</summary>
    [Authored] public List<string> tsvPaths = [];

    /// <summary>Single sheets by their paths, when no folder is named.</summary>
    [Authored] public List<string> tsvAssets = [];

    /// <summary>Sheets' texts kept from the last build.</summary>
    [Authored] public List<string> tsvTexts = [];

    /// <summary>Reads the sheets at every start.</summary>
    [Authored] public bool autoBuild = true;

    /// <summary>When the kept texts were read.</summary>
    [Authored] public string timestamp = "";

    /// <summary>How texts are looked up and dressed.</summary>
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
