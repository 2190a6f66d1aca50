namespace Stellan;

/// <summary>Runs the blessings, the quests and the automatic features. Exists as long as the program.</summary>
public sealed partial class StellanManager : AbstractSingletonComponent<StellanManager>, IPingReceiver
{
    /// <summary>The quest that unlocks automatic trials.</summary>
    [Authored(Required = true)] public AbstractQuestAsset unlockTrialAutomationQuest;

    /// <summary>The storages of blessings and automatic features. The first one is older and only read.</summary>
    [Authored(Required = true)] public UserDataDefinition fallbackDataDefinition, activeDataDefinition;

    /// <summary>The quests of the quest board, one collection for each tab.</summary>
    [Authored(Required = true)] public QuestCollectionAsset dailyCollection, repeatCollection, achievementCollection;

    /// <summary>Quests that aren't in any list.</summary>
    [Authored(Required = true)] public QuestCollectionAsset independentCollection;

    /// <summary>The quests of the arena, which start anew each season, and those of the expeditions.</summary>
    [Authored(Required = true)] public QuestCollectionAsset arenaCollection, roguelikeCollection;

    /// <summary>The quests of the events. Only one collection is active at a time.</summary>
    [Authored(Required = true)] public SelectableQuestCollectionAsset eventCollections;

    /// <summary>The storage of the progress of all quests.</summary>
    [Authored(Required = true)] public UserDataDefinition questDataDefinition;

    private readonly List<Module> modules = [];
    private BuffModule? buff;
    private QuestModule? quest;
    private AutomationModule? automation;

    /// <summary>The older storage. Available from <see cref="AppReadyEvent"/> on.</summary>
    public UserData FallbackBackendData { get; private set; } = null!;

    /// <summary>The current storage. Available from <see cref="AppReadyEvent"/> on.</summary>
    public UserData ActiveBackendData { get; private set; } = null!;

    public bool IsInitialized { get; private set; }

    /// <summary>Whether the modules are active.</summary>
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

    /// <summary>A module, which is initialised together with the manager and active from <see cref="AppReadyEvent"/> on.</summary>
    public abstract class Module(StellanManager owner) : AbstractModule<StellanManager>(owner)
    {
        public abstract void Activate();

        public abstract void Deactivate();

        /// <summary>Called once per frame while the module is active.</summary>
        public virtual void Update() { }
    }
}
