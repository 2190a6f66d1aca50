namespace Stellan.Beta;

/// <summary>Shows parts of a stage's level. The methods return false if the level has none.</summary>
internal static class StageLevelParts
{
    /// <summary>Returns the stage's current level.</summary>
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

/// <summary>
/// Shows the special rules of the level that a lane plays. Also listens while its object is hidden, because it has to show the object
/// again.
/// </summary>
public sealed class GameSlotModifiersSetter : HolderContextSetter<GameSlotContext>, IPingReceiver
{
    /// <summary>The holders, one for each special rule. Holders without one are hidden.</summary>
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

    /// <summary>
    /// Shows the rules of the lane's own level. After a victory, a trial's stage is already at its next level, while the lane still shows
    /// the level that was won.
    /// </summary>
    private bool Refresh()
    {
        Owner.ActiveSelf = StageLevelParts.Show(contextHolders, GameSlotFactory.Instance.Instances[Context!.ID].GetStageLevel());
        return true;
    }
}

/// <summary>
/// Shows the rewards of the level that a lane plays. Also listens while its object is hidden, because it has to show the object again.
/// </summary>
public sealed class GameSlotRewardsSetter : HolderContextSetter<GameSlotContext>, IPingReceiver
{
    public enum RewardType
    {
        Kill = 0,
        Victory = 1,
        Defeat = 2,
    }

    /// <summary>The holders, one for each reward. Holders without one are hidden.</summary>
    [Authored] public CurrencyContextHolder[] contextHolders = [];

    /// <summary>Whether the rewards for a kill, a victory or a defeat are shown.</summary>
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

/// <summary>Shows the special rules of a stage's level.</summary>
public sealed class GameStageModifiersSetter : HolderContextSetter<GameStageContext>
{
    /// <summary>The holders, one for each special rule. Holders without one are hidden.</summary>
    [Authored] public ModifierContextHolder[] contextHolders = [];

    protected override bool Set(GameStageContext context) => StageLevelParts.Show(contextHolders, context.TargetStageLevel);

    protected override void Clear() => Array.ForEach(contextHolders, static h => h.RemoveContext());
}

/// <summary>Shows the rewards of a stage's level.</summary>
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

    /// <summary>The holders, one for each reward. Holders without one are hidden.</summary>
    [Authored] public CurrencyContextHolder[] contextHolders = [];

    /// <summary>The event whose rewards are shown.</summary>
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

/// <summary>Shows the player's amount of the currency with which a stage's level is paid for.</summary>
public sealed class GameStageFeeWalletSetter : ChildContextSetter<GameStageContext>
{
    /// <summary>The holder that provides the currency.</summary>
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

/// <summary>Shows the party that fights on a stage's level.</summary>
public sealed class GameStageLoadoutSetter : HolderContextSetter<GameStageContext>
{
    /// <summary>The holder that provides the party.</summary>
    [Authored] public LoadoutContextHolder? loadoutContextHolder;

    protected override bool HidesWithoutContext => true;

    protected override bool Set(GameStageContext context)
    {
        if (context.TargetStageLevel is { } level) loadoutContextHolder!.SetContext(ProjectManager.I.GameSlot.GetLoadout(level));
        return true;
    }

    protected override void Clear() => loadoutContextHolder?.RemoveContext();
}
