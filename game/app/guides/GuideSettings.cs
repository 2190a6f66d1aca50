namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public GuideSettings Guide = new();
}

/// <summary>The guides that lead through the game, one after another.</summary>
public sealed class GuideSettings : AbstractAssetDictionaryAsset<GuideSettings, GuideAsset>
{
    /// <summary>The goal with which a new player begins.</summary>
    [Authored(Required = true)] public GuideAsset startingGuide;

    /// <summary>Seconds before a reached goal is announced.</summary>
    [Authored] public float achieveMessageDelay;

    /// <summary>Keeps the way so far; the first is an older storage that is only read.</summary>
    [Authored(Required = true)] public UserDataDefinition fallbackDataDefinition, activeDataDefinition;

    /// <summary>Text key: a goal is reached.</summary>
    [Authored, TextKey] public string guideAchievedMsgKey = "";

    static GuideSettings() => World.Resetting += static () => IsOff = false;

    /// <summary>Nobody leads the player, and everything is open at once: for tools and tests.</summary>
    public static bool IsOff { get; set; }

    public override string ID => nameof(GuideSettings);

    public List<GuideAsset> SortedValues => [.. Values.OrderBy(static g => g.index)];
}
