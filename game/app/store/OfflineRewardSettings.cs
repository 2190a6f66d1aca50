namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public OfflineRewardSettings OfflineReward = new();
}

/// <summary>What the lanes earn while the player is away.</summary>
public sealed class OfflineRewardSettings : AbstractAsset
{
    /// <summary>Parts of the earnings that are paid.</summary>
    public class OfflineRewardFactors
    {
        /// <summary>Paid at once, and paid for an advert.</summary>
        [Authored] public float factorOnConfirm = 1, factorOnAds = 2;
    }

    public sealed class OfflineRewardFilter : OfflineRewardFactors
    {
        /// <summary>The currency whose amounts these factors change.</summary>
        [Authored(Required = true)] public CurrencyDefinition currency;
    }

    /// <summary>Off, nothing is paid for being away.</summary>
    [Authored] public bool isOn;

    /// <summary>Keeps when the player was last seen.</summary>
    [Authored(Required = true)] public UserDataDefinition saveDefinition;

    /// <summary>Names the item in that storage.</summary>
    [Authored] public string saveId = "OfflineReward";

    /// <summary>Turns minutes into amounts.</summary>
    [Authored] public AbstractOfflineRewardFormula? formula;

    /// <summary>The account level from which on it is paid.</summary>
    [Authored] public int requiredAccountLevel;

    /// <summary>Seconds between two looks at the clock.</summary>
    [Authored] public int cooltime = 60;

    /// <summary>Fewer minutes aren't paid, more don't count.</summary>
    [Authored] public int minutesMin = 10, minutesMax = 720;

    /// <summary>Foes that a lane is taken to beat in a minute.</summary>
    [Authored] public int avergeKillCount;

    /// <summary>Factors of single currencies.</summary>
    [Authored] public OfflineRewardFilter[] filters = [];

    /// <summary>Factors of all other currencies.</summary>
    [Authored] public OfflineRewardFactors filterFallback = new();

    public override string ID => Id;

    /// <summary>What one lane earns there while the player is away; null where that is not counted by lanes.</summary>
    public CurrencyExpression? GetEarnings(GameStageLevel? level, int minutes) =>
        formula is OfflineRewardFormula_20240920 lanes && level?.GetOfflineRewards(false) is [var first, ..] ? new CurrencyExpression(first.Currency, lanes.GetEarnings(first.ValueBase, minutes)) : null;

    /// <summary>How long the lanes, as they stand, would take to earn so much while the player is away; 0 when they don't.</summary>
    public double GetHours(CurrencyDefinition currency, int amount)
    {
        if (formula == null) return 0;
        formula.BuildUnfilteredRewards(60, out var hour, null);
        return hour.Find(r => r.Currency.Id == currency.Id) is { ValueFiltered: > 0 and var earned } ? (double)amount / earned : 0;
    }

    /// <summary>A minute's earnings of all opened lanes. False when no cleared stage pays that currency.</summary>
    public bool TryGetOfflineReward(CurrencyDefinition currency, out int amount)
    {
        if (!GameStageFactory.Instance.TryGetLatestTourByOfflineReward(currency, out amount)) return false;
        int lanes = GameSlotFactory.Instance.Tours.Count(static s => s.IsUnlocked);
        amount = (int)Math.Min((long)lanes * amount * avergeKillCount, Currency.AmountMax);
        return true;
    }
}
