/*
 * Keeps the player's amount of a currency in save data and announces its changes. AddAmount and
 * Consume work out a new total and pass it to SetAmount, which applies the limits, stores the
 * value and sends the events. The amount isn't cached: each read goes to the save data, so code
 * that changes it must go through SetAmount for limits and events to apply.
 */
namespace Corvane.Halcyte.FactoryTypes;

public static class CurrencySaveData
{
    public const string AmountKey = "a";
}

/// <summary>The player's amount of one currency: at least 0, and at most two billion or the currency's hard limit.</summary>
public sealed class Currency : AbstractInstanceKeyValueBased<CurrencyFactory, Currency, CurrencyDefinition>, IPingSender
{
    /// <summary>Highest amount of any currency.</summary>
    public const int AmountMax = 2_000_000_000;

    public bool IsInstantiated { get; private set; }
    public bool InternalDependenciesBuilt { get; private set; }
    public bool IsInitialized { get; private set; }

    public override IContext? Context => Definition.Context;
    public override bool IsPersistent => true;
    public override CurrencyFactory Factory => CurrencyFactory.Instance;

    /// <summary>
    /// Until an amount is stored, the definition's initial amount counts.
    /// </summary>
    public int Amount => GetInt(CurrencySaveData.AmountKey, Definition.amountInitial);

    public bool IsMaxWarning => IsAt(Definition.amountLimitWarning);
    public bool IsMaxSoft => IsAt(Definition.amountLimitSoft);
    public bool IsMaxHard => IsAt(Definition.amountLimitHard);

    /// <summary>Adds to the amount. The optional texts tell analytics what caused the change.</summary>
    public void AddAmount(int amount, bool allowOverflow = false, string? clientTypeName = null, string? clientApiName = null, string? contentName = null) =>
        SetAmount(Saturate((long)Amount + amount), allowOverflow, clientTypeName, clientApiName, contentName);

    /// <summary>Takes from the amount, or takes all if there is less. Check the amount before the player pays.</summary>
    public void Consume(int consumeAmount, bool allowOverflow = false, string? clientTypeName = null, string? clientApiName = null, string? contentName = null) =>
        SetAmount(Saturate((long)Amount - consumeAmount), allowOverflow, clientTypeName, clientApiName, contentName);

    /// <summary>
    /// An unchanged amount returns early, with nothing stored and no event sent.
    /// </summary>
    public void SetAmount(int newAmount, bool allowOverflow = false, string? clientTypeName = null, string? clientApiName = null, string? contentName = null)
    {
        int old = Amount;
        if (newAmount == old) return;
        int value = Math.Max(newAmount, 0);
        if (!allowOverflow && Definition.amountLimitHard >= 1) value = Math.Min(value, Definition.amountLimitHard);
        // Applies even with allowOverflow, which lifts only the currency's own hard limit.
        value = Math.Min(value, AmountMax);
        SetInt(CurrencySaveData.AmountKey, value);
        SetDirty();

        // The request is what was asked for, the change what the limits left of it. With a hard
        // limit of 100, adding 30 to 90 gives request 30 and change 10; adding 5 to 100 gives
        // change 0, so just the two general events follow.
        int change = value - old, request = Saturate((long)newAmount - old);
        if (change > 0) PingSystem.Ping(this, new CurrencyEarnedEvent(Id, request, change, value, clientTypeName, clientApiName, contentName));
        else if (change < 0) PingSystem.Ping(this, new CurrencyConsumedEvent(Id, request, change, value, clientTypeName, clientApiName, contentName));
        PingSystem.Ping(this, new CurrencyAmountChangedEvent(Id, request, change, value, clientTypeName, clientApiName, contentName));
        PingSystem.Ping(this, new CurrencySaveDataChangedEvent(Id, clientTypeName, clientApiName, contentName));
    }

    public override void InitializeStandaloneProperties() => IsInstantiated = true;
    public override void InitializeRelativeProperties() => InternalDependenciesBuilt = true;
    public override void CompleteProperties() => IsInitialized = true;

    protected override CurrencyDefinition GetDefinitionInternally(string definitionId) => CurrencyFactory.Instance.Definitions[definitionId];

    /// <summary>
    /// Sums are made as long and cut here, because 2,000,000,000 + 2,000,000,000 would wrap to a
    /// negative int, which SetAmount would turn into 0.
    /// </summary>
    private static int Saturate(long value) => (int)Math.Clamp(value, int.MinValue, int.MaxValue);

    /// <summary>
    /// A limit of 0 gives false at any amount.
    /// </summary>
    private bool IsAt(int limit) => limit >= 1 && Amount >= limit;
}
