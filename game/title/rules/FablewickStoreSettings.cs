using Corvane.EngineTools.Components;

namespace Wendmoor.Fablewick;

/// <summary>Bonuses for the whole account, and the weights of tiers in draws.</summary>
public sealed class FablewickStoreSettings : Asset
{
    /// <summary>Currency that the gold bonus raises.</summary>
    [Authored(Required = true)] public CurrencyDefinition gold;

    /// <summary>Part that the gold bonus adds to the rewards for kills: 0.5 adds half.</summary>
    [Authored] public float goldBuffFactor;

    /// <summary>Currency that the experience bonus raises.</summary>
    [Authored(Required = true)] public CurrencyDefinition exp;

    /// <summary>Part that the experience bonus adds to the rewards for kills: 0.5 adds half.</summary>
    [Authored] public float expBuffFactor;

    /// <summary>Part that the speed bonus adds to the speed of marching parties: 0.5 adds half.</summary>
    [Authored] public float speedBuffFactor;

    /// <summary>Weights in draws, with one entry for each tier.</summary>
    [Authored] public SummonWeightData[] summonWeightData = [];

    /// <summary>
    /// Gold bonus that currently applies; 0 without an active blessing. The next two properties are the same for experience and speed.
    /// </summary>
    public float AccountGoldBuffFactor => IsBlessed(static b => b.IsGoldActive) ? goldBuffFactor : 0;

    public float AccountExpBuffFactor => IsBlessed(static b => b.IsExpActive) ? expBuffFactor : 0;

    public float AccountSpeedBuffFactor => IsBlessed(static b => b.IsSpeedActive) ? speedBuffFactor : 0;

    /// <summary>Whether the blessing of a new account is active. The next three properties are the same for those from adverts.</summary>
    public bool AccountFirstBuffEnabledByTIme => IsBlessed(static b => b.First.IsActive);

    public bool AccountGoldBuffEnabledByTime => IsBlessed(static b => b.Advertisement.IsGoldActive);

    public bool AccountExpBuffEnabledByTime => IsBlessed(static b => b.Advertisement.IsExpActive);

    public bool AccountSpeedBuffEnabledByTime => IsBlessed(static b => b.Advertisement.IsSpeedActive);

    /// <summary>Returns the amount that the active bonus adds, rounded up.</summary>
    public int GetAccountBuffAppliedCurrencyBonus(string currencyId, int amountBase)
    {
        float factor = currencyId == gold.Id ? AccountGoldBuffFactor : currencyId == exp.Id ? AccountExpBuffFactor : 0;
        return (int)MathF.Ceiling(factor * amountBase);
    }

    public int GetAccountBuffAppliedCurrencyAmount(string currencyId, int amountBase) => amountBase + GetAccountBuffAppliedCurrencyBonus(currencyId, amountBase);

    public float GetAccountBuffAppliedSpeed() => 1 + AccountSpeedBuffFactor;

    /// <summary>Returns whether the next trial of a lane's stage may start by itself.</summary>
    public bool CanAutoTrial() => StellanManager.HasInstance && StellanManager.I.Automation.IsTrialAutomated;

    /// <summary>Returns whether a blessing is active. Battles also run without the manager that knows this.</summary>
    private static bool IsBlessed(Func<StellanManager.BuffModule, bool> ask) => StellanManager.HasInstance && ask(StellanManager.I.Buff);
}

/// <summary>The weight of one tier in draws.</summary>
public sealed class SummonWeightData
{
    /// <summary>Tier to which the weight belongs.</summary>
    [Authored(Required = true)] public Tier tier;

    /// <summary>Weight of each character of the tier.</summary>
    [Authored] public float weight;
}

/// <summary>Adds the account's bonuses to the rewards for kills.</summary>
public sealed class FablewickBMManager : AbstractSingleton<FablewickBMManager>
{
    /// <summary>Sizes of the bonuses.</summary>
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
