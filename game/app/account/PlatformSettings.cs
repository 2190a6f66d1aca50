namespace Stellan.Beta;

/// <summary>One sign-in definition a store.</summary>
public interface IPlatformSettings
{
    AbstractPlatformDefinition AppleAppStorePlatform { get; }
    AbstractPlatformDefinition GooglePlayStorePlatform { get; }
    AbstractPlatformDefinition OneStorePlatform { get; }
    AbstractPlatformDefinition FallbackPlatform { get; }
}

public sealed partial class SettingHub
{
    [Authored] public PlatformSettings Platform = new();
}

/// <summary>How players of each store sign in, and what links and reviews bring.</summary>
public sealed class PlatformSettings : AbstractAsset, IPlatformSettings
{
    /// <summary>Keeps which rewards were taken.</summary>
    [Authored(Required = true)] public UserDataDefinition saveData;

    /// <summary>How players of that store sign in.</summary>
    [Authored] public AbstractPlatformDefinition appleAppStorePlatform = new AppleAppStorePlatformDefinition(),
        googlePlayStorePlatform = new GooglePlayStorePlatformDefinition(),
        oneStorePlatform = new OneStorePlatformDefinition(),
        fallbackPlatform = new StandalonePlatformDefinition();

    /// <summary>Thanks for linking the account.</summary>
    [Authored] public RewardDefinition[] integrationRewards = [];

    /// <summary>When this lane fights first, the player is asked for a review.</summary>
    [Authored] public GameSlotDefinition? reviewCondition;

    /// <summary>Text keys of the question before a guest plays on.</summary>
    [Authored, TextKey] public string guestLoginWarningTitleKey = "", guestLoginWarningMessageKey = "";

    /// <summary>Text keys of the alert after a failed sign-in.</summary>
    [Authored, TextKey] public string loginFailedTitleKey = "", loginFailedMessageKey = "";

    /// <summary>Text keys of the alert when the account to be linked has a game of its own.</summary>
    [Authored, TextKey] public string accountAlreadyExistsTitleKey = "", accountAlreadyExistsMessageKey = "";

    /// <summary>The definition of the store that this build is for.</summary>
    public static AbstractPlatformDefinition Active => AbstractPlatformDefinition.GetActivePlatform(SettingHub.Essential.Platform);

    public override string ID => Id;

    public UserData Storage => UserDataFactory.Instance.Instances[saveData.Id];

    public IReadOnlyList<RewardDefinition> IntegrationRewards => integrationRewards;

    public AbstractPlatformDefinition AppleAppStorePlatform => appleAppStorePlatform;
    public AbstractPlatformDefinition GooglePlayStorePlatform => googlePlayStorePlatform;
    public AbstractPlatformDefinition OneStorePlatform => oneStorePlatform;
    public AbstractPlatformDefinition FallbackPlatform => fallbackPlatform;
}
