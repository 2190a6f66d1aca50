/*
 * Checks when the conditions of quests report through onValidate and onSettle. Watch builds a
 * condition from its data, counts both events while the given steps play, and then ends it. Expect
 * compares the counters and sets them back to 0. The conditions of a test share these counters, so
 * the steps of each Watch end with an Expect.
 */
namespace Tests.Quests;

/// <summary>Tests the conditions of quests that count nothing.</summary>
public sealed class ConditionTests : QuestTest
{
    private int _validated, _settled;

    [Fact]
    public void A_level_counts_when_it_is_won_and_a_trial_when_its_result_is_seen()
    {
        Play();
        var meadow = GameStageFactory.Instance.Instances["WhisperMeadow"];
        Watch(new GameStageLevelClearQuestConditionData { stage = meadow.Definition, level = 4 }, () =>
        {
            // Level 3 is not the awaited one, so the condition settles without being validated.
            // Level 4 brings both.
            meadow.SetLevelCleared(3, true);
            Expect(0, 1);
            meadow.SetLevelCleared(4, true);
            Expect(1, 1);
        });
        var sanctum = GameStageFactory.Instance.Instances["SanctumStage"];
        Watch(new GameStageLevelClearQuestConditionData { stage = sanctum.Definition, level = 0 }, () =>
        {
            sanctum.SetLevelCleared(0, true);
            // Neither clearing the trial's level, nor a result sent with false, nor one for level
            // 1 may count. Only the result sent with true for level 0 does.
            Tell(new UITrialResultPopupRequested(false, "SanctumStage", 0));
            Tell(new UITrialResultPopupRequested(true, "SanctumStage", 1));
            Expect(0, 0);
            Tell(new UITrialResultPopupRequested(true, "SanctumStage", 0));
            Expect(1, 1);
        });
        Watch(new GameStageAssignQuestConditionData { gameStage = meadow.Definition }, () =>
        {
            Tell(new GameSlotSetStageEvent("Lane0", "GlimmerHollow", 0));
            Expect(0, 0);
            Tell(new GameSlotSetStageEvent("Lane0", "WhisperMeadow", 0));
            Expect(1, 1);
        });
    }

    [Fact]
    public void A_screen_counts_a_frame_after_it_has_opened()
    {
        Play();
        Watch(new CanvasActivateQuestConditionData { canvas = new Lazy<AbstractUICanvas?>(static () => Content.Get<SceneObject>("BuffsPopup").Get<UIBuffsPopup>()) }, () =>
        {
            SettingHub.I.UI.OpenQuestDisplay();
            Run(0.1);
            Expect(0, 0);
            SettingHub.I.UI.OpenBuffsPopup();
            // Still 0 directly after the call, which shows that the condition waits for a later
            // frame.
            Expect(0, 0);
            Run(0.1);
            Expect(1, 1);
        });
    }

    private void Watch(AbstractQuestConditionData data, Action play)
    {
        var condition = data.GetScript();
        condition.onValidate += () => _validated++;
        condition.onSettle += () => _settled++;
        condition.Initialize();
        play();
        condition.Deinitialize();
    }

    /// <summary>Compares the numbers of calls since the last time.</summary>
    private void Expect(int validated, int settled)
    {
        Assert.Equal((validated, settled), (_validated, _settled));
        (_validated, _settled) = (0, 0);
    }
}
