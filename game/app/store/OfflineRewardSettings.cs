namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public OfflineRewardSettings OfflineReward = new();
}

/// <summary>Settings of what the lanes earn while the player is away.</summary>
public sealed class OfflineRewardSettings : AbstractAsset
{
    /// <summary>Factors of the earnings that are paid.</summary>
    public class OfflineRewardFactors
    {
        /// <summary>Factors of the earnings that are paid at once, and for watching an advert.</summary>
        [Authored] public float factorOnConfirm = 1, factorOnAds = 2;
    }

    public sealed class OfflineRewardFilter : OfflineRewardFactors
    {
        /// <summary>The currency to which the factors apply.</summary>
        [Authored(Required = true)] public CurrencyDefinition currency;
    }

    /// <summary>Whether anything is paid for the time away.</summary>
    [Authored] public bool isOn;

    /// <summary>The storage of the time at which the player was last seen.</summary>
    [Authored(Required = true)] public UserDataDefinition saveDefinition;

    /// <summary>Name of the item in that storage.</summary>
    [Authored] public string saveId = "OfflineReward";

    /// <summary>Formula that converts minutes into amounts.</summary>
    [Authored] public AbstractOfflineRewardFormula? formula;

    /// <summary>Account level from which earnings are paid.</summary>
    [Authored] public int requiredAccountLevel;

    /// <summary>Time in seconds between two updates.</summary>
    [Authored] public int cooltime = 60;

    /// <summary>Shortest time away that is paid, and longest time that counts, in minutes.</summary>
    [Authored] public int minutesMin = 10, minutesMax = 720;

    /// <summary>Number of foes that a lane is assumed to defeat per minute.</summary>
    [Authored] public int avergeKillCount;

    /// <summary>Factors of single currencies.</summary>
    [Authored] public OfflineRewardFilter[] filters = [];

    /// <summary>Factors of all other currencies.</summary>
    [Authored] public OfflineRewardFactors filterFallback = new();

    /// <summary>Number of minutes away that <see cref="OpenTestAmountPopup"/> offers to pay.</summary>
    [Authored] public int testAmount = 60;

    public override string ID => Id;

    /// <summary>Returns what a lane earns on this level in a number of minutes; null if the formula doesn't count by lanes.</summary>
    public CurrencyExpression? GetEarnings(GameStageLevel? level, int minutes) =>
        formula is OfflineRewardFormula_20240920 lanes && level?.GetOfflineRewards(false) is [var first, ..]
            ? new CurrencyExpression(first.Currency, lanes.GetEarnings(first.ValueBase, minutes))
            : null;

    /// <summary>
    /// Returns the time in hours that the lanes, on their current levels, need to earn an amount while the player is away; 0 if they don't
    /// earn this currency.
    /// </summary>
    public double GetHours(CurrencyDefinition currency, int amount)
    {
        if (formula == null) return 0;
        formula.BuildUnfilteredRewards(60, out var hour, null);
        return hour.Find(r => r.Currency.Id == currency.Id) is { ValueFiltered: > 0 and var earned } ? (double)amount / earned : 0;
    }

    /// <summary>Returns the earnings of all unlocked lanes per minute. Returns false if no cleared stage pays this currency.</summary>
    public bool TryGetOfflineReward(CurrencyDefinition currency, out int amount)
    {
        if (!GameStageFactory.Instance.TryGetLatestTourByOfflineReward(currency, out amount)) return false;
        int lanes = GameSlotFactory.Instance.Tours.Count(static s => s.IsUnlocked);
        amount = (int)Math.Min((long)lanes * amount * avergeKillCount, Currency.AmountMax);
        return true;
    }

    /// <summary>Developer action: behaves as if the game had never been played.</summary>
    public void ResetSaves() => Act(static m => m.ResetTimestamp());

    /// <summary>Developer action: behaves as if the game had last been seen a day earlier.</summary>
    public void RollbackTimestamp() => Act(static m =>
    {
        if (m.IsInitialized) m.UpdateTimestamp(m.Timestamp.AddDays(-1));
    });

    /// <summary>Developer action: behaves as if the player had just come back.</summary>
    public void Refresh() => Act(static m => m.Refresh(true));

    /// <summary>Developer action: offers to pay the number of minutes in <see cref="testAmount"/>, if there are any.</summary>
    public void OpenTestAmountPopup() => Act(_ =>
    {
        if (testAmount > 0) SettingHub.I.UI.OpenOfflineRewardPopup(testAmount);
    });

    private static void Act(Action<ProjectManager.OfflineRewardModule> action)
    {
        if (App.HasSingleton && App.Instance.IsPlaying) action(ProjectManager.I.OfflineReward);
    }
}
