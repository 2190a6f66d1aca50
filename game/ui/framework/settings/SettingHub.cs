namespace Stellan.Beta;

/// <summary>All authored settings of the application layer, one group a feature. Read, never written.</summary>
public sealed class SettingHub : AbstractAsset
{
    /// <summary>Settings of app.</summary>
    [Authored] public AppSettings App = new();

    /// <summary>Settings of preferences.</summary>
    [Authored] public PreferencesSettings Preferences = new();

    /// <summary>Settings of platform.</summary>
    [Authored] public PlatformSettings Platform = new();

    /// <summary>Settings of ui.</summary>
    [Authored] public UISettings UI = new();

    /// <summary>Settings of product.</summary>
    [Authored] public ProductSettings Product = new();

    /// <summary>Settings of membership.</summary>
    [Authored] public MembershipSettings Membership = new();

    /// <summary>Settings of currency.</summary>
    [Authored] public CurrencySettings Currency = new();

    /// <summary>Settings of guide.</summary>
    [Authored] public GuideSettings Guide = new();

    /// <summary>Settings of dialogue.</summary>
    [Authored] public DialogueSettings Dialogue = new();

    /// <summary>Settings of dimension.</summary>
    [Authored] public DimensionSettings Dimension = new();

    /// <summary>Settings of game slot.</summary>
    [Authored] public GameSlotSettings GameSlot = new();

    /// <summary>Settings of game stage.</summary>
    [Authored] public GameStageSettings GameStage = new();

    /// <summary>Settings of character.</summary>
    [Authored] public CharacterSettings Character = new();

    /// <summary>Settings of item.</summary>
    [Authored] public ItemSettings Item = new();

    /// <summary>Settings of artifact.</summary>
    [Authored] public ArtifactSettings Artifact = new();

    /// <summary>Settings of collectible.</summary>
    [Authored] public CollectibleSettings Collectible = new();

    /// <summary>Settings of market.</summary>
    [Authored] public MarketSettings Market = new();

    /// <summary>Settings of popup.</summary>
    [Authored] public PopupSettings Popup = new();

    /// <summary>Settings of analytics.</summary>
    [Authored] public AnalyticsSettings Analytics = new();

    /// <summary>Settings of groups.</summary>
    [Authored] public GroupsSettings Groups = new();

    /// <summary>Settings of server notices.</summary>
    [Authored] public ServerNoticesSettings ServerNotices = new();

    /// <summary>Settings of server events.</summary>
    [Authored] public ServerEventsSettings ServerEvents = new();

    /// <summary>Settings of server error.</summary>
    [Authored] public ServerErrorSettings ServerError = new();

    /// <summary>Settings of server notification.</summary>
    [Authored] public ServerNotificationSettings ServerNotification = new();

    /// <summary>Settings of server time.</summary>
    [Authored] public ServerTimeSettings ServerTime = new();

    /// <summary>Settings of timer.</summary>
    [Authored] public TimerSettings Timer = new();

    /// <summary>Settings of chat.</summary>
    [Authored] public ChatSettings Chat = new();

    /// <summary>Settings of mailbox.</summary>
    [Authored] public MailboxSettings Mailbox = new();

    /// <summary>Settings of offline reward.</summary>
    [Authored] public OfflineRewardSettings OfflineReward = new();

    /// <summary>Settings of stamp.</summary>
    [Authored] public StampSettings Stamp = new();

    /// <summary>Settings of leaderboard.</summary>
    [Authored] public LeaderboardSettings Leaderboard = new();

    /// <summary>Settings of advertisement.</summary>
    [Authored] public AdvertisementSettings Advertisement = new();

    /// <summary>Settings of deep link.</summary>
    [Authored] public DeepLinkSettings DeepLink = new();

    /// <summary>Settings of arena.</summary>
    [Authored] public ArenaSettings arena = new();

    /// <summary>Settings of roguelike.</summary>
    [Authored] public RoguelikeSettings roguelike = new();

    private static SettingHub? _instance;
    private static SettingHubEssential? _essential;
    private static bool _isLoading;

    static SettingHub() => World.Resetting += static () => (_instance, _essential, _isLoading) = (null, null, false);

    public static bool HasInstance => _instance != null;

    public static SettingHub I
    {
        get
        {
            if (_instance != null) return _instance;
            _instance = Content.Get<SettingHub>(nameof(SettingHub));
            Log.Info("Singleton Created: " + nameof(SettingHub));
            return _instance;
        }
    }

    /// <summary>The small hub that start-up needs before the big one is loaded.</summary>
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

    public override string ID => nameof(SettingHub);

    /// <summary>Loads the hub in the background, once; whoever needs it waits for <see cref="HasInstance"/>.</summary>
    public static void LoadAsync(Component host)
    {
        if (_isLoading || HasInstance) return;
        _isLoading = true;
        host.StartRoutine(Load());
    }

    private static IEnumerator<Wait?> Load()
    {
        var load = Content.LoadLater<SettingHub>(nameof(SettingHub));
        yield return load;
        if (HasInstance) Log.Warning("SettingHub already loaded");
        else _instance = load.Value;
        _isLoading = false;
    }
}
