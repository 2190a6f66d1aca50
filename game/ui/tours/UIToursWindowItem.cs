namespace Stellan.Beta;

/// <summary>A lane's card: where its party fights and how it stands.</summary>
public sealed class UIToursWindowItem : Component, IPingReceiver
{
    /// <summary>Of a lane that isn't open yet, at least.</summary>
    public const float LeastClosedHeight = 96;

    private const int TrackedCards = 8;
    private const int TrackersPerCard = 3;

    /// <summary>A little less than a land's picture: its own edge must never be seen.</summary>
    private const float LandHeight = 322;

    /// <summary>So much of it holds the tallest boss, the bars at his feet and a number over him.</summary>
    private const float FightHeight = 288;

    /// <summary>At which it is as wide as a card.</summary>
    private const float LeastLandScale = 0.8f;

    /// <summary>From the last hero to the third foe.</summary>
    private const float BattleWidth = 984;

    /// <summary>Shows the lane to everything below it.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    /// <summary>The lane's place and its trials.</summary>
    [Authored(Required = true)] public RectShape header;

    /// <summary>The place in which the lane's battle is seen.</summary>
    [Authored(Required = true)] public RectShape picture;

    /// <summary>Stands there until the lane opens.</summary>
    [Authored(Required = true)] public RectShape closed;

    /// <summary>The land that opens with the lane.</summary>
    [Authored(Required = true)] public RectShape closedLand;

    /// <summary>What opens the lane.</summary>
    [Authored(Required = true)] public SceneObject condition;

    /// <summary>Counts the battle's time down.</summary>
    [Authored(Required = true)] public UITrialPopupTimer timer;

    /// <summary>Sends the party out that stands by. While the lanes rest for another fight there is nothing to send: they go on by themselves.</summary>
    [Authored(Required = true)] public SceneObject send;

    /// <summary>Guides point here while nobody fights.</summary>
    [Authored] public UIGuideOverlayTracker? recruitTracker;

    /// <summary>Guides point here while there is no stage.</summary>
    [Authored] public UIGuideOverlayTracker? noStageDetailTracker;

    /// <summary>Guides point here while the party fights.</summary>
    [Authored] public UIGuideOverlayTracker? liveDetailTracker;

    private bool _isInitialized;

    public int Index { get; private set; }

    public RectShape Rect => (RectShape)Transform;

    /// <summary>Of the card without its picture.</summary>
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

    /// <summary>A lower picture shows less of the sky, and smaller fighters only when that is gone. A higher one shows them larger as long as all have room; then the land grows.</summary>
    public void SetPictureHeight(float height)
    {
        float seen = Math.Max(Math.Clamp(height, FightHeight, LandHeight), height * BattleWidth / picture.Size.X);
        GameSlot?.Camera?.See(seen / 2, Math.Max(0, seen - LandHeight) / 2);
        GameSlot?.Theme?.Grow(Math.Max(1, seen / LandHeight), seen * picture.Size.X / height);
        if (picture.Size.Y != height) picture.Size = picture.Size with { Y = height };
    }

    /// <summary>A closed lane shows more or less of the land that opens with it.</summary>
    public void SetClosedHeight(float height)
    {
        if (closed.Size.Y == height) return;
        closed.Size = closed.Size with { Y = height };
        float scale = Math.Max(LeastLandScale, height / LandHeight);
        closedLand.Scale = new Vector3(scale, scale, 1);
    }

    /// <summary>The battle's time is up.</summary>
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
