namespace Stellan.Beta;

// Further lanes, their formations and their trials.

/// <summary>Lesson: win a trial in a land.</summary>
public sealed class TrialTutorialGuideData : AbstractClosedTutorialGuideData, ILandLevelGoal
{
    /// <summary>The land.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStage;

    /// <summary>Index of the trial's level.</summary>
    [Authored(Min = 0)] public int level;

    GameStageDefinition ILandGoal.Land => gameStage;

    int ILandLevelGoal.Level => level;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new TrialTutorialGuide(this, instance);
}

public sealed class TrialTutorialGuide(TrialTutorialGuideData data, GuideAssetInstance owner) : AbstractTutorialGuide(data, owner)
{
    private GameStage Land => GameStageFactory.Instance.Instances[data.gameStage.Id];

    private int LaneIndex => FindLane(l => l.HasStage && l.StageId == data.gameStage.Id);

    public override bool HasNavigation => true;

    public override void OnNavigate() => OpenLaneOn(data.gameStage);

    /// <summary>
    /// Says the closing lines after the victory, even if the player has already taken the reward or won before the goal began.
    /// </summary>
    public override void OnAchieve() => Screens.OpenDialogueOverlay(data.closing, null, null);

    protected override void Watch() => Listen<GameStageSaveDataChangedEvent>(e =>
    {
        if (e.GameStageId != data.gameStage.Id) return false;
        if (IsMet()) Owner.Achieve();
        return true;
    });

    protected override bool IsMet() => data.gameStage.GetLevel(data.level).IsLevelCleared();

    protected override void Begin()
    {
        if (Land.LevelIndex < data.level) When(() => IsReady(Land.LevelIndex == data.level - 1 && UIToursWindow.IsValid && LaneIndex >= 0), StartText);
    }

    protected override LessonFight FindFight() => new(data.gameStage.GetLevel(data.level), Lane(SettingHub.I.GameSlot.tours[LaneIndex]).GetCharacters());

    /// <summary>Closes other screens only when the text begins, because one of them may show the last goal's reward until then.</summary>
    protected override void StartText() => Say(data.opening, FirstStep, prepare: () =>
    {
        PingSystem.Ping(this, new UICanvasDisposeRequest(CanvasType.Popup));
        PingSystem.Ping(this, new UICanvasDisposeRequest(CanvasType.Display));
    });

    protected override void FirstStep() => PointAtLane(LaneIndex, PlayTrial);

    private void PlayTrial() => Point(TrackerType.TourDetailPlayTrial);
}

/// <summary>Lesson: send out the second lane.</summary>
public sealed class SecondSlotTutorialGuideData : AbstractTutorialGuideData
{
    /// <summary>The lane, which has to be the second one on the home screen.</summary>
    [Authored(Required = true)] public GameSlotDefinition gameSlot;

    /// <summary>The lines before the land is chosen, and before the party is filled again.</summary>
    [Authored] public List<Dialogue> dispatch = [], reassign = [];

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new SecondAssignTutorialGuide(this, instance);
}

public sealed class SecondAssignTutorialGuide(SecondSlotTutorialGuideData data, GuideAssetInstance owner) : AbstractTutorialGuide(data, owner)
{
    private const int Second = 1;

    private GameSlot Slot => Lane(data.gameSlot);

    protected override bool IsMet() => Slot is { IsUnlocked: true, HasCharacters: true, HasStage: true };

    protected override void Begin() => When(() => Slot.IsUnlocked, StartText);

    protected override void FirstStep() => PointAtLane(Second, GoOn);

    private void GoOn()
    {
        if (!Slot.HasCharacters) AutoFillFirst();
        else if (!Slot.HasStage) DispatchText();
        else Owner.Achieve();
    }

    private void AutoFillFirst() => Point(TrackerType.TourDetailAutoFill, () =>
    {
        if (Slot.HasStage) ReassignText();
        else DispatchText();
    });

    private void DispatchText() => Say(data.dispatch, TourDispatch);

    private void TourDispatch() => Point(TrackerType.TourDetailDispatch, WorldSecondStage, isBehind: IsOpen<UIGameStageSelectDisplay>);

    /// <summary>Points at a free land, because another lane would otherwise have to leave it.</summary>
    private void WorldSecondStage()
    {
        if (IsFree(Second)) PointAtLand(TrackerType.GameStageSelectSecondDungeon, 0, ReassignText);
        else if (IsFree(0)) PointAtLand(TrackerType.GameStageSelectFirstDungeon, 0, ReassignText);

        static bool IsFree(int land) => !GameStageFactory.Instance.Instances[SettingHub.I.GameStage.gameStages[land]!.Id].HasSlot;
    }

