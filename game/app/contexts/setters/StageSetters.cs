namespace Stellan.Beta;

/// <summary>Hands out what a level of a stage holds; false when it holds none.</summary>
internal static class StageLevelParts
{
    /// <summary>The level where a stage stands now.</summary>
    public static GameStageLevel CurrentLevel(string stageId)
    {
        var stage = GameStageFactory.Instance.Instances[stageId];
        return stage.Definition.GetLevel(stage.LevelIndex);
    }

    public static bool Show(ModifierContextHolder[] holders, GameStageLevel? level)
    {
        if (level is not { HasModifiers: true }) return false;
        for (int i = 0; i < holders.Length; i++)
        {
            var modifier = i < level.Modifiers!.Length ? level.Modifiers[i] : null;
            holders[i].Owner.ActiveSelf = modifier != null;
            if (modifier != null) holders[i].SetContext(modifier);
            else holders[i].RemoveContext();
        }
        return true;
    }

    public static bool Show(CurrencyContextHolder[] holders, CurrencyExpression[]? rewards)
    {
        if (rewards is not { Length: > 0 }) return false;
        for (int i = 0; i < holders.Length; i++)
        {
            holders[i].Owner.ActiveSelf = i < rewards.Length;
            if (i < rewards.Length) holders[i].SetContext(rewards[i]);
            else holders[i].RemoveContext();
        }
        return true;
    }
}

/// <summary>Shows the rules of the level that a lane plays. It listens while hidden too: that is how it comes back.</summary>
public sealed class GameSlotModifiersSetter : HolderContextSetter<GameSlotContext>, IPingReceiver
{
    /// <summary>Each gets one special rule; those too many hide.</summary>
    [Authored] public ModifierContextHolder[] contextHolders = [];

    protected override void OnBound()
    {
        this.Listen<GameStageSetSlotEvent>(OnSetSlot);
        this.Listen<GameStageLevelChangedEvent>(OnLevelChanged);
    }

    protected override bool Set(GameSlotContext context) => StageLevelParts.Show(contextHolders, context.TargetStageLevel);

    protected override void Clear() => Array.ForEach(contextHolders, static h => h.RemoveContext());

    private bool OnSetSlot(GameStageSetSlotEvent e) => Context?.ID == e.GameSlotId && Refresh();

    private bool OnLevelChanged(GameStageLevelChangedEvent e) => Context?.TargetStage?.Id == e.GameStageId && Refresh();

    /// <summary>A trial's stage moves on at the victory, while the lane still shows the level that was won.</summary>
    private bool Refresh()
    {
        Owner.ActiveSelf = StageLevelParts.Show(contextHolders, GameSlotFactory.Instance.Instances[Context!.ID].GetStageLevel());
        return true;
    }
}

/// <summary>Shows what the level that a lane plays gives. It listens while hidden too: that is how it comes back.</summary>
public sealed class GameSlotRewardsSetter : HolderContextSetter<GameSlotContext>, IPingReceiver
{
    public enum RewardType
    {
        Kill = 0,
        Victory = 1,
        Defeat = 2,
    }

    /// <summary>Each gets one reward; those too many hide.</summary>
    [Authored] public CurrencyContextHolder[] contextHolders = [];

    /// <summary>Whether a kill's, a victory's or a defeat's rewards are shown.</summary>
    [Authored] public RewardType rewardType;

    protected override void OnBound()
    {
        this.Listen<GameStageSetSlotEvent>(OnSetSlot);
        this.Listen<GameSlotPlayStartedEvent>(OnPlayStarted);
    }

    protected override bool Set(GameSlotContext context) => context.TargetStage is { } stage && Show(StageLevelParts.CurrentLevel(stage.Id));

    protected override void Clear() => Array.ForEach(contextHolders, static h => h.RemoveContext());

    private bool OnSetSlot(GameStageSetSlotEvent e) => Context?.ID == e.GameSlotId && Refresh(StageLevelParts.CurrentLevel(e.GameStageId));

    private bool OnPlayStarted(GameSlotPlayStartedEvent e) => Context?.ID == e.GameSlotId && Refresh(e.GameStageLevel);

    private bool Refresh(GameStageLevel? level)
    {
        Owner.ActiveSelf = level != null && Show(level);
        return true;
    }

    private bool Show(GameStageLevel level) => StageLevelParts.Show(contextHolders, rewardType switch
    {
        RewardType.Kill => level.GetKillRewards(true),
        RewardType.Victory => level.GetVictoryRewards(true),
        RewardType.Defeat => level.GetDefeatRewards(true),
        _ => null,
    });
}

/// <summary>Shows the rules of a stage's level.</summary>
public sealed class GameStageModifiersSetter : HolderContextSetter<GameStageContext>
{
    /// <summary>Each gets one special rule; those too many hide.</summary>
    [Authored] public ModifierContextHolder[] contextHolders = [];

    protected override bool Set(GameStageContext context) => StageLevelParts.Show(contextHolders, context.TargetStageLevel);

    protected override void Clear() => Array.ForEach(contextHolders, static h => h.RemoveContext());
}

/// <summary>Shows what a stage's level gives.</summary>
public sealed class GameStageRewardsSetter : HolderContextSetter<GameStageContext>
{
    public enum RewardType
    {
        Kill = 0,
        Victory = 1,
        VictoryOnFirst = 2,
        VictoryOnRetry = 3,
        Defeat = 4,
    }

    /// <summary>Each gets one reward; those too many hide.</summary>
    [Authored] public CurrencyContextHolder[] contextHolders = [];

    /// <summary>Whether a kill's, a victory's or a defeat's rewards are shown.</summary>
    [Authored] public RewardType rewardType;

    protected override bool Set(GameStageContext context) => StageLevelParts.Show(contextHolders, rewardType switch
    {
        RewardType.Kill => context.TargetStageLevel?.GetKillRewards(true),
        RewardType.Victory => context.TargetStageLevel?.GetVictoryRewards(true),
        RewardType.VictoryOnFirst => context.TargetStageLevel?.GetVictoryOnFirstRewards(true),
        RewardType.VictoryOnRetry => context.TargetStageLevel?.GetVictoryOnRetryRewards(true),
        RewardType.Defeat => context.TargetStageLevel?.GetDefeatRewards(true),
        _ => null,
    });

    protected override void Clear() => Array.ForEach(contextHolders, static h => h.RemoveContext());
}

/// <summary>Shows what the player has of the currency that a stage's level takes.</summary>
public sealed class GameStageFeeWalletSetter : ChildContextSetter<GameStageContext>
{
    /// <summary>Shows what the player holds of it to everything below it.</summary>
    [Authored] public CurrencyContextHolder? contextHolder;

    protected override ContextHolder? FindParent() => HolderSearch.Above(this);

    protected override bool Set(GameStageContext context)
    {
        if (context.TargetStageLevel?.GetEnteringCurrency() is not { } currency) return false;
        contextHolder!.SetContext(currency);
        return true;
    }

    protected override void Clear() => contextHolder?.RemoveContext();
}

/// <summary>Shows the party that a stage's level is fought with.</summary>
public sealed class GameStageLoadoutSetter : HolderContextSetter<GameStageContext>
{
    /// <summary>Shows the party to everything below it.</summary>
    [Authored] public LoadoutContextHolder? loadoutContextHolder;

    protected override bool HidesWithoutContext => true;

    protected override bool Set(GameStageContext context)
    {
        if (context.TargetStageLevel is { } level) loadoutContextHolder!.SetContext(ProjectManager.I.GameSlot.GetLoadout(level));
        return true;
    }

    protected override void Clear() => loadoutContextHolder?.RemoveContext();
}
