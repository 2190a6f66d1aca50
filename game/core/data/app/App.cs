using Corvane.EngineTools.Components;
using Corvane.Halcyte.AppStates;
using Corvane.Halcyte.Assets;

namespace Corvane.Halcyte.AppComponents;

/// <summary>
/// The root of the running game. It runs the start-up and holds the objects that the title provides to the core. It exists as long as the
/// process.
/// </summary>
public sealed class App : AbstractSingleton<App>
{
    /// <summary>Receives all analytics events; without it none are sent.</summary>
    [Authored] public AbstractAnalyticsEventLogger? analyticsEventLogger;

    /// <summary>Templates of the pools that are created at the start.</summary>
    [Authored] public SceneObject[] sceneObjectBanks = [];

    /// <summary>Templates of further objects that are created at the start and kept.</summary>
    [Authored] public SceneObject[] persistantObjects = [];

    /// <summary>Paths of further templates; their objects are created last.</summary>
    [Authored] public string[] paths = [];

    /// <summary>Prepares tools for developers; may be left out.</summary>
    [Authored] public AbstractHalcyteManager? applicationValidator;

    /// <summary>Waits until the server admits the player, and tells the player when it doesn't.</summary>
    [Authored(Required = true)] public AbstractHalcyteManager serverValidator;

    /// <summary>Asks the player for agreements and consents.</summary>
    [Authored(Required = true)] public AbstractHalcyteManager agreementsValidator;

    /// <summary>Signs the player in.</summary>
    [Authored(Required = true)] public AbstractHalcyteManager authenticator;

    /// <summary>Creates the modules of all features.</summary>
    [Authored(Required = true)] public AbstractHalcyteManager managerInitializer;

    /// <summary>Loads and saves the player's data.</summary>
    [Authored(Required = true)] public AbstractHalcyteGameDataHandler backEndDataHandler;

    /// <summary>Provides what new players get, and corrections of older accounts' data.</summary>
    [Authored(Required = true)] public AbstractHalcyteDefaults defaults;

    /// <summary>Template of the intro before the first play.</summary>
    [Authored(Required = true)] public AbstractHalcyteIntroPlayer introPlayerPrefab;

    /// <summary>Ends the program.</summary>
    [Authored(Required = true)] public AbstractAppQuitter appQuitter;

    /// <summary>The player's profile.</summary>
    [Authored(Required = true)] public AbstractAccountData accountData;

    /// <summary>Shows a short message to the player.</summary>
    [Authored] public AbstractStringSetterAsset? systemMessagePlayer;

    /// <summary>Conditions under which casts of skills show particles and play sounds.</summary>
    [Authored] public DirectionSettings skillCastingDirection = new();

    /// <summary>Conditions under which skills show particles and play sounds when they have selected their targets.</summary>
    [Authored] public DirectionSettings skillFiringDirection = new();

    /// <summary>Conditions under which hits of skills show particles and play sounds.</summary>
    [Authored] public DirectionSettings skillImpactDirection = new();

    private bool _hasFailed;

    /// <summary>Raised when the player starts the game from the title screen.</summary>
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

    /// <summary>Whether the start-up is finished. Automatic saving, clocks and preferences run from then on.</summary>
    public bool IsPlaying => CurrentState?.Id == nameof(AppPlaying);

    public int ProgressTotal => StateMachine == null ? 1 : Math.Max(1, StateMachine.AvailableStates.Count - 1);

    public int ProgressCurrent => CurrentState == null ? 0 : CurrentState.Index + 1;

    /// <summary>Progress of the start-up (0 to 1).</summary>
    public float ProgressNormal => ProgressCurrent / (float)ProgressTotal;

    public string ProgressMessageKey => CurrentState?.ProgressMessageKey ?? "";

    public void Play() => OnPlayEvent?.Invoke();

    public void Quit() => appQuitter.Invoke();

    /// <summary>Tells the player that something necessary couldn't be loaded. Closing the message ends the program.</summary>
    internal void OnLoadingFailed()
    {
        var hub = SettingHub.Essential;
        hub.OpenPreparationAlertPopup(Localization.Get(hub.loadFailedTitleKey), Localization.Get(hub.loadFailedBodyKey), Quit, false, true);
    }

    public void InitializeAppStateMachine()
    {
        // Assigned before the first state is entered, because that state may move on to the next one at once.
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

    /// <summary>Conditions under which one kind of skill effects shows particles and plays sounds.</summary>
    public sealed class DirectionSettings
    {
        /// <summary>Whether particles depend on particlePermissionFlag.</summary>
        [Authored] public bool hasParticlePermission;

        /// <summary>Flag that must be on for particles. Counts only with hasParticlePermission.</summary>
        [Authored(Required = true)] public AbstractFlagAsset particlePermissionFlag;

        /// <summary>Whether sounds depend on soundPermissionFlag.</summary>
        [Authored] public bool hasSoundPermission;

        /// <summary>Flag that must be on for sounds. Counts only with hasSoundPermission.</summary>
        [Authored] public AbstractFlagAsset? soundPermissionFlag;

        public bool HasParticle => !hasParticlePermission || particlePermissionFlag.Value;

        public bool HasSound => !hasSoundPermission || soundPermissionFlag!.Value;
    }
}
