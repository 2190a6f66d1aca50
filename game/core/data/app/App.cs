using Corvane.EngineTools.Components;
using Corvane.Halcyte.AppStates;

namespace Corvane.Halcyte.AppComponents;

/// <summary>
/// The root of the running game: walks the start-up states and holds what the title plugs into the core. Lives as long
/// as the process.
/// </summary>
public sealed class App : AbstractSingleton<App>
{
    /// <summary>Gets every event that is counted; nothing is counted without it.</summary>
    [Authored] public AbstractAnalyticsEventLogger? analyticsEventLogger;

    /// <summary>Pools made at start.</summary>
    [Authored] public SceneObject[] sceneObjectBanks = [];

    /// <summary>Further objects made at start and kept.</summary>
    [Authored] public SceneObject[] persistantObjects = [];

    /// <summary>Templates by their paths, made last.</summary>
    [Authored] public string[] paths = [];

    /// <summary>Readies what developers need. May be left out.</summary>
    [Authored] public AbstractHalcyteManager? applicationValidator;

    /// <summary>Waits until the server lets players in, and says so when it doesn't.</summary>
    [Authored(Required = true)] public AbstractHalcyteManager serverValidator;

    /// <summary>Asks for agreements and consents.</summary>
    [Authored(Required = true)] public AbstractHalcyteManager agreementsValidator;

    /// <summary>Signs the player in.</summary>
    [Authored(Required = true)] public AbstractHalcyteManager authenticator;

    /// <summary>Builds the service host.</summary>
    [Authored(Required = true)] public AbstractHalcyteManager managerInitializer;

    /// <summary>Loads and saves the player's data.</summary>
    [Authored(Required = true)] public AbstractHalcyteGameDataHandler backEndDataHandler;

    /// <summary>What new players get, and repairs of old accounts.</summary>
    [Authored(Required = true)] public AbstractHalcyteDefaults defaults;

    /// <summary>Played once in each run, before the game itself.</summary>
    [Authored(Required = true)] public AbstractHalcyteIntroPlayer introPlayerPrefab;

    /// <summary>Ends the program.</summary>
    [Authored(Required = true)] public AbstractAppQuitter appQuitter;

    /// <summary>The player's profile.</summary>
    [Authored(Required = true)] public AbstractAccountData accountData;

    /// <summary>Shows a short message by its text key.</summary>
    [Authored] public AbstractStringSetterAsset? systemMessagePlayer;

    /// <summary>Whether skills show what casting them looks like.</summary>
    [Authored] public DirectionSettings skillCastingDirection = new();

    /// <summary>Whether skills show what firing them looks like.</summary>
    [Authored] public DirectionSettings skillFiringDirection = new();

    /// <summary>Whether skills show their impacts.</summary>
    [Authored] public DirectionSettings skillImpactDirection = new();

    private bool _hasFailed;

    /// <summary>The player asked to play.</summary>
    public event Action? OnPlayEvent;

    public AbstractAnalyticsEventLogger? AnalyticsEventLogger => analyticsEventLogger;
    public IReadOnlyList<SceneObject> SceneObjectBanks => sceneObjectBanks;
    public IReadOnlyList<SceneObject> PersistantObjects => persistantObjects;
    public IReadOnlyList<string> Paths => paths;
    public AbstractHalcyteManager ServerValidator => serverValidator;
    public AbstractHalcyteManager AgreementsValidator => agreementsValidator;
    public AbstractHalcyteManager Authenticator => authenticator;
    public AbstractHalcyteManager ManagerInitializer => managerInitializer;
    public AbstractHalcyteGameDataHandler BackEndDataHandler => backEndDataHandler;
    public AbstractHalcyteDefaults Defaults => defaults;
    public AbstractHalcyteIntroPlayer IntroPlayerPrefab => introPlayerPrefab;
    public AbstractAccountData AccountData => accountData;
    public AbstractStringSetterAsset? SystemMessagePlayer => systemMessagePlayer;
    public DirectionSettings SkillCastingDirection => skillCastingDirection;
    public DirectionSettings SkillFiringDirection => skillFiringDirection;
    public DirectionSettings SkillImpactDirection => skillImpactDirection;

    public AppStateMachine? StateMachine { get; set; }

    public AbstractAppState? CurrentState => StateMachine?.CurrentState as AbstractAppState;

    public bool IsReady => CurrentState?.Id == nameof(AppReady);

    /// <summary>Start-up is over: automatic saving, clocks and preferences run from here on.</summary>
    public bool IsPlaying => CurrentState?.Id == nameof(AppPlaying);

    public int ProgressTotal => StateMachine == null ? 1 : Math.Max(1, StateMachine.AvailableStates.Count - 1);

    public int ProgressCurrent => CurrentState == null ? 0 : CurrentState.Index + 1;

    /// <summary>1 when the player can play.</summary>
    public float ProgressNormal => ProgressCurrent / (float)ProgressTotal;

    public string ProgressMessageKey => CurrentState?.ProgressMessageKey ?? "";

    public void Play() => OnPlayEvent?.Invoke();

    public void Quit() => appQuitter.Invoke();

    /// <summary>Something that the game needs could not be loaded. The way out ends the program.</summary>
    internal void OnLoadingFailed()
    {
        var hub = SettingHub.Essential;
        hub.OpenPreparationAlertPopup(Localization.Get(hub.loadFailedTitleKey), Localization.Get(hub.loadFailedBodyKey), Quit, false, true);
    }

    public void InitializeAppStateMachine()
    {
        // Known before it enters its first state, which may move on at once.
        StateMachine = new AppStateMachine(this);
        StateMachine.Begin();
    }

    public void UpdateAppStateMachine()
    {
        if (_hasFailed) return;
        try
        {
            StateMachine?.Update();
        }
        catch (Exception e) when (!IsPlaying)
        {
            _hasFailed = true;
            Log.Exception(e, $"[{nameof(App)}.{nameof(UpdateAppStateMachine)}] {CurrentState?.Id}");
            OnLoadingFailed();
        }
    }

    protected override void OnAwakeRoutine()
    {
        InitializeAppStateMachine();
        OnUpdateDelegate += UpdateAppStateMachine;
    }

    protected override void OnQuit() =>
        analyticsEventLogger?.SendEventV2(EventData.EventNames.AppQuit, [new EventData(EventData.ParamNames.Method, "OnApplicationQuit")]);

    /// <summary>Whether one kind of skill visuals is shown and heard.</summary>
    public sealed class DirectionSettings
    {
        /// <summary>Particles need the flag below.</summary>
        [Authored] public bool hasParticlePermission;

        /// <summary>While it is off, no particles are shown; counts only with hasParticlePermission.</summary>
        [Authored(Required = true)] public AbstractFlagAsset particlePermissionFlag;

        /// <summary>Sounds need the flag below.</summary>
        [Authored] public bool hasSoundPermission;

        /// <summary>While it is off, nothing is heard; counts only with hasSoundPermission.</summary>
        [Authored] public AbstractFlagAsset? soundPermissionFlag;

        public bool HasParticle => !hasParticlePermission || particlePermissionFlag.Value;

        public bool HasSound => !hasSoundPermission || soundPermissionFlag!.Value;
    }
}
