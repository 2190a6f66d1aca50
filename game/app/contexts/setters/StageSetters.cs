using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.EventTypes;
using Corvane.Halcyte.FactorySheetTypes;
using Corvane.Halcyte.FactoryTypes;
using Corvane.Halcyte.Types;
using Engine;
using Stellan.DataBind;
using Wendmoor.Fablewick;

namespace Stellan.Beta;

/// <summary>Hands out what a stage's level holds.</summary>
internal static class StageLevelParts
{
    /// <summary>The level where a stage stands now.</summary>
    public static GameStageLevel? Current(GameStage? stage) => stage?.Definition.GetLevel(stage.LevelIndex);

    public static bool ShowModifiers(ModifierContextHolder[] holders, GameStageLevel? level)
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

    public static bool ShowRewards(CurrencyContextHolder[] holders, CurrencyExpression[]? rewards)
    {
        if (rewards is not { Length: > 0 }) return false;
        holders.Set(rewards);
        return true;
    }
}

/// <summary>Shows the rules of the level that a lane plays.</summary>
public sealed class GameSlotModifiersSetter : AbstractChildContextSetter<GameSlotContext>, IPingReceiver
{
    /// <summary>One a rule.</summary>
    [Authored] public ModifierContextHolder[] contextHolders = [];

    protected override bool Set(GameSlotContext context) => StageLevelParts.ShowModifiers(contextHolders, StageLevelParts.Current(context.TargetStage));

    protected override void Clear() => Array.ForEach(contextHolders, static h => h.RemoveContext());

    // Also while hidden: that is how it comes back.
    protected override void OnBound()
    {
        PingSystem.Listen<GameStageSetSlotEvent>(this, OnSetSlot);
        PingSystem.Listen<GameStageLevelChangedEvent>(this, OnLevelChanged);
    }

    protected override void OnUnbinding()
    {
        PingSystem.Unlisten<GameStageSetSlotEvent>(this, OnSetSlot);
        PingSystem.Unlisten<GameStageLevelChangedEvent>(this, OnLevelChanged);
    }

    private bool OnSetSlot(GameStageSetSlotEvent e) => Parent?.ID == e.GameSlotId && Show(e.GameStageId);

    private bool OnLevelChanged(GameStageLevelChangedEvent e) => Parent?.TargetStage?.Id == e.GameStageId && Show(e.GameStageId);

    private bool Show(string stageId)
    {
        Owner.ActiveSelf = StageLevelParts.ShowModifiers(contextHolders, StageLevelParts.Current(GameStageFactory.Instance.Instances[stageId]));
        return true;
    }
}

/// <summary>Shows what the level that a lane plays gives.</summary>
public sealed class GameSlotRewardsSetter : AbstractChildContextSetter<GameSlotContext>, IPingReceiver
{
    public enum RewardType
    {
        Kill = 0,
        Victory = 1,
        Defeat = 2,
    }

    /// <summary>One a reward.</summary>
    [Authored] public CurrencyContextHolder[] contextHolders = [];

    /// <summary>For what.</summary>
    [Authored] public RewardType rewardType;

    protected override bool Set(GameSlotContext context) => Show(StageLevelParts.Current(context.TargetStage));

    protected override void Clear() => Array.ForEach(contextHolders, static h => h.RemoveContext());

    protected override void OnBound()
    {
        PingSystem.Listen<GameStageSetSlotEvent>(this, OnSetSlot);
        PingSystem.Listen<GameSlotPlayStartedEvent>(this, OnPlayStarted);
    }

    protected override void OnUnbinding()
    {
        PingSystem.Unlisten<GameStageSetSlotEvent>(this, OnSetSlot);
        PingSystem.Unlisten<GameSlotPlayStartedEvent>(this, OnPlayStarted);
    }

    private bool Show(GameStageLevel? level) => StageLevelParts.ShowRewards(contextHolders, rewardType switch
    {
        RewardType.Kill => level?.GetKillRewards(true),
        RewardType.Victory => level?.GetVictoryRewards(true),
        _ => level?.GetDefeatRewards(true),
    });

    private bool OnSetSlot(GameStageSetSlotEvent e)
    {
        if (Parent?.ID != e.GameSlotId) return false;
        Owner.ActiveSelf = Show(StageLevelParts.Current(GameStageFactory.Instance.Instances[e.GameStageId]));
        return true;
    }

    private bool OnPlayStarted(GameSlotPlayStartedEvent e)
    {
        if (Parent?.ID != e.GameSlotId) return false;
        Owner.ActiveSelf = Show(e.GameStageLevel);
        return true;
    }
}

/// <summary>Shows the rules of a stage's level.</summary>
public sealed class GameStageModifiersSetter : AbstractChildContextSetter<GameStageContext>
{
    /// <summary>One a rule.</summary>
    [Authored] public ModifierContextHolder[] contextHolders = [];

    protected override bool Set(GameStageContext context) => StageLevelParts.ShowModifiers(contextHolders, context.TargetStageLevel);

    protected override void Clear() => Array.ForEach(contextHolders, static h => h.RemoveContext());
}

/// <summary>Shows what a stage's level gives.</summary>
public sealed class GameStageRewardsSetter : AbstractChildContextSetter<GameStageContext>
{
    public enum RewardType
    {
        Kill = 0,
        Victory = 1,
        VictoryOnFirst = 2,
        VictoryOnRetry = 3,
        Defeat = 4,
    }

    /// <summary>One a reward.</summary>
    [Authored] public CurrencyContextHolder[] contextHolders = [];

    /// <summary>For what.</summary>
    [Authored] public RewardType rewardType;

    protected override bool Set(GameStageContext context)
    {
        var level = context.TargetStageLevel;
        return StageLevelParts.ShowRewards(contextHolders, rewardType switch
        {
            RewardType.Kill => level?.GetKillRewards(true),
            RewardType.Victory => level?.GetVictoryRewards(true),
            RewardType.VictoryOnFirst => level?.GetVictoryOnFirstRewards(true),
            RewardType.VictoryOnRetry => level?.GetVictoryOnRetryRewards(true),
            _ => level?.GetDefeatRewards(true),
        });
    }

    protected override void Clear() => Array.ForEach(contextHolders, static h => h.RemoveContext());
}

/// <summary>Shows what the player has of the currency that a stage's level takes.</summary>
public sealed class GameStageFeeWalletSetter : AbstractChildContextSetter<GameStageContext>
{
    /// <summary>Gets the currency.</summary>
    [Authored] public CurrencyContextHolder? currencyContextHolder;

    protected override bool Set(GameStageContext context)
    {
        if (context.TargetStageLevel?.GetEnteringCurrency() is not { } currency) return false;
        currencyContextHolder?.SetContext(currency);
        return true;
    }

    protected override void Clear() => currencyContextHolder?.RemoveContext();
}

/// <summary>Shows the party that a stage's level is fought with.</summary>
public sealed class GameStageLoadoutSetter : AbstractChildContextSetter<GameStageContext>
{
    /// <summary>Gets the party.</summary>
    [Authored] public LoadoutContextHolder? loadoutContextHolder;

    protected override bool HidesWithoutContext => true;

    protected override bool Set(GameStageContext context)
    {
        if (context.TargetStageLevel is { } level) loadoutContextHolder?.SetContext(ProjectManager.I.GameSlot.GetLoadout(level));
        return true;
    }

    protected override void Clear() => loadoutContextHolder?.RemoveContext();
}
