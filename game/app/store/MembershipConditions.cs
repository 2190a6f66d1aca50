using Wendmoor.Fablewick.UI.EventTypes;

namespace Stellan.Beta;

/// <summary>Data of the progress that a pass counts.</summary>
public abstract class AbstractMembershipConditionData
{
    /// <summary>Whether special rewards can be taken like normal ones. Otherwise, each of them needs an advert.</summary>
    public virtual bool IsSpecialRewardDirect => true;

    public abstract AbstractMembershipCondition GetScript();
}

/// <summary>Updates the progress of a pass whenever it may have changed.</summary>
public abstract class AbstractMembershipCondition : IPingReceiver
{
    private MembershipAssetInstance? _track;
    private bool _isReady;

    public int Level { get; private set; }

    private PingSubscriptions Subscriptions => field ??= new(this);

    public void Initialize(MembershipAssetInstance track)
    {
        _track = track;
        Listen<AppReadyEvent>(OnAppReady, StartOrder.Conditions);
        OnInitialize();
    }

    public void Deinitialize()
    {
        Subscriptions.End();
        _track = null;
    }

    protected abstract void OnInitialize();

    protected void Listen<TMessage>(MessageAction<TMessage> action, long order = 0) => Subscriptions.Listen(action, order);

    protected abstract int Measure();

    /// <summary>Updates the progress. Does nothing before the player's data has been loaded.</summary>
    protected bool Evaluate()
    {
        if (!_isReady) return false;
        Level = Measure();
        _track!.Refresh();
        return true;
    }

    private bool OnAppReady(AppReadyEvent _) => (_isReady = true) && Evaluate();
}

/// <summary>Updates the progress after one kind of message.</summary>
public abstract class AbstractMembershipCondition<TMessage> : AbstractMembershipCondition
{
    protected sealed override void OnInitialize() => Listen<TMessage>(OnMessage);

    protected virtual bool IsMeant(TMessage message) => true;

    private bool OnMessage(TMessage message) => IsMeant(message) && Evaluate();
}

/// <summary>Progress: the account's level.</summary>
public sealed class AccountLevelMembershipConditionData : AbstractMembershipConditionData
{
    /// <summary>The currency whose amount is the account's level.</summary>
    [Authored(Required = true)] public CurrencyDefinition accountLevel;

    public override bool IsSpecialRewardDirect => false;

    public override AbstractMembershipCondition GetScript() => new AccountLevelMembershipCondition(this);
}

public sealed class AccountLevelMembershipCondition(AccountLevelMembershipConditionData data) : AbstractMembershipCondition<AccountLevelChanged>
{
    protected override int Measure() => CurrencyFactory.Instance.Instances[data.accountLevel.Id].Amount;
}

/// <summary>Progress: the sum of the levels won in several lands.</summary>
public sealed class ContinentProgressMembershipConditionData : AbstractMembershipConditionData
{
    /// <summary>The lands.</summary>
    [Authored] public GameStageDefinition[] stages = [];

    public override AbstractMembershipCondition GetScript() => new ContinentProgressMembershipCondition(this);
}

public sealed class ContinentProgressMembershipCondition(ContinentProgressMembershipConditionData data) : AbstractMembershipCondition<GameStageLevelClearedChangedEvent>
{
    protected override bool IsMeant(GameStageLevelClearedChangedEvent message) => Array.Exists(data.stages, s => s.Id == message.GameStageId);

    protected override int Measure() => data.stages.Sum(static s => GameStageFactory.Instance.Instances[s.Id].LevelCleared);
}

/// <summary>Progress: the levels won at one place.</summary>
public sealed class SectorProgressMembershipConditionData : AbstractMembershipConditionData
{
    /// <summary>The stage of the place.</summary>
    [Authored(Required = true)] public GameStageDefinition sector;

    public override AbstractMembershipCondition GetScript() => new SectorProgressMembershipCondition(this);
}

public sealed class SectorProgressMembershipCondition(SectorProgressMembershipConditionData data) : AbstractMembershipCondition<GameStageLevelClearedChangedEvent>
{
    protected override bool IsMeant(GameStageLevelClearedChangedEvent message) => message.GameStageId == data.sector.Id;

    protected override int Measure() => GameStageFactory.Instance.Instances[data.sector.Id].LevelCleared;
}

/// <summary>Progress: the sum of all levels of the codex.</summary>
public sealed class CollectibleLevelSumMembershipConditionData : AbstractMembershipConditionData
{
    public override AbstractMembershipCondition GetScript() => new CollectibleLevelSumMembershipCondition();
}

public sealed class CollectibleLevelSumMembershipCondition : AbstractMembershipCondition<CollectibleManagerPropertyChanged>
{
    protected override int Measure() => ProjectManager.I.Collectible.TotalLevel;
}

/// <summary>Progress: the number of heroes that the player has.</summary>
public sealed class CharacterCountMembershipConditionData : AbstractMembershipConditionData
{
    public override AbstractMembershipCondition GetScript() => new CharacterCountMembershipCondition();
}

public sealed class CharacterCountMembershipCondition : AbstractMembershipCondition<CharacterContextCollectionPropertyChanged>
{
    protected override int Measure() => DataHub.CharacterContexts.Count;
}

/// <summary>Progress: the battle score of the best party.</summary>
public sealed class BattleScoreMembershipConditionData : AbstractMembershipConditionData
{
    /// <summary>The saved parties of which the best one counts.</summary>
    [Authored] public LoadoutDefinition[] loadouts = [];

    public override AbstractMembershipCondition GetScript() => new BattleScoreMembershipCondition(this);
}

/// <summary>Measures the battle score of the best party. It never decreases while the game runs.</summary>
public sealed class BattleScoreMembershipCondition(BattleScoreMembershipConditionData data) : AbstractMembershipCondition<LoadoutContextPropertyChanged>
{
    protected override bool IsMeant(LoadoutContextPropertyChanged message) => Array.Exists(data.loadouts, l => l.Id == message.LoadoutId);

    protected override int Measure()
    {
        int score = Level;
        foreach (var loadout in data.loadouts)
            if (DataManager.I.LoadoutContexts[loadout.Id] is { } context) score = Math.Max(score, context.BattleScore);
        return score;
    }
}
