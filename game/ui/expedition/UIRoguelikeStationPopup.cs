namespace Stellan.Beta;

public readonly record struct UIRoguelikeStationRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Between two rooms: the party, what it has found, and the doors. It lies below the rooms until the run is put away.</summary>
public sealed class UIRoguelikeStationPopup : AbstractUIPopupCanvas<UIRoguelikeStationPopup, UIRoguelikeStationRegistry>
{
    /// <summary>Shown above the first floor of the run, and on it.</summary>
    [Authored] public RectShape? contentBody, spacingBody;

    private bool isExitClicked, isDirty;

    private static ProjectManager.RoguelikeModule Module => ProjectManager.I.Roguelike;

    /// <summary>Nothing but the run's end takes it away.</summary>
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

/// <summary>The floors: where the party stands, where it began, and the highest one.</summary>
public sealed class UIRoguelikeStationPopupHeader : Component, IPingReceiver
{
    /// <summary>The floor now, at the run's beginning, and the highest, as players count.</summary>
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

/// <summary>What was found so far.</summary>
public sealed class UIRoguelikeStationPopupInventory : Component, IPingReceiver
{
    /// <summary>Shows what was found.</summary>
    [Authored(Required = true)] public RoguelikeRewardList list;

    protected override void OnEnable() => this.Listen<RoguelikeRewardsUpdatedEvent>(OnRewards);

    protected override void OnStart() => list.Refresh(ProjectManager.I.Roguelike.Rewards);

    private bool OnRewards(RoguelikeRewardsUpdatedEvent _)
    {
        list.Refresh(ProjectManager.I.Roguelike.Rewards);
        return true;
    }
}

/// <summary>The party at the station.</summary>
public sealed class UIRoguelikeStationPopupParty : UIRoguelikeStationPart
{
    /// <summary>What the party is worth, and the sum of its levels.</summary>
    [Authored] public Label? scoreText, levelText;

    /// <summary>Each shows the hero at one place, in their order.</summary>
    [Authored] public UIRoguelikeCharacterParty[] residents = [];

    /// <summary>Shown while nobody is in it.</summary>
    [Authored] public RectShape? nobody;

    /// <summary>The formations that it makes.</summary>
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
