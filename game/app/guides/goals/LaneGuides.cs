namespace Stellan.Beta;

/// <summary>A goal that needs a lane. While the lane is locked, the panel shows how close the player is to unlocking it.</summary>
public interface ILaneGoal
{
    GameSlotDefinition Lane { get; }
}

/// <summary>Task: fill places of a lane.</summary>
public sealed class GameSlotAssignGuideData : AbstractGuideData, ILaneGoal
{
    /// <summary>The lane.</summary>
    [Authored(Required = true)] public GameSlotDefinition gameSlot;

    /// <summary>Number of heroes in the lane.</summary>
    [Authored(Min = 1)] public int count;

    GameSlotDefinition ILaneGoal.Lane => gameSlot;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new GameSlotAssignGuide(this, instance);
}

public sealed class GameSlotAssignGuide(GameSlotAssignGuideData data, GuideAssetInstance owner) : AbstractStateGuide(owner)
{
    private int value;

    public override int Max => data.count;

    public override int Value => value;

    /// <summary>Opens the lane. If no hero is free to join it, leads the player to the summoning first.</summary>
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

/// <summary>Task: send out a lane.</summary>
public sealed class GameSlotDispatchGuideData : AbstractGuideData, ILaneGoal
{
    /// <summary>The lane.</summary>
    [Authored(Required = true)] public GameSlotDefinition gameSlot;

    /// <summary>Whether <see cref="closing"/> is read at the end.</summary>
    [Authored] public bool hasClosing;

    /// <summary>The lines after the lane has been sent out.</summary>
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

/// <summary>Task: raise the heroes of a lane until their levels add up to a total.</summary>
public sealed class GameSlotLevelSumGuideData : AbstractGuideData
{
    /// <summary>The lane.</summary>
    [Authored(Required = true)] public GameSlotDefinition gameSlot;

    /// <summary>Sum of the levels, which count from 1 as players see them.</summary>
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

    /// <summary>
    /// The hero to raise next: the one with the lowest level among those below their limit, or else among those whose limit can be raised.
    /// </summary>
    public Character? Next => Heroes
        .OrderBy(static h => !CharacterLevelUpTools.IsLevelMost(h) ? 0 : !CharacterLimitLevelUpTools.IsLimitLevelMost(h) ? 1 : 2).ThenBy(static h => h.Level).FirstOrDefault();

    /// <summary>
    /// Opens the lane. The arena's lanes have no page, so the next hero's page opens instead, or the arena if there is no hero.
    /// </summary>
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
