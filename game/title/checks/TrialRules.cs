/*
 * Trial content is checked by two rules. One looks for the state that each overlay of the trial
 * popup has to play; the other, CheckFees, goes through the rows of the level table. CheckFees
 * first gathers the ids of stages that can be cleared and of those with a reward filter, then
 * tests each row's stage against both sets.
 */
using Wendmoor.Fablewick.Checks;

[assembly: ContentSetup(typeof(TrialRules))]

namespace Wendmoor.Fablewick.Checks;

/// <summary>
/// The content check's rules for trials: each level that can be cleared or entered has a fee, and each overlay has the animation for whose
/// end a trial waits.
/// </summary>
internal static class TrialRules
{
    static TrialRules()
    {
        ContentRules.Add<GameStageSettings>(CheckFees);
        ContentRules.Add<UITrialPopup>(static (popup, tell) =>
        {
            var overlays = new[]
            {
                (popup.enterOverlay, popup.enterState), (popup.victoryOverlay, popup.victoryState),
                (popup.defeatOverlay, popup.defeatState), (popup.cleanUpOverlay, popup.cleanUpState),
            };
            // An overlay that is missing or has no controller is skipped, as it has no states to
            // search.
            foreach (var (overlay, state) in overlays)
                if (overlay?.Controller is { } controller && !StageRules.HasState(controller, state)) tell($"{overlay.Name} has no state \"{state}\": the trial would wait for its end");
        });
    }

    private static void CheckFees(GameStageSettings settings, Action<ContentFault> report)
    {
        GameStageDefinition?[] places = [settings.sanctum, settings.sanctumNightmare, settings.hall, settings.hallNightmare, settings.mine];
        // OfType drops the places that aren't set. Stages of event dimensions are added, while
        // other dimensions contribute none.
        var clearable = places.OfType<GameStageDefinition>().Concat(Content.All<DimensionAsset>().SelectMany(static d => d.spec.data is EventDimensionData data ? data.stages : []))
            .Select(static s => s.Id).ToHashSet(StringComparer.Ordinal);
        var filtered = Content.All<GameStageDefinition>().Where(static s => s.rewardFilterAsset != null).Select(static s => s.Id).ToHashSet(StringComparer.Ordinal);
        foreach (var row in SheetRules.Rows<GameStageLevelTable>())
        {
            // One empty currency is enough for a fault, be it for the first victory or for a
            // retry.
            if (filtered.Contains(row.Row.StageId) && (row.Row.VictoryRewardCurrencyIdOnFirst_00 == "" || row.Row.VictoryRewardCurrencyIdOnRetry_00 == ""))
                report(row.Fault("Its victories pay nothing that its filter could raise"));
            // A fee needs both a currency and an amount: a row with a currency but amount 0 counts
            // as free and is reported if its stage can be cleared.
            bool hasFee = row.Row.EnteringFeeCurrencyId != "" && row.Row.EnteringFeeAmount > 0;
            if (!hasFee && clearable.Contains(row.Row.StageId)) report(row.Fault("It needs a fee: what was won could be cleared again and again for nothing"));
            // This applies to rows of all stages, not only to those that can be cleared.
            if (hasFee && !row.Row.EnteringFeeConsumeOnSuccess) report(row.Fault("Its fee is to be taken on success: adverts and automatic tries would enter for nothing"));
        }
    }
}