    private void ReassignText()
    {
        Owner.SaveNow();
        if (CanFill(Slot)) Say(data.reassign, ReAutoFill);
        else Owner.Achieve();
    }

    private void ReAutoFill() => Point(TrackerType.TourDetailAutoFill, Owner.Achieve);
}

/// <summary>Lesson: look at the formation of a full party.</summary>
public sealed class FormationTutorialGuideData : AbstractClosedTutorialGuideData
{
    public override AbstractGuide GetScript(GuideAssetInstance instance) => new FormationTutorialGuide(this, instance);
}

public sealed class FormationTutorialGuide(FormationTutorialGuideData data, GuideAssetInstance owner) : AbstractTutorialGuide(data, owner)
{
    private static int LaneIndex => FindLane(static l => !l.HasEmptySlot);

    protected override void Begin()
    {
        if (LaneIndex >= 0) StartText();
        else Explain();
    }

    protected override void FirstStep() => PointAtLane(LaneIndex, RaceFormation);

    private void RaceFormation() => Point(TrackerType.TourDetailRaceFormation, () =>
    {
        Owner.Achieve();
        Say(data.closing);
    });
}

/// <summary>Lesson: challenge the guardian of a land.</summary>
public sealed class GuardianTutorialGuideData : AbstractTutorialGuideData, ILandLevelGoal
{
    /// <summary>The guardians' stage, and the land in which a lane has to fight.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStage, slotStage;

    /// <summary>Index of the guardian's level in the guardians' stage.</summary>
    [Authored(Min = 0)] public int level;

    GameStageDefinition ILandGoal.Land => slotStage;

    int ILandLevelGoal.Level => slotStage.LevelLimit;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new GuardianTutorialGuide(this, instance);
}

public sealed class GuardianTutorialGuide(GuardianTutorialGuideData data, GuideAssetInstance owner) : AbstractTutorialGuide(data, owner)
{
    private int LaneIndex => FindLane(l => l.HasStage && l.StageId == data.slotStage.Id);

    private bool IsAtGuardian => FindOpen<UITrialDetailDisplay>()?.StageLevel.StageId == data.gameStage.Id;

    /// <summary>Whether the guardian can be challenged, which is possible after the land's last level.</summary>
    private bool IsDue => GameStageFactory.Instance.Instances[data.gameStage.Id].IsUnlocked && LaneIndex >= 0;

    protected override bool IsMet() => data.gameStage.GetLevel(data.level).IsLevelCleared();

    protected override void Begin()
    {
        if (!IsDue) Explain();
        When(() => IsReady(IsDue), StartText);
        When(IsMet, Owner.Achieve);
    }

    protected override LessonFight FindFight() => LessonFight.At(data.gameStage, data.level);

    protected override void FirstStep() => PointAtLane(LaneIndex, PlayConquer);

    private void PlayConquer() => Point(TrackerType.TourDetailPlayConquer, () => TrialDetailAutoFill(Owner.Achieve), isBehind: () => IsAtGuardian);
}

/// <summary>Lesson: send a lane to a far land.</summary>
public sealed class ThirdDispatchTutorialGuideData : AbstractTutorialGuideData
{
    /// <summary>The land.</summary>
    [Authored(Required = true)] public GameStageDefinition targetStage;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new ThirdDispatchTutorialGuide(this, instance);
}

public sealed class ThirdDispatchTutorialGuide(ThirdDispatchTutorialGuideData data, GuideAssetInstance owner) : AbstractTutorialGuide(data, owner)
{
    /// <summary>Index of a lane that has conquered its land, or else of any lane that fights.</summary>
    private static int LaneIndex => FindLane(static l => l.GetStage() is { IsConquered: true }) is >= 0 and var idle ? idle : FindLane(static l => l is { HasStage: true, HasCharacters: true });

    protected override bool IsMet() =>
        GameStageFactory.Instance.Instances[data.targetStage.Id].IsConquered || GameSlotFactory.Instance.Instances.Values.Any(s => s.StageId == data.targetStage.Id);

    protected override void Begin()
    {
        if (LaneIndex >= 0) StartText();
        else Explain();
    }

    protected override void FirstStep() => PointAtLane(LaneIndex, TourDispatch);

    private void TourDispatch() => Point(TrackerType.TourDetailDispatch, WorldFurthestStage, isBehind: IsOpen<UIGameStageSelectDisplay>);

    private void WorldFurthestStage() => PointAtLand(TrackerType.GameStageSelectFurthestDungeon, SettingHub.I.GameStage.GetPage(data.targetStage), Owner.Achieve);
}
