/*
 * Turns minutes away into amounts of currency, in two ways. The first multiplies the rewards of a
 * single land by the number of unlocked lanes; the second adds up what the lanes' own lands pay
 * per minute, then applies minutes and factor. Both cap amounts at Currency.AmountMax and return
 * an empty list if no land pays.
 */
using System.Text;

namespace Stellan.Beta;

/// <summary>Each unlocked lane earns what the last unlocked land pays.</summary>
public sealed class OfflineRewardFormula_20240919 : AbstractOfflineRewardFormula
{
    /// <summary>The lands that count.</summary>
    [Authored] public GameStageDefinition[] targetStages = [];

    public override void BuildUnfilteredRewards(int minutes, out List<CurrencyExpression> result, StringBuilder? logBuilder)
    {
        result = [];
        // Ordinal order compares character by character, so "s10" would come before "s2"; numbers
        // in the ids need equal length for the last land to win.
        var stage = targetStages.Select(static d => GameStageFactory.Instance.Instances[d.Id]).Where(static s => s.IsUnlocked).MaxBy(static s => s.Id, StringComparer.Ordinal);
        if (stage == null) return;
        var level = stage.Definition.GetLevel(stage.LevelMax);
        int lanes = GameSlotFactory.Instance.Tours.Count(static s => s.IsUnlocked);
        logBuilder?.AppendLine($"target stage level found; stageId = {level.StageId}, stageLevel = {level.StageLevel}");
        foreach (var reward in level.GetOfflineRewards(false) ?? [])
        {
            // Multiplied as long, since an int could overflow before the cap. 60 minutes, 3 lanes
            // and a value of 5 give 900.
            var earned = new CurrencyExpression(reward.Currency, (int)Math.Min((long)minutes * lanes * reward.ValueFiltered, Currency.AmountMax));
            result.Add(earned);
            logBuilder?.AppendLine($"unfiltered reward added: {earned}");
        }
    }
}

/// <summary>Each lane earns what its own land pays, times a factor.</summary>
public sealed class OfflineRewardFormula_20240920 : AbstractOfflineRewardFormula
{
    /// <summary>Factor of the amounts that all lands pay: 1.1 pays a tenth more.</summary>
    [Authored(Min = 0)] public float factor = 1;

    public override void BuildUnfilteredRewards(int minutes, out List<CurrencyExpression> result, StringBuilder? logBuilder)
    {
        result = [];
        foreach (var slot in GameSlotFactory.Instance.Tours)
        {
            if (!slot.IsUnlocked || !slot.HasStage) continue;
            foreach (var reward in slot.GetStageLevel()?.GetOfflineRewards(false) ?? [])
            {
                logBuilder?.AppendLine($"unfiltered offline reward building: {reward}");
                if (result.Find(r => r.Currency.Id == reward.Currency.Id) is { } known)
                {
                    known.ValueBase += reward.ValueBase;
                    logBuilder?.AppendLine($"unfiltered offline reward updated: {known}");
                }
                else
                {
                    // A new object, because ValueBase is changed in place here and below, and the
                    // level's own reward must keep its value.
                    result.Add(new CurrencyExpression(reward));
                    logBuilder?.AppendLine($"unfiltered offline reward added: {result[^1]}");
                }
            }
        }
        foreach (var reward in result)
        {
            // Applied to the sum, so that rounding happens once: with factor 1.1 and one minute,
            // lanes paying 3 and 4 give 7.7, rounded to 8, while rounding each lane would give 3
            // and 4.
            reward.ValueBase = GetEarnings(reward.ValueBase, minutes);
            logBuilder?.AppendLine($"offline reward built: {reward}");
        }
    }

    /// <summary>Returns the earnings for a number of minutes.</summary>
    public int GetEarnings(int perMinute, int minutes) => (int)Math.Min(MathF.Round(factor * ((long)perMinute * minutes)), Currency.AmountMax);
}
