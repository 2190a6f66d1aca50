using Services;

namespace Stellan.Beta;

/// <summary>A currency's change in the game log.</summary>
public readonly struct CurrencyChangeLog(CurrencyAmountChangedEvent data) : IRemoteLog
{
    public string LogType { get; } = $"{data.ClientTypeName}.{data.ClientApiName}";

    public BackendParam Param { get; } = new BackendParam().Add("Content", data.ContentName).Add("Currency", data.CurrencyId).Add("Change", data.Change).Add("Current", data.Current);
}

/// <summary>Which changes of a currency are worth an entry.</summary>
public sealed class CurrencyAmountLogScenario
{
    /// <summary>The currency that is watched.</summary>
    [Authored(Required = true)] public CurrencyDefinition target;

    /// <summary>Gains are logged, and only those whose cause is known.</summary>
    [Authored] public bool logOnAdd, requireAddCategory;

    /// <summary>The smallest gain.</summary>
    [Authored] public int addThreshold;

    /// <summary>Spendings are logged, and only those whose cause is known.</summary>
    [Authored] public bool logOnConsume, requireConsumeCategory;

    /// <summary>The smallest spending, as a negative number.</summary>
    [Authored] public int consumeThreshold;

    public string Id => target.Id;

    /// <summary>True when an entry was sent.</summary>
    public bool TryLog(CurrencyAmountChangedEvent data)
    {
        bool hasCause = !string.IsNullOrEmpty(data.ClientTypeName);
        bool isNotable = data.Change switch
        {
            > 0 => logOnAdd && (hasCause || !requireAddCategory) && data.Change >= addThreshold,
            < 0 => logOnConsume && (hasCause || !requireConsumeCategory) && data.Change <= consumeThreshold,
            _ => false,
        };
        if (isNotable) ProjectManager.I.RemoteLog.SendLog(new CurrencyChangeLog(data));
        return isNotable;
    }
}

/// <summary>Tells the server's game log of notable gains and spendings.</summary>
public sealed class CurrencyAmountLogger : Component, IPingReceiver
{
    /// <summary>One for each currency that counts.</summary>
    [Authored] public CurrencyAmountLogScenario[] scenarios = [];

    /// <summary>By currency, while it listens.</summary>
    public Dictionary<string, CurrencyAmountLogScenario> Scenarios { get; } = [];

    protected override void OnEnable()
    {
        this.Listen<CurrencyAmountChangedEvent>(OnCurrencyAmountChanged);
        foreach (var scenario in scenarios) Scenarios.Add(scenario.Id, scenario);
    }

    protected override void OnDisable() => Scenarios.Clear();

    private bool OnCurrencyAmountChanged(CurrencyAmountChangedEvent data) => Scenarios.TryGetValue(data.CurrencyId, out var scenario) && scenario.TryLog(data);
}
