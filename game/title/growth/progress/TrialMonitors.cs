using Corvane.EngineTools.Components;

namespace Wendmoor.Fablewick;

/// <summary>Takes the fee of trials that are only paid for when won. Without enough of it the stage's own key is taken.</summary>
public sealed class TrialEnteringFeeMonitor : AbstractSingleton<TrialEnteringFeeMonitor>
{
    public bool OnPlayEnded(GameSlotPlayEndedEvent e)
    {
        if (!e.IsVictory || e.GameStageLevel is not { } level || !GameSlotFactory.Instance.Instances.ContainsKey(e.GameSlotId) || !GameStageFactory.Instance.Instances.ContainsKey(level.StageId)) return false;
        if (!level.ConsumeEnteringFeeOnSuccess()) return true;
        if (level.EnoughEnteringFee()) level.ConsumeEnteringFee();
        else if (SettingHub.I.GameStage.TryGetAdvertisementFee(level, out var key)) CurrencyTools.Consume(key!, 1);
        return true;
    }

    /// <summary>Pays before the battle. The message says what there is too little of.</summary>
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

/// <summary>A won trial goes on to its next level, which it opens.</summary>
public sealed class TrialProgressMonitor : AbstractSingleton<TrialProgressMonitor>
{
    /// <summary>The lane in which trials are fought.</summary>
    [Authored(Required = true)] public GameSlotDefinition targetSlot;

    /// <summary>The stages that go on.</summary>
    [Authored] public GameStageDefinition[] targetStages = [];

    /// <summary>Those of them that don't open their next level: it comes when a goal does.</summary>
    [Authored] public GameStageDefinition[] awaitedStages = [];

    /// <summary>Catches up on levels that stand behind what was the last one when it was won.</summary>
    public bool OnAppReady(AppReadyEvent e)
    {
        foreach (var definition in targetStages)
            if (GameStageFactory.Instance.Instances[definition.Id] is { LevelCleared: >= 0 and var won } stage && won >= stage.LevelLock && won < stage.Definition.LevelLimit) GoOn(stage, stage.Definition.GetLevel(won));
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
        // Before a gate the next level is the gate itself, which nothing else opens here.
        int next = won.StageLevelNext == won.StageLevel ? Math.Min(won.StageLevel + 1, stage.Definition.LevelLimit) : won.StageLevelNext;
        if (stage.LevelLock < next && awaitedStages.Contains(stage.Definition)) return;
        stage.SetLevelIndex(next);
        if (stage.LevelLock < next) stage.SetLevelLock(next);
    }
}
