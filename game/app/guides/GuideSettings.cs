namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public GuideSettings Guide = new();
}

/// <summary>Settings of the goals that lead the player through the game, one after another.</summary>
public sealed class GuideSettings : AbstractAssetDictionaryAsset<GuideSettings, GuideAsset>
{
    /// <summary>The first goal of a new player.</summary>
    [Authored(Required = true)] public GuideAsset startingGuide;

    /// <summary>Time in seconds before the message that a goal has been met.</summary>
    [Authored] public float achieveMessageDelay;

    /// <summary>The storages of the progress. The first one is older and only read.</summary>
    [Authored(Required = true)] public UserDataDefinition fallbackDataDefinition, activeDataDefinition;

    /// <summary>Text key of the message that a goal has been met.</summary>
    [Authored, TextKey] public string guideAchievedMsgKey = "";

    static GuideSettings() => World.Resetting += static () => IsOff = false;

    /// <summary>Whether there are no guides and everything is unlocked from the start. Used by tools and tests.</summary>
    public static bool IsOff { get; set; }

    public override string ID => nameof(GuideSettings);

    public List<GuideAsset> SortedValues => [.. Values.OrderBy(static g => g.index)];
}
