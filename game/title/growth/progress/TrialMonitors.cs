using Corvane.EngineTools.Components;

namespace Wendmoor.Fablewick;

/// <summary>
/// Charges the fee of trials that cost something only after a victory. If the player doesn't have enough of the currency, the stage's own
/// key is taken instead.
/// </summary>
public sealed class TrialEnteringFeeMonitor : AbstractSingleton<TrialEnteringFeeMonitor>
{
    public bool OnPlayEnded(GameSlotPlayEndedEvent e)
    {
        if (!e.IsVictory || e.GameStageLevel is not { } level
            || !GameSlotFactory.Instance.Instances.ContainsKey(e.GameSlotId)
            || !GameStageFactory.Instance.Instances.ContainsKey(level.StageId)) return false;
        if (!level.ConsumeEnteringFeeOnSuccess()) return true;
        if (level.EnoughEnteringFee()) level.ConsumeEnteringFee();
        else if (SettingHub.I.GameStage.TryGetAdvertisementFee(level, out var key)) CurrencyTools.Consume(key!, 1);
        return true;
    }

    /// <summary>Charges the fee before the battle. If the player can't pay it, the message names the currency that is missing.</summary>
    public static bool TryConsumeEnteringFee(GameStageLevel stageLevel, out string message)
    {
        message = stageLevel.EnoughEnteringFee() ? "" : Localization.Get(stageLevel.GetEnteringCurrency()!.Definition.NotEnoughMessageKey);
        if (message == "") stageLevel.ConsumeEnteringFee();
        return message == "";
    }

    protected override void OnAwakeRoutine()
    {
        Listen<GameSlotPlayEndedEvent>(OnPlayEnded);
    }
}

/// <summary>Moves a stage on to its next level after a won trial, and unlocks that level.</summary>
public sealed class TrialProgressMonitor : AbstractSingleton<TrialProgressMonitor>
{
    /// <summary>Lane in which trials take place.</summary>
    [Authored(Required = true)] public GameSlotDefinition targetSlot;

    /// <summary>Stages that move on after a victory.</summary>
    [Authored] public GameStageDefinition[] targetStages = [];

    /// <summary>Stages among these that don't unlock their next level, because a goal does that.</summary>
    [Authored] public GameStageDefinition[] awaitedStages = [];

    /// <summary>Moves on stages whose last level had been won before further levels were added.</summary>
    public bool OnAppReady(AppReadyEvent e)
    {
        foreach (var definition in targetStages)
            if (GameStageFactory.Instance.Instances[definition.Id] is { LevelCleared: >= 0 and var won } stage
                && won >= stage.LevelLock && won < stage.Definition.LevelLimit)
            {
                GoOn(stage, stage.Definition.GetLevel(won));
            }
        return true;
    }

    public bool OnPlayStarted(GameSlotPlayStartedEvent e) => e.GameSlotId == targetSlot.Id;

    public bool OnPlayStopped(GameSlotPlayStoppedEvent e) => e.GameSlotId == targetSlot.Id;

    public bool OnPlayEnded(GameSlotPlayEndedEvent e)
    {
        if (!e.IsVictory || e.GameStageLevel is not { } level || !GameSlotFactory.Instance.Instances.TryGetValue(e.GameSlotId, out var slot) || slot.Definition.isPersistent) return false;
        if (!Array.Exists(targetStages, s => s.Id == level.StageId) || !GameStageFactory.Instance.Instances.TryGetValue(level.StageId, out var stage)) return false;
        GoOn(stage, level);
        return true;
    }

    protected override void OnAwakeRoutine()
    {
        Listen<AppReadyEvent>(OnAppReady);
        Listen<GameSlotPlayStartedEvent>(OnPlayStarted);
        Listen<GameSlotPlayStoppedEvent>(OnPlayStopped);
        Listen<GameSlotPlayEndedEvent>(OnPlayEnded);
    }

    private void GoOn(GameStage stage, GameStageLevel won)
    {
        // Before a gate, the next level is the gate itself, which nothing else unlocks here.
        int next = won.StageLevelNext == won.StageLevel ? Math.Min(won.StageLevel + 1, stage.Definition.LevelLimit) : won.StageLevelNext;
        if (stage.LevelLock < next && awaitedStages.Contains(stage.Definition)) return;
        stage.SetLevelIndex(next);
        if (stage.LevelLock < next) stage.SetLevelLock(next);
    }
}
