namespace Stellan.Beta;

/// <summary>A lane's card, which shows where the party fights and how it gets on.</summary>
public sealed class UIToursWindowItem : Component, IPingReceiver
{
    /// <summary>Lowest height of the land's picture on the card of a closed lane.</summary>
    public const float LeastClosedHeight = 96;

    private const int TrackedCards = 8;
    private const int TrackersPerCard = 3;

    /// <summary>
    /// Height of a land's picture that can be shown. It is a little less than the whole picture, whose edge must never be visible.
    /// </summary>
    private const float LandHeight = 322;

    /// <summary>Height that shows the tallest boss, the bars at his feet and a number above him.</summary>
    private const float FightHeight = 288;

    /// <summary>Scale at which a land's picture is as wide as a card.</summary>
    private const float LeastLandScale = 0.8f;

    /// <summary>Width of a battle, from the last hero to the third foe.</summary>
    private const float BattleWidth = 984;

    /// <summary>Provides the lane to everything below it.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    /// <summary>Shows the lane's place and its trials.</summary>
    [Authored(Required = true)] public RectShape header;

    /// <summary>The area in which the lane's battle is visible.</summary>
    [Authored(Required = true)] public RectShape picture;

    /// <summary>Shown until the lane opens.</summary>
    [Authored(Required = true)] public RectShape closed;

    /// <summary>Shows the land that opens with the lane.</summary>
    [Authored(Required = true)] public RectShape closedLand;

    /// <summary>Says what opens the lane.</summary>
    [Authored(Required = true)] public SceneObject condition;

    /// <summary>Counts down the battle's time.</summary>
    [Authored(Required = true)] public UITrialPopupTimer timer;

    /// <summary>
    /// Sends a waiting party into battle. Hidden while the lanes are paused for another fight, because they continue by themselves.
    /// </summary>
    [Authored(Required = true)] public SceneObject send;

    /// <summary>Guides point here while the lane has no heroes.</summary>
    [Authored] public UIGuideOverlayTracker? recruitTracker;

    /// <summary>Guides point here while the lane has no stage.</summary>
    [Authored] public UIGuideOverlayTracker? noStageDetailTracker;

    /// <summary>Guides point here while the party fights.</summary>
    [Authored] public UIGuideOverlayTracker? liveDetailTracker;

    private bool _isInitialized;

    public int Index { get; private set; }

    public RectShape Rect => (RectShape)Transform;

    /// <summary>Height of the card without its picture.</summary>
    public float FrameHeight
    {
        get
        {
            var edges = Get<VerticalGroup>()!.Padding;
            return header.Size.Y + edges.Top + edges.Bottom;
        }
    }

    public GameSlotDefinition? GameSlotDefinition => contextHolder.Definition;

    public GameSlot? GameSlot => contextHolder.GameSlot;

    public void Initialize(GameSlotDefinition definition)
    {
        if (_isInitialized) Log.Warning("UIToursWindowItem is already initialized.");
        _isInitialized = true;
        Index = SettingHub.I.GameSlot.GetTourNumber(definition.Id) - 1;
        contextHolder.SetContext(definition);
        StartTimer();
        if (Index is < 0 or >= TrackedCards) return;
        SetTracker(recruitTracker, TrackerType.ToursFirstSlotNoCharacter);
        SetTracker(noStageDetailTracker, TrackerType.ToursFirstSlotNoStage);
        SetTracker(liveDetailTracker, TrackerType.ToursFirstSlotConquering);
    }

    public void Deinitialize()
    {
        if (!_isInitialized) Log.Warning("UIToursWindowItem is not initialized.");
        _isInitialized = false;
        contextHolder.RemoveContext();
        timer.StopTimer();
    }

    /// <summary>
    /// Sets the height of the battle's picture. A lower one shows less of the sky, and only then smaller fighters. A higher one shows
    /// larger fighters as long as all of them fit, and then enlarges the land.
    /// </summary>
    public void SetPictureHeight(float height)
    {
        float seen = Math.Max(Math.Clamp(height, FightHeight, LandHeight), height * BattleWidth / picture.Size.X);
        GameSlot?.Camera?.See(seen / 2, Math.Max(0, seen - LandHeight) / 2);
        GameSlot?.Theme?.Grow(Math.Max(1, seen / LandHeight), seen * picture.Size.X / height);
        if (picture.Size.Y != height) picture.Size = picture.Size with { Y = height };
    }

    /// <summary>Sets how much the card of a closed lane shows of the land that opens with it.</summary>
    public void SetClosedHeight(float height)
    {
        if (closed.Size.Y == height) return;
        closed.Size = closed.Size with { Y = height };
        float scale = Math.Max(LeastLandScale, height / LandHeight);
        closedLand.Scale = new Vector3(scale, scale, 1);
    }

    /// <summary>Ends the battle, because its time is up.</summary>
    public void SetTimeout() => GameSlot?.Manager?.SetTimeOut();

    protected override void OnEnable()
    {
        if (GameSlot != null) StartTimer();
        this.Listen<GameSlotPlayStartedEvent>(OnPlayStarted);
        this.Listen<GameSlotPlayStoppedEvent>(OnPlayStopped);
    }

    protected override void OnFrame() => send.ActiveSelf = GameSlot is not { Owner.IsActive: false };

    private void StartTimer() => timer.SetTimer(contextHolder.Context?.TargetStageLevel);

    private void SetTracker(UIGuideOverlayTracker? tracker, TrackerType first)
    {
        if (tracker != null) tracker.type = first + TrackersPerCard * Index;
    }

    private bool OnPlayStarted(GameSlotPlayStartedEvent message)
    {
        if (!IsFighting(message.GameSlotId)) return false;
        StartTimer();
        return true;
    }

    private bool OnPlayStopped(GameSlotPlayStoppedEvent message)
    {
        if (!IsFighting(message.GameSlotId)) return false;
        timer.StopTimer();
        return true;
    }

    private bool IsFighting(string slotId) => GameSlot is { HasStage: true, HasManager: true } slot && slot.Id == slotId;
}
