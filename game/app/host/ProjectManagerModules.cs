namespace Wendmoor.Fablewick;

// The modules. They are made and initialised in this order, and their order in the host's lists follows from it.
public sealed partial class ProjectManager
{
    private AbstractModule[] modules = [];

    public RemoteLogModule RemoteLog { get; private set; } = null!;
    public PreferencesModule Preferences { get; private set; } = null!;
    public ServerErrorModule ServerError { get; private set; } = null!;
    public GroupsModule Groups { get; private set; } = null!;
    public ServerTimeModule ServerTime { get; private set; } = null!;
    public TimerModule Timer { get; private set; } = null!;
    public ServerNotificationModule ServerNotification { get; private set; } = null!;
    public ServerNoticesModule ServerNotices { get; private set; } = null!;
    public ServerEventsModule ServerEvents { get; private set; } = null!;
    public LeaderboardModule Leaderboard { get; private set; } = null!;
    public StampModule Stamp { get; private set; } = null!;
    public OfflineRewardModule OfflineReward { get; private set; } = null!;
    public MailboxModule Mailbox { get; private set; } = null!;
    public ChatModule Chat { get; private set; } = null!;
    public UIModule UI { get; private set; } = null!;
    public ProductModule Product { get; private set; } = null!;
    public DialogueModule Dialogue { get; private set; } = null!;
    public MembershipModule Membership { get; private set; } = null!;
    public GuideModule Guide { get; private set; } = null!;
    public DimensionModule Dimension { get; private set; } = null!;
    public GameStageModule GameStage { get; private set; } = null!;
    public GameSlotModule GameSlot { get; private set; } = null!;
    public CharacterModule Character { get; private set; } = null!;
    public ItemModule Item { get; private set; } = null!;
    public ArtifactModule Artifact { get; private set; } = null!;
    public CollectibleModule Collectible { get; private set; } = null!;
    public MarketModule Market { get; private set; } = null!;
    public PopupModule Popup { get; private set; } = null!;
    public PlatformModule Platform { get; private set; } = null!;
    public AdvertisementModule Advertisement { get; private set; } = null!;
    public PushMessageModule PushMessage { get; private set; } = null!;
    public ArenaModule Arena { get; private set; } = null!;
    public RoguelikeModule Roguelike { get; private set; } = null!;
    public BinaryBufferModule BinaryBuffer { get; private set; } = null!;
    public DeepLinkModule DeepLink { get; private set; } = null!;

    /// <summary>Scenes without services make them and never start them.</summary>
    internal void MakeModules() => modules =
    [
        RemoteLog = new(this),
        Preferences = new(this),
        ServerError = new(this),
        Groups = new(this),
        ServerTime = new(this),
        Timer = new(this),
        ServerNotification = new(this),
        ServerNotices = new(this),
        ServerEvents = new(this),
        Leaderboard = new(this),
        Stamp = new(this),
        OfflineReward = new(this),
        Mailbox = new(this),
        Chat = new(this),
        UI = new(this),
        Product = new(this),
        Dialogue = new(this),
        Membership = new(this),
        Guide = new(this),
        Dimension = new(this),
        GameStage = new(this),
        GameSlot = new(this),
        Character = new(this),
        Item = new(this),
        Artifact = new(this),
        Collectible = new(this),
        Market = new(this),
        Popup = new(this),
        Platform = new(this),
        Advertisement = new(this),
        PushMessage = new(this),
        Arena = new(this),
        Roguelike = new(this),
        BinaryBuffer = new(this),
        DeepLink = new(this),
    ];

    private void RemoveModules()
    {
        foreach (var module in modules) module.Deinitialize();
        modules = [];
    }
}
