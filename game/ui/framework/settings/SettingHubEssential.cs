namespace Stellan.Beta;

public sealed partial class SettingHub
{
    private static SettingHubEssential? _essential;

    /// <summary>The small settings hub that start-up needs before the large one is loaded.</summary>
    public static SettingHubEssential Essential
    {
        get
        {
            if (_essential != null) return _essential;
            _essential = Content.Get<SettingHubEssential>(nameof(SettingHubEssential));
            Log.Info("Singleton Created: " + nameof(SettingHubEssential));
            return _essential;
        }
    }
}

/// <summary>What start-up and the server checks need before the settings hub is loaded.</summary>
public sealed class SettingHubEssential : AbstractPopupSettings, IPingSender
{
    /// <summary>Describes this build and where it is available.</summary>
    [Authored] public AppSettings appSettings = new();

    /// <summary>Says how players can sign in.</summary>
    [Authored] public PlatformSettings platformSettings = new();

    /// <summary>Texts that tell the player about failures.</summary>
    [Authored] public ServerErrorSettings serverErrorSettings = new();

    /// <summary>Says which links from outside lead to which screens.</summary>
    [Authored] public DeepLinkSettings deepLinkSettings = new();

    /// <summary>Template of the alert that says that loading has failed.</summary>
    [Authored(Required = true)] public UIAlertPopup preparationAlertPopup;

    /// <summary>Text keys of the alert while the server is off.</summary>
    [Authored, TextKey] public string serverOffTitleKey = "", serverOffBodyKey = "";

    /// <summary>Text key of the maintenance alert's title.</summary>
    [Authored, TextKey] public string serverMaintenanceTitleKey = "";

    /// <summary>Text key of the maintenance alert's body.</summary>
    [Authored, TextKey] public string serverMaintenanceBodyKey = "";

    /// <summary>Text key of the title when the game is out of date.</summary>
    [Authored, TextKey] public string versionMismatchTitleKey = "";

    /// <summary>Text key of the body when the game is out of date. The text is a format.</summary>
    [Authored, TextKey] public string versionMismatchBodyFormatKey = "";

    /// <summary>Text key of the title when loading failed.</summary>
    [Authored, TextKey] public string loadFailedTitleKey = "";

    /// <summary>Text key of the body when loading failed.</summary>
    [Authored, TextKey] public string loadFailedBodyKey = "";

    public override string ID => Id;

    public AppSettings App => appSettings;

    public PlatformSettings Platform => platformSettings;

    public ServerErrorSettings ServerError => serverErrorSettings;

    public DeepLinkSettings DeepLink => deepLinkSettings;

    public void OpenPreparationAlertPopup(string title, string message, Action? confirmCallback, bool isCancelable, bool showContactButton) =>
        OpenPreparationAlertPopup(title, message, "", confirmCallback, isCancelable, showContactButton);

    public void OpenPreparationAlertPopup(string title, string message, string info, Action? confirmCallback, bool isCancelable, bool showContactButton) =>
        UIAlertPopup.Open(new UIAlertPopupRegistry(preparationAlertPopup.Owner, title, message, info, confirmCallback, isCancelable, showContactButton));

    /// <summary>Follows a link into the game. The part after the placeholder address names a screen.</summary>
    public void OpenDeepLink(string rawUri)
    {
        string link = DeepLink.dummyUrl.Length == 0 ? rawUri : rawUri.Replace(DeepLink.dummyUrl, "", StringComparison.Ordinal);
        var uri = UriObject.Parse(link);
        PingSystem.Ping(this, new DeepLinkRequestedEvent(uri.Url, uri.Queries ?? new Dictionary<string, string>()));
    }
}
