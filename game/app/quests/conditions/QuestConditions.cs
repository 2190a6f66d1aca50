/*
 * Watches the game for four things that a quest can ask for: an account level, an opened screen, a
 * stage in use and a won level. Each data class holds the authored values and creates its watcher
 * in GetScript. Initialize subscribes to messages, which only prompt an answer; Check then decides
 * from the current state whether onValidate is called, and onSettle follows in either case. The
 * screen condition differs, as its message alone is the proof.
 */
using Corvane.Halcyte.GameModes;
using Wendmoor.Fablewick.UI.EventTypes;

namespace Stellan.Alpha;

/// <summary>Condition: the account has reached a level.</summary>
public sealed class AccountLevelQuestConditionData : AbstractQuestConditionData
{
    /// <summary>The level, counted from 0.</summary>
    [Authored(Min = 0)] public int level;

    public override AbstractQuestCondition GetScript() => new AccountLevelQuestCondition(this);
}

public sealed class AccountLevelQuestCondition(AccountLevelQuestConditionData data) : AbstractQuestCondition
{
    public override int Value => data.level;

    public override void Initialize()
    {
        ValidateAtBeginning();
        // Accepts each change and leaves the comparison to Check, so a jump past the goal counts
        // too: with level 5, going from 3 to 6 meets the condition.
        Watch<AccountLevelChanged>(static _ => true);
    }

    public override void Check(Action onSuccess)
    {
        if (AccountLevelMonitor.Instance.Level >= data.level) onSuccess();
    }
}

/// <summary>Condition: a screen has opened.</summary>
public sealed class CanvasActivateQuestConditionData : AbstractQuestConditionData
{
    /// <summary>The screen.</summary>
    [Authored(Required = true)] public Lazy<AbstractUICanvas?>? canvas;

    public override AbstractQuestCondition GetScript() => new CanvasActivateQuestCondition(this);
}

public sealed class CanvasActivateQuestCondition(CanvasActivateQuestConditionData data) : AbstractQuestCondition
{
    /// <summary>
    /// Doesn't check at the beginning of play: Check always succeeds here, so the quest would be
    /// met without the screen having opened.
    /// </summary>
    public override void Initialize() => Listen<UICanvasActivateFinish>(message =>
    {
        if (!message.canvas.Is(data.canvas?.Value?.ID)) return false;
        ProjectManager.I.StartRoutine(AnswerInAFrame());
        return true;
    });

    public override void Check(Action onSuccess) => onSuccess();

    private IEnumerator<Wait?> AnswerInAFrame()
    {
        // Puts the answer off until the routine resumes, so the callbacks don't run inside the
        // handling of the message.
        yield return null;
        Answer();
    }
}

/// <summary>Condition: a lane fights on a stage.</summary>
public sealed class GameStageAssignQuestConditionData : AbstractQuestConditionData
{
    /// <summary>The stage.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStage;

    public override AbstractQuestCondition GetScript() => new GameStageAssignQuestCondition(this);
}

public sealed class GameStageAssignQuestCondition(GameStageAssignQuestConditionData data) : AbstractQuestCondition
{
    public override void Initialize()
    {
        ValidateAtBeginning();
        // A message about this stage settles even if the stage has no slot by then; only
        // onValidate depends on Check.
        Watch<GameSlotSetStageEvent>(e => e.GameStageId == data.gameStage.Id);
    }

    public override void Check(Action onSuccess)
    {
        if (GameStageFactory.Instance.Instances[data.gameStage.Id].HasSlot) onSuccess();
    }
}

/// <summary>Condition: a level of a stage has been won.</summary>
public sealed class GameStageLevelClearQuestConditionData : AbstractQuestConditionData
{
    /// <summary>The stage.</summary>
    [Authored(Required = true)] public GameStageDefinition stage;

    /// <summary>Index of the level.</summary>
    [Authored(Min = 0)] public int level;

    public override AbstractQuestCondition GetScript() => new GameStageLevelClearQuestCondition(this);
}

public sealed class GameStageLevelClearQuestCondition(GameStageLevelClearQuestConditionData data) : AbstractQuestCondition
{
    public override int Value => data.level;

    public override void Initialize()
    {
        // Lets a level count that was won before the watcher existed.
        ValidateAtBeginning();
        // A trial counts when its result is shown.
        if (data.stage.mode is Trial) Watch<UITrialResultPopupRequested>(e => e.isVictory && e.stageId == data.stage.Id && e.level == data.level);
        else Watch<GameStageLevelClearedChangedEvent>(e => e.GameStageId == data.stage.Id);
    }

    public override void Check(Action onSuccess)
    {
        // Decides for both kinds of message. Outside trials the message is matched by stage alone,
        // so with level 4 a change to level 2 also leads here, and onValidate is called only if
        // level 4 is cleared.
        if (data.stage.GetLevel(data.level).IsLevelCleared()) onSuccess();
    }
}
