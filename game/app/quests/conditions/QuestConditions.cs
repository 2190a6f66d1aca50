using Corvane.Halcyte.GameModes;
using Wendmoor.Fablewick.UI.EventTypes;

namespace Stellan.Alpha;

/// <summary>An account level is reached.</summary>
public sealed class AccountLevelQuestConditionData : AbstractQuestConditionData
{
    /// <summary>The level that has to be reached, from 0.</summary>
    [Authored(Min = 0)] public int level;

    public override AbstractQuestCondition GetScript() => new AccountLevelQuestCondition(this);
}

public sealed class AccountLevelQuestCondition(AccountLevelQuestConditionData data) : AbstractQuestCondition
{
    public override int Value => data.level;

    public override void Initialize()
    {
        ValidateAtBeginning();
        Watch<AccountLevelChanged>(static _ => true);
    }

    public override void Check(Action onSuccess)
    {
        if (AccountLevelMonitor.Instance.Level >= data.level) onSuccess();
    }
}

/// <summary>A screen has opened.</summary>
public sealed class CanvasActivateQuestConditionData : AbstractQuestConditionData
{
    /// <summary>The screen that has to open.</summary>
    [Authored(Required = true)] public Lazy<AbstractUICanvas?>? canvas;

    public override AbstractQuestCondition GetScript() => new CanvasActivateQuestCondition(this);
}

public sealed class CanvasActivateQuestCondition(CanvasActivateQuestConditionData data) : AbstractQuestCondition
{
    public override void Initialize() => Listen<UICanvasActivateFinish>(message =>
    {
        if (!message.canvas.Is(data.canvas?.Value?.ID)) return false;
        ProjectManager.I.StartRoutine(AnswerInAFrame());
        return true;
    });

    public override void Check(Action onSuccess) => onSuccess();

    private IEnumerator<Wait?> AnswerInAFrame()
    {
        yield return null;
        Answer();
    }
}

/// <summary>A lane plays a stage.</summary>
public sealed class GameStageAssignQuestConditionData : AbstractQuestConditionData
{
    /// <summary>The stage in which a lane has to fight.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStage;

    public override AbstractQuestCondition GetScript() => new GameStageAssignQuestCondition(this);
}

public sealed class GameStageAssignQuestCondition(GameStageAssignQuestConditionData data) : AbstractQuestCondition
{
    public override void Initialize()
    {
        ValidateAtBeginning();
        Watch<GameSlotSetStageEvent>(e => e.GameStageId == data.gameStage.Id);
    }

    public override void Check(Action onSuccess)
    {
        if (GameStageFactory.Instance.Instances[data.gameStage.Id].HasSlot) onSuccess();
    }
}

/// <summary>A level of a stage is won.</summary>
public sealed class GameStageLevelClearQuestConditionData : AbstractQuestConditionData
{
    /// <summary>The stage whose level counts.</summary>
    [Authored(Required = true)] public GameStageDefinition stage;

    /// <summary>The level that has to be won, from 0.</summary>
    [Authored(Min = 0)] public int level;

    public override AbstractQuestCondition GetScript() => new GameStageLevelClearQuestCondition(this);
}

public sealed class GameStageLevelClearQuestCondition(GameStageLevelClearQuestConditionData data) : AbstractQuestCondition
{
    public override int Value => data.level;

    public override void Initialize()
    {
        ValidateAtBeginning();
        // A trial is over when its result is shown.
        if (data.stage.mode is Trial) Watch<UITrialResultPopupRequested>(e => e.isVictory && e.stageId == data.stage.Id && e.level == data.level);
        else Watch<GameStageLevelClearedChangedEvent>(e => e.GameStageId == data.stage.Id);
    }

    public override void Check(Action onSuccess)
    {
        if (data.stage.GetLevel(data.level).IsLevelCleared()) onSuccess();
    }
}
