using Corvane.EngineTools.Components;

namespace Wendmoor.Fablewick;

/// <summary>What the whole account gets more of, and how seldom each tier is drawn.</summary>
public sealed class FablewickStoreSettings : Asset
{
    /// <summary>The currency that the gold bonus raises.</summary>
    [Authored(Required = true)] public CurrencyDefinition gold;

    /// <summary>0.5 adds half to what kills pay.</summary>
    [Authored] public float goldBuffFactor;

    /// <summary>The currency that the experience bonus raises.</summary>
    [Authored(Required = true)] public CurrencyDefinition exp;

    /// <summary>0.5 adds half to what kills pay.</summary>
    [Authored] public float expBuffFactor;

    /// <summary>0.5 lets parties march half as fast again.</summary>
    [Authored] public float speedBuffFactor;

    /// <summary>One entry for each tier.</summary>
    [Authored] public SummonWeightData[] summonWeightData = [];

    /// <summary>0 while no blessing of that kind runs, as the next two.</summary>
    public float AccountGoldBuffFactor => IsBlessed(static b => b.IsGoldActive) ? goldBuffFactor : 0;

    public float AccountExpBuffFactor => IsBlessed(static b => b.IsExpActive) ? expBuffFactor : 0;

    public float AccountSpeedBuffFactor => IsBlessed(static b => b.IsSpeedActive) ? speedBuffFactor : 0;

    /// <summary>Rounded up.</summary>
    public int GetAccountBuffAppliedCurrencyBonus(string currencyId, int amountBase)
    {
        float factor = currencyId == gold.Id ? AccountGoldBuffFactor : currencyId == exp.Id ? AccountExpBuffFactor : 0;
        return (int)MathF.Ceiling(factor * amountBase);
    }

    public int GetAccountBuffAppliedCurrencyAmount(string currencyId, int amountBase) => amountBase + GetAccountBuffAppliedCurrencyBonus(currencyId, amountBase);

    public float GetAccountBuffAppliedSpeed() => 1 + AccountSpeedBuffFactor;

    /// <summary>The next trial of a lane's stage may begin by itself.</summary>
    public bool CanAutoTrial() => StellanManager.HasInstance && StellanManager.I.Automation.IsTrialAutomated;

    /// <summary>Battles also run where there is no host.</summary>
    private static bool IsBlessed(Func<StellanManager.BuffModule, bool> ask) => StellanManager.HasInstance && ask(StellanManager.I.Buff);
}

/// <summary>How often a tier is drawn.</summary>
public sealed class SummonWeightData
{
    /// <summary>Whoever is of this tier is drawn with the weight below.</summary>
    [Authored(Required = true)] public Tier tier;

    /// <summary>Its share for each character that it has.</summary>
    [Authored] public float weight;
}

/// <summary>Holds the account's bonuses and adds them to what kills pay.</summary>
public sealed class FablewickBMManager : AbstractSingleton<FablewickBMManager>
{
    /// <summary>How much each bonus adds.</summary>
    [Authored(Required = true)] public FablewickStoreSettings storeSettings;

    protected override void OnAwakeRoutine()
    {
        Listen<FilterKillRewardsRequest>(OnFilterKillRewards);
    }

    private bool OnFilterKillRewards(FilterKillRewardsRequest request)
    {
        foreach (var reward in request.Expressions) reward.ValueBase = storeSettings.GetAccountBuffAppliedCurrencyAmount(reward.Currency.Id, reward.ValueBase);
        return true;
    }
}
