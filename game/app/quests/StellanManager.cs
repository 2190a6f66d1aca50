namespace Stellan;

/// <summary>The second host: blessings, quests and what plays by itself. It lasts as long as the program.</summary>
public sealed partial class StellanManager : AbstractSingletonComponent<StellanManager>, IPingReceiver
{
    /// <summary>Opens automatic trials.</summary>
    [Authored(Required = true)] public AbstractQuestAsset unlockTrialAutomationQuest;

    /// <summary>Where blessings and automation were kept once, and where they are now.</summary>
    [Authored(Required = true)] public UserDataDefinition fallbackDataDefinition, activeDataDefinition;

    /// <summary>The board's quests: one tab each.</summary>
    [Authored(Required = true)] public QuestCollectionAsset dailyCollection, repeatCollection, achievementCollection;

    /// <summary>Quests that no list shows.</summary>
    [Authored(Required = true)] public QuestCollectionAsset independentCollection;

    /// <summary>The arena's quests, which begin anew each season, and those of the expeditions.</summary>
    [Authored(Required = true)] public QuestCollectionAsset arenaCollection, roguelikeCollection;

    /// <summary>The quests of the events' worlds, of which one collection counts at a time.</summary>
    [Authored(Required = true)] public SelectableQuestCollectionAsset eventCollections;

    /// <summary>Keeps the progress of all quests.</summary>
    [Authored(Required = true)] public UserDataDefinition questDataDefinition;

    private readonly List<Module> modules = [];
    private BuffModule? buff;
    private QuestModule? quest;
    private AutomationModule? automation;

    /// <summary>From app ready on.</summary>
    public UserData FallbackBackendData { get; private set; } = null!;

    /// <summary>From app ready on.</summary>
    public UserData ActiveBackendData { get; private set; } = null!;

    public bool IsInitialized { get; private set; }

    /// <summary>The modules run.</summary>
    public bool IsActive { get; private set; }

    public BuffModule Buff => buff ??= new BuffModule(this);

    public QuestModule Quest => quest ??= new QuestModule(this);

    public AutomationModule Automation => automation ??= new AutomationModule(this);

    private static ProjectManager.ServerTimeModule ServerClock => ProjectManager.I.ServerTime;

    public void Initialize()
    {
        if (IsInitialized) return;
        IsInitialized = true;
        modules.AddRange([Buff, Quest, Automation]);
        foreach (var module in modules) module.Initialize();
    }

    public void Deinitialize()
    {
        if (!IsInitialized) return;
        foreach (var module in modules) module.Deinitialize();
        modules.Clear();
        (buff, quest, automation) = (null, null, null);
        IsInitialized = false;
    }

    public void Activate()
    {
        if (IsActive) return;
        IsActive = true;
        foreach (var module in modules) module.Activate();
    }

    public void Deactivate()
    {
        if (!IsActive) return;
        foreach (var module in modules) module.Deactivate();
        IsActive = false;
    }

    protected override void OnCreate()
    {
        Validate();
        if (IsValidInstance) Initialize();
    }

    protected override void OnEnable() => this.Listen<AppReadyEvent>(OnAppReady, StartOrder.Quests);

    protected override void OnFrame()
    {
        if (!IsActive) return;
        foreach (var module in modules) module.Update();
    }

    protected override void OnDisable() => Deactivate();

    protected override void OnDestroy() => Deinitialize();

    private bool OnAppReady(AppReadyEvent _)
    {
        FallbackBackendData = UserDataFactory.Instance.Instances[fallbackDataDefinition.Id];
        ActiveBackendData = UserDataFactory.Instance.Instances[activeDataDefinition.Id];
        Activate();
        return true;
    }

    /// <summary>One of the host's services. It is initialised with the host, and active from app ready on.</summary>
    public abstract class Module(StellanManager owner) : AbstractModule<StellanManager>(owner)
    {
        public abstract void Activate();

        public abstract void Deactivate();

        /// <summary>Once a frame while active.</summary>
        public virtual void Update() { }
    }
}
