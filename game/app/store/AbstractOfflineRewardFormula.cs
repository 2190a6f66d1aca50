using System.Text;

namespace Stellan.Beta;

/// <summary>Turns minutes away into what the lanes have earned.</summary>
public abstract class AbstractOfflineRewardFormula : AbstractAsset
{
    public override string ID => Id;

    /// <param name="minutes">1 or more.</param>
    /// <param name="result">Empty when no lane earned anything.</param>
    /// <param name="logBuilder">Gets a line for each step.</param>
    public abstract void BuildUnfilteredRewards(int minutes, out List<CurrencyExpression> result, StringBuilder? logBuilder);

    /// <summary>The same rewards with what an advert adds to them.</summary>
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
