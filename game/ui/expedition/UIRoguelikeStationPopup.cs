namespace Stellan.Beta;

public readonly record struct UIRoguelikeStationRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>
/// Shown between two rooms, with the party, its finds and the doors. It stays open behind the rooms until the run is removed.
/// </summary>
public sealed class UIRoguelikeStationPopup : AbstractUIPopupCanvas<UIRoguelikeStationPopup, UIRoguelikeStationRegistry>
{
    /// <summary>Shown on all floors above the run's first one, and on the first one.</summary>
    [Authored] public RectShape? contentBody, spacingBody;

    private bool isExitClicked, isDirty;

    private static ProjectManager.RoguelikeModule Module => ProjectManager.I.Roguelike;

    /// <summary>Dispose requests don't close the popup. It closes only when the run ends.</summary>
    public override bool IsEventDisposable => false;

    public int Progress { get; private set; }

    /// <summary>Asks whether to turn back.</summary>
    public override void OnExitClick()
    {
        if (!IsActive || isExitClicked || !Module.CanEnd) return;
        isExitClicked = true;
        var room = RoguelikeRoomSaveData.CreateAbortRoom(Module.FloorIndex);
        SettingHub.I.UI.OpenConfirmPopup(room.Title, room.Description, () =>
        {
            room.Select();
            isExitClicked = false;
        }, () => isExitClicked = false, false, "Answer.TurnBack", "Answer.GoOn");
    }

    protected override void ConstructPopup()
    {
        Listen<RoguelikeNextRoomsUpdatedEvent>(OnNextRooms);
        Listen<RoguelikeSessionFinishedEvent>(OnSessionFinished);
        launchAction += () =>
        {
            isDirty = true;
            Refresh();
        };
    }

    protected override void OnFrame() => Refresh();

    private void Refresh()
    {
        if (!isDirty) return;
        isDirty = false;
        Progress = Module.Progress;
        if (contentBody != null) contentBody.Owner.ActiveSelf = Progress != 0;
        if (spacingBody != null) spacingBody.Owner.ActiveSelf = Progress == 0;
    }

    private bool OnNextRooms(RoguelikeNextRoomsUpdatedEvent _) => IsActive && (isDirty = true);

    private bool OnSessionFinished(RoguelikeSessionFinishedEvent _)
    {
        if (!IsActive) return false;
        IsActive = false;
        return true;
    }
}

/// <summary>Shows the current floor, the one where the run began, and the highest one.</summary>
public sealed class UIRoguelikeStationPopupHeader : Component, IPingReceiver
{
    /// <summary>Show the current floor, the run's first one and the highest one, counted from 1.</summary>
    [Authored] public Label? floorCurrentValue, floorStartValue, floorMaxValue;

    protected override void OnEnable() => this.Listen<RoguelikeNextRoomsUpdatedEvent>(OnNextRooms);

    protected override void OnStart() => Refresh();

    private void Refresh()
    {
        var module = ProjectManager.I.Roguelike;
        if (floorCurrentValue != null) floorCurrentValue.SetKey("Expedition.Floor", module.FloorIndex + 1);
        if (floorStartValue != null) floorStartValue.SetKey("Expedition.StartFloor", module.FloorStart + 1);
        if (floorMaxValue != null) floorMaxValue.SetKey("Expedition.Best", Math.Max(module.FloorMax, module.FloorIndex - 1) + 1);
    }

    private bool OnNextRooms(RoguelikeNextRoomsUpdatedEvent _)
    {
        Refresh();
        return true;
    }
}

/// <summary>Shows what the run has found so far.</summary>
public sealed class UIRoguelikeStationPopupInventory : Component, IPingReceiver
{
    /// <summary>Shows what was found.</summary>
    [Authored(Required = true)] public RoguelikeRewardList list;

    private bool isDirty;

    protected override void OnEnable()
    {
        this.Listen<RoguelikeRewardsUpdatedEvent>(OnRewards);
        // Beside a battle, the list is hidden while the window is narrow, and doesn't hear of new finds.
        isDirty = true;
    }

    protected override void OnFrame()
    {
        if (!isDirty) return;
        isDirty = false;
        list.Refresh(ProjectManager.I.Roguelike.Rewards);
    }

    private bool OnRewards(RoguelikeRewardsUpdatedEvent _) => isDirty = true;
}

/// <summary>Shows the party at the station.</summary>
public sealed class UIRoguelikeStationPopupParty : UIRoguelikeStationPart
{
    /// <summary>Show the party's score and the sum of its levels.</summary>
    [Authored] public Label? scoreText, levelText;

    /// <summary>Show the heroes, in the order of their places.</summary>
    [Authored] public UIRoguelikeCharacterParty[] residents = [];

    /// <summary>Shown while the party is empty.</summary>
    [Authored] public RectShape? nobody;

    /// <summary>Show the formations that the party has.</summary>
    [Authored] public UIPartyFormation[] formations = [];

    public void OnRosterClick() => SettingHub.I.UI.OpenRoguelikeRosterDisplay();

    protected override void OnEnable()
    {
        base.OnEnable();
        this.Listen<RoguelikePartyUpdatedEvent>(OnParty);
    }

    protected override void Refresh()
    {
        RoguelikeViews.ShowParty(residents, scoreText, levelText, formations);
        if (nobody != null) nobody.Owner.ActiveSelf = ProjectManager.I.Roguelike.HasEmptyParty();
    }

    private bool OnParty(RoguelikePartyUpdatedEvent _) => SetDirty();
}
