using Services;

namespace Stellan.Beta;

/// <summary>Entry of the game log for a change of a currency's amount.</summary>
public readonly struct CurrencyChangeLog(CurrencyAmountChangedEvent data) : IRemoteLog
{
    public string LogType { get; } = $"{data.ClientTypeName}.{data.ClientApiName}";

    public BackendParam Param { get; } = new BackendParam().Add("Content", data.ContentName).Add("Currency", data.CurrencyId).Add("Change", data.Change).Add("Current", data.Current);
}

/// <summary>Decides which changes of a currency are logged.</summary>
public sealed class CurrencyAmountLogScenario
{
    /// <summary>The currency.</summary>
    [Authored(Required = true)] public CurrencyDefinition target;

    /// <summary>Whether gains are logged, and whether only those with a known cause are.</summary>
    [Authored] public bool logOnAdd, requireAddCategory;

    /// <summary>Smallest gain that is logged.</summary>
    [Authored] public int addThreshold;

    /// <summary>Whether expenses are logged, and whether only those with a known cause are.</summary>
    [Authored] public bool logOnConsume, requireConsumeCategory;

    /// <summary>Smallest expense that is logged, as a negative number.</summary>
    [Authored] public int consumeThreshold;

    public string Id => target.Id;

    /// <summary>Logs the change if it is notable. Returns whether it did.</summary>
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

/// <summary>Writes notable changes of currencies to the server's game log.</summary>
public sealed class CurrencyAmountLogger : Component, IPingReceiver
{
    /// <summary>One for each currency that is logged.</summary>
    [Authored] public CurrencyAmountLogScenario[] scenarios = [];

    /// <summary>The scenarios by currency id; empty while the component is disabled.</summary>
    public Dictionary<string, CurrencyAmountLogScenario> Scenarios { get; } = [];

    protected override void OnEnable()
    {
        this.Listen<CurrencyAmountChangedEvent>(OnCurrencyAmountChanged);
        foreach (var scenario in scenarios) Scenarios.Add(scenario.Id, scenario);
    }

    protected override void OnDisable() => Scenarios.Clear();

    private bool OnCurrencyAmountChanged(CurrencyAmountChangedEvent data) => Scenarios.TryGetValue(data.CurrencyId, out var scenario) && scenario.TryLog(data);
}
