using System.Text;

namespace Stellan.Beta;

/// <summary>Calculates what the lanes have earned while the player was away.</summary>
public abstract class AbstractOfflineRewardFormula : AbstractAsset
{
    public override string ID => Id;

    /// <param name="minutes">Time away in minutes; at least 1.</param>
    /// <param name="result">The rewards; empty if no lane has earned anything.</param>
    /// <param name="logBuilder">Receives a line for each step, for the log.</param>
    public abstract void BuildUnfilteredRewards(int minutes, out List<CurrencyExpression> result, StringBuilder? logBuilder);

    /// <summary>Returns the same rewards with the bonus for watching an advert.</summary>
    public void BuildFilteredRewards(IReadOnlyList<CurrencyExpression>? source, out List<CurrencyExpression> result, StringBuilder? logBuilder)
    {
        result = [];
        if (source is not { Count: > 0 })
        {
            Log.Error("[UIOfflineRewardPopup.BuildFilteredRewards] source empty");
            return;
        }
        var settings = SettingHub.I.OfflineReward;
        foreach (var reward in source)
        {
            var factors = Array.Find(settings.filters, f => f.currency.Id == reward.Currency.Id) ?? settings.filterFallback;
            var filtered = new CurrencyExpression(reward.Currency, reward.ValueBase, reward.ValueBonusFactor + factors.factorOnAds);
            result.Add(filtered);
            logBuilder?.AppendLine($"offline reward filtered: {filtered}");
        }
    }
}
