namespace Stellan.Beta;

/// <summary>Provides the sign-in definition of each store.</summary>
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

/// <summary>Settings of sign-in, account links and reviews.</summary>
public sealed class PlatformSettings : AbstractAsset, IPlatformSettings
{
    /// <summary>The storage that contains which rewards have been given.</summary>
    [Authored(Required = true)] public UserDataDefinition saveData;

    /// <summary>Sign-in definitions of the stores.</summary>
    [Authored] public AbstractPlatformDefinition appleAppStorePlatform = new AppleAppStorePlatformDefinition(),
        googlePlayStorePlatform = new GooglePlayStorePlatformDefinition(),
        oneStorePlatform = new OneStorePlatformDefinition(),
        fallbackPlatform = new StandalonePlatformDefinition();

    /// <summary>Rewards for linking the account.</summary>
    [Authored] public RewardDefinition[] integrationRewards = [];

    /// <summary>The lane whose first battle opens the question for a review.</summary>
    [Authored] public GameSlotDefinition? reviewCondition;

    /// <summary>Text keys of the warning before the player continues as a guest.</summary>
    [Authored, TextKey] public string guestLoginWarningTitleKey = "", guestLoginWarningMessageKey = "";

    /// <summary>Text keys of the alert that the sign-in has failed.</summary>
    [Authored, TextKey] public string loginFailedTitleKey = "", loginFailedMessageKey = "";

    /// <summary>Text keys of the alert that the account to be linked already has a game.</summary>
    [Authored, TextKey] public string accountAlreadyExistsTitleKey = "", accountAlreadyExistsMessageKey = "";

    /// <summary>The definition of the store for which the game was built.</summary>
    public static AbstractPlatformDefinition Active => AbstractPlatformDefinition.GetActivePlatform(SettingHub.Essential.Platform);

    public override string ID => Id;

    public UserData Storage => UserDataFactory.Instance.Instances[saveData.Id];

    public IReadOnlyList<RewardDefinition> IntegrationRewards => integrationRewards;

    public AbstractPlatformDefinition AppleAppStorePlatform => appleAppStorePlatform;
    public AbstractPlatformDefinition GooglePlayStorePlatform => googlePlayStorePlatform;
    public AbstractPlatformDefinition OneStorePlatform => oneStorePlatform;
    public AbstractPlatformDefinition FallbackPlatform => fallbackPlatform;
}
