namespace Stellan.Beta;

/// <summary>
/// Tells at home what has opened, one thing at a time, with the next step. It waits until nothing else lies over home and
/// all is said about how it was won; a new goal begins behind it.
/// </summary>
public sealed class UIHomeNews : Component, IPingReceiver
{
    /// <summary>Victory is seen first, and what it brought.</summary>
    private const double SecondsBefore = 2.5;

    /// <summary>What a new lane is shown by.</summary>
    [Authored(Required = true)] public Sprite lanePicture;

    private readonly Queue<GameSlot> _lanes = new();
    private readonly Queue<GameStage> _lands = new();
    private double _notBefore;

    static UIHomeNews() => World.Resetting += static () => IsPending = false;

    /// <summary>The player is at home, and will hear of something new there.</summary>
    public static bool IsPending { get; private set; }

    protected override void OnCreate()
    {
        PingSystem.Listen<GameSlotUnlockedEvent>(this, OnLaneUnlocked);
        PingSystem.Listen<GameStageUnlockedEvent>(this, OnStageUnlocked);
    }

    protected override void OnFrame()
    {
        IsPending = _lanes.Count + _lands.Count > 0;
        if (!IsPending || Clock.Seconds < _notBefore || DialogueQueue.HasLastWords || ProjectManager.I.UI is not { TargetEscape: UIToursWindow, HasBufferedCanvas: false }) return;
        var ui = SettingHub.I.UI;
        if (_lanes.TryDequeue(out var lane))
        {
            if (lane.HasCharacters) return;
            // The lane goes where the new land is: one step, not two.
            var goal = _lands.FirstOrDefault(static l => !l.HasSlot);
            _lands.Clear();
            int number = Array.FindIndex(SettingHub.I.GameSlot.tours, d => d.Id == lane.Id) + 1;
            string meaning = goal == null ? Localization.Get("Trial.LaneOpened.Body") : Localization.Get("Trial.LaneOpened.Land", NameOf(goal));
            ui.BufferNewsPopup(new UINews(goal?.Definition.Icon ?? lanePicture, Localization.Get("Trial.LaneOpened", number), meaning, "Tours.Recruit",
                () => ui.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton)));
        }
        else if (_lands.TryDequeue(out var land) && !land.HasSlot)
        {
            ui.BufferNewsPopup(new UINews(land.Definition.Icon, Localization.Get("Trial.LandOpened", NameOf(land)), Localization.Get("Trial.LandOpened.Body"), "Travel.SendTo",
                () => ui.OpenGameSlotSelectDisplay(land)));
        }
    }

    protected override void OnDisable() => IsPending = false;

    protected override void OnDestroy()
    {
        PingSystem.Unlisten<GameSlotUnlockedEvent>(this, OnLaneUnlocked);
        PingSystem.Unlisten<GameStageUnlockedEvent>(this, OnStageUnlocked);
    }

    private static string NameOf(GameStage land) => Localization.Get(land.Definition.GetLevel(0).NameKey);

    private bool OnLaneUnlocked(GameSlotUnlockedEvent e)
    {
        _notBefore = Clock.Seconds + SecondsBefore;
        // Everybody begins with the first one.
        if (Array.FindIndex(SettingHub.I.GameSlot.tours, d => d.Id == e.GameSlotId) > 0) _lanes.Enqueue(GameSlotFactory.Instance.Instances[e.GameSlotId]);
        return false;
    }

    private bool OnStageUnlocked(GameStageUnlockedEvent e)
    {
        _notBefore = Clock.Seconds + SecondsBefore;
        var stage = GameStageFactory.Instance.Instances[e.GameStageId];
        if (stage.Definition.mode is Corvane.Halcyte.GameModes.Tour && stage.LevelCleared < 0) _lands.Enqueue(stage);
        return false;
    }
}
