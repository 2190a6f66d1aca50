/*
 * Creates one instance of each module and keeps it twice: in a typed property, through which other
 * code reaches it, and in the modules array, which StartUp and OnDestroy loop over. The
 * constructor fills both in a single expression. A new module therefore needs a property and an
 * entry in that list, at the place where its Initialize should run.
 */
namespace Wendmoor.Fablewick;

// The modules. They are created at once but do nothing before they are initialised. That happens in this order, which also determines the
// order of their handlers.
public sealed partial class ProjectManager
{
    /// <summary>
    /// OnDestroy goes through it in the same direction as StartUp, not in reverse, so a module's
    /// Deinitialize can't count on earlier modules still being active.
    /// </summary>
    private readonly AbstractModule[] modules;

    public RemoteLogModule RemoteLog { get; }
    public PreferencesModule Preferences { get; }
    public ServerErrorModule ServerError { get; }
    public GroupsModule Groups { get; }
    public ServerTimeModule ServerTime { get; }
    public TimerModule Timer { get; }
    public ServerNotificationModule ServerNotification { get; }
    public ServerNoticesModule ServerNotices { get; }
    public ServerEventsModule ServerEvents { get; }
    public LeaderboardModule Leaderboard { get; }
    public StampModule Stamp { get; }
    public OfflineRewardModule OfflineReward { get; }
    public MailboxModule Mailbox { get; }
    public ChatModule Chat { get; }
    public UIModule UI { get; }
    public ProductModule Product { get; }
    public DialogueModule Dialogue { get; }
    public MembershipModule Membership { get; }
    public GuideModule Guide { get; }
    public DimensionModule Dimension { get; }
    public GameStageModule GameStage { get; }
    public GameSlotModule GameSlot { get; }
    public CharacterModule Character { get; }
    public ItemModule Item { get; }
    /// <summary>
    /// This module and Preferences both add an Update handler in Initialize. Preferences stands
    /// earlier in the list, so its Update runs first in each frame.
    /// </summary>
    public ArtifactModule Artifact { get; }
    public CollectibleModule Collectible { get; }
    public MarketModule Market { get; }
    public PopupModule Popup { get; }
    public PlatformModule Platform { get; }
    public AdvertisementModule Advertisement { get; }
    public PushMessageModule PushMessage { get; }
    public ArenaModule Arena { get; }
    public RoguelikeModule Roguelike { get; }
    public BinaryBufferModule BinaryBuffer { get; }
    public DeepLinkModule DeepLink { get; }

    /// <summary>
    /// Each entry is an assignment whose value is the new module, so it sets the property and fills
    /// the array. Entries are evaluated from top to bottom: while ServerError is created, RemoteLog
    /// and Preferences are set, but Groups is still null, and so is modules itself, which is
    /// assigned last.
    /// </summary>
    public ProjectManager() => modules =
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
}
