namespace Stellan.Beta;

/// <summary>A goal that asks for a lane: while that is closed the panel shows how near it is.</summary>
public interface ILaneGoal
{
    GameSlotDefinition Lane { get; }
}

/// <summary>Fills places of a lane.</summary>
public sealed class GameSlotAssignGuideData : AbstractGuideData, ILaneGoal
{
    /// <summary>The lane that has to be filled.</summary>
    [Authored(Required = true)] public GameSlotDefinition gameSlot;

    /// <summary>How many heroes have to stand in it.</summary>
    [Authored(Min = 1)] public int count;

    GameSlotDefinition ILaneGoal.Lane => gameSlot;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new GameSlotAssignGuide(this, instance);
}

public sealed class GameSlotAssignGuide(GameSlotAssignGuideData data, GuideAssetInstance owner) : AbstractStateGuide(owner)
{
    private int value;

    public override int Max => data.count;

    public override int Value => value;

    /// <summary>Where nobody is left to stand in the lane, somebody has to be called first.</summary>
    public override void OnNavigate()
    {
        if (!GameSlotFactory.Instance.Instances[data.gameSlot.Id].IsUnlocked || CharacterFactory.Instance.HasFree)
        {
            OpenLane(data.gameSlot.Id);
            return;
        }
        GameSlotContext.CallHeroes();
        UIMessageOverlay.ShowRefusal(CharacterFactory.Instance.deployableCharacterNotFoundMessageKey);
    }

    protected override void Watch() => CheckAfter<GameSlotSetCharacterEvent>(e => e.GameSlotId == data.gameSlot.Id);

    protected override bool IsMet() => value >= data.count;

    protected override void Check()
    {
        value = GameSlotFactory.Instance.Instances[data.gameSlot.Id].CharacterIds.Count(static id => !string.IsNullOrEmpty(id));
        base.Check();
        InvokePropertyChanged();
    }
}

/// <summary>Sends a lane out.</summary>
public sealed class GameSlotDispatchGuideData : AbstractGuideData, ILaneGoal
{
    /// <summary>The lane that has to be sent out.</summary>
    [Authored(Required = true)] public GameSlotDefinition gameSlot;

    /// <summary>Something is said at the end.</summary>
    [Authored] public bool hasClosing;

    /// <summary>The lines that are said when it is on its way.</summary>
    [Authored] public List<Dialogue> closing = [];

    GameSlotDefinition ILaneGoal.Lane => gameSlot;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new GameSlotDispatchGuide(this, instance);
}

public sealed class GameSlotDispatchGuide(GameSlotDispatchGuideData data, GuideAssetInstance owner) : AbstractStateGuide(owner)
{
    public override void OnNavigate() => OpenLane(data.gameSlot.Id);

    public override void OnAchieve()
    {
        if (data.hasClosing && data.closing.Count > 0) Screens.OpenDialogueOverlay(data.closing, null, null);
    }

    protected override void Watch() => CheckAfter<GameSlotSetStageEvent>(e => e.GameSlotId == data.gameSlot.Id);

    protected override bool IsMet() => GameSlotFactory.Instance.Instances[data.gameSlot.Id].HasStage;
}

/// <summary>Brings a lane's heroes to so many levels, added up.</summary>
public sealed class GameSlotLevelSumGuideData : AbstractGuideData
{
    /// <summary>The lane whose heroes are added up.</summary>
    [Authored(Required = true)] public GameSlotDefinition gameSlot;

    /// <summary>The levels as players see them, added up.</summary>
    [Authored(Min = 1)] public int total;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new GameSlotLevelSumGuide(this, instance);
}

public sealed class GameSlotLevelSumGuide(GameSlotLevelSumGuideData data, GuideAssetInstance owner) : AbstractStateGuide(owner)
{
    private int value;

    public override int Max => data.total;

    public override int Value => value;

    public override string Condition => data.gameSlot.Id;

    private IEnumerable<Character> Heroes => GameSlotFactory.Instance.Instances[data.gameSlot.Id].CharacterIds
        .Select(static id => CharacterFactory.Instance.Instances.GetValueOrDefault(id ?? "")).OfType<Character>();

    /// <summary>Whose turn it is: the lowest of those below their limit, then of those whose grade lets it be raised.</summary>
    public Character? Next => Heroes.OrderBy(static h => !CharacterLevelUpTools.IsLevelMost(h) ? 0 : !CharacterLimitLevelUpTools.IsLimitLevelMost(h) ? 1 : 2).ThenBy(static h => h.Level).FirstOrDefault();

    /// <summary>A party of the arena has no lane: whose turn it is shows himself, and without heroes the arena opens.</summary>
    public override void OnNavigate()
    {
        if (!SettingHub.I.arena.slots.Contains(data.gameSlot)) OpenLane(data.gameSlot.Id);
        else if (Next is { } hero) Screens.OpenCharacterDetailPopup(hero, null);
        else
        {
            OpenWorld()?.MoveToArena();
            Screens.OpenArenaLobbyPopup();
        }
    }

    protected override void Watch()
    {
        CheckAfter<CharacterLevelChangedEvent>(e => IsHere(e.CharacterId));
        CheckAfter<GameSlotSetCharacterEvent>(e => e.GameSlotId == data.gameSlot.Id);
    }

    protected override bool IsMet() => value >= data.total;

    protected override void Check()
    {
        value = Heroes.Sum(static h => h.Level + 1);
        base.Check();
        InvokePropertyChanged();
    }

    private bool IsHere(string heroId) => GameSlotFactory.Instance.Instances[data.gameSlot.Id].CharacterIds.Contains(heroId);
}
