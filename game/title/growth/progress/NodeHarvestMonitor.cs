using Corvane.EngineTools.Components;

namespace Wendmoor.Fablewick;

/// <summary>
/// Pays the revenue of the places on the map that the player holds, at fixed intervals. Characters that are stationed there raise it.
/// </summary>
public sealed class NodeHarvestMonitor : AbstractSingleton<NodeHarvestMonitor>
{
    /// <summary>Game seconds between two payments of a place.</summary>
    [Authored(Min = 0)] public float intervalInSeconds = 60;

    /// <summary>Revenue of each place.</summary>
    [Authored] public NodeData[] table = [];

    /// <summary>Whether each payment is written to the log.</summary>
    [Authored] public bool logResult;

    /// <summary>Level of the log messages about payments.</summary>
    [Authored] public LogLevel logType = LogLevel.Log;

    private Dictionary<string, IReadOnlyDictionary<string, int>>? _table;

    public float Interval => intervalInSeconds;

    /// <summary>Amounts by place and currency; null until the game is ready.</summary>
    public IReadOnlyDictionary<string, IReadOnlyDictionary<string, int>>? Table => _table;

    public void Harvest(string nodeId)
    {
        if (!TryGetNodeReward(nodeId, out var rewards)) return;
        foreach (var reward in rewards!)
        {
            reward.Currency.AddAmount(reward.ValueFiltered);
            if (logResult) DebugHelper.Log(logType, $"[{nameof(NodeHarvestMonitor)}.{nameof(Harvest)}] node = {nodeId}, {reward.Currency.Id} += {reward.ValueFiltered}");
        }
        PingSystem.Ping(null, new NodeHarvestedEvent(nodeId));
    }

    /// <summary>Returns the amounts of a place's next payment.</summary>
    public bool TryGetNodeReward(string nodeId, out CurrencyExpression[]? expressions)
    {
        expressions = _table?.GetValueOrDefault(nodeId) is { } amounts
            ? [.. amounts.Select(a => new CurrencyExpression(a.Key, a.Value + CalculateNodeRewardBonus(nodeId, a.Key)))]
            : null;
        return expressions != null;
    }

    /// <summary>Returns what a character's place would pay with this character alone.</summary>
    public bool TryGetCharacterReward(string characterId, out CurrencyExpression[]? expressions)
    {
        expressions = CharacterFactory.Instance.Instances.GetValueOrDefault(characterId)?.Node is { } node ? FindReward(node.Id, characterId) : null;
        return expressions != null;
    }

    /// <summary>
    /// Returns what a place would pay with this character alone, wherever the character is now; null for a place that pays nothing.
    /// </summary>
    public CurrencyExpression[]? FindReward(string nodeId, string characterId) => _table?.GetValueOrDefault(nodeId) is { } amounts
        ? [.. amounts.Select(a => new CurrencyExpression(a.Key, a.Value + CalculateCharacterRewardBonus(characterId, a.Value)))] : null;

    public int CalculateNodeRewardBonus(string nodeId, string currencyId) =>
        NodeFactory.Instance.Instances.TryGetValue(nodeId, out var node) && CurrencyFactory.Instance.Instances.ContainsKey(currencyId)
            ? node.CharacterIds.Sum(id => CalculateCharacterRewardBonus(id ?? "", _table![nodeId][currencyId]))
            : 0;

    /// <summary>Returns the amount that a character adds: the base amount, raised by the character's tier and grade.</summary>
    public int CalculateCharacterRewardBonus(string characterId, int valueBase)
    {
        if (!CharacterFactory.Instance.Instances.TryGetValue(characterId, out var character)) return 0;
        int grade = Math.Max(0, character.Grade - 2), tier = Math.Max(0, (character.Tier?.level ?? 0) - 1);
        float factor = tier * 0.1f + grade, amount = factor * valueBase + valueBase;
        if (logResult) DebugHelper.Log(logType, string.Create(CultureInfo.InvariantCulture, $"농사 : {amount} = {valueBase} * {factor:P} (grade = {grade}, tier = {tier})"));
        return (int)MathF.Floor(amount);
    }

    protected override void OnAwakeRoutine()
    {
        Listen<AppReadyEvent>(OnAppReady);
    }

    private bool OnAppReady(AppReadyEvent e)
    {
        var amounts = new Dictionary<string, Dictionary<string, int>>(StringComparer.Ordinal);
        foreach (var data in table)
        {
            var node = NodeFactory.Instance.Instances[data.node.Id];
            if (!amounts.TryGetValue(node.Id, out var ofNode))
            {
                amounts[node.Id] = ofNode = new(StringComparer.Ordinal);
                node.Owner.Add(new NodeHarvestTimer { node = node });
            }
            foreach (var harvest in data.table) ofNode.TryAdd(CurrencyFactory.Instance.Instances[harvest.currency.Id].Id, harvest.valueBase);
        }
        _table = amounts.ToDictionary(static a => a.Key, static IReadOnlyDictionary<string, int> (a) => a.Value, StringComparer.Ordinal);
        return true;
    }
}

/// <summary>The revenue of one place.</summary>
public sealed class NodeData
{
    /// <summary>Place that pays the revenue.</summary>
    [Authored(Required = true)] public NodeDefinition node;

    /// <summary>Amounts of the revenue. If a currency occurs twice, the first entry counts.</summary>
    [Authored] public HarvestData[] table = [];
}

/// <summary>An amount of a currency.</summary>
public sealed class HarvestData
{
    /// <summary>Currency of the revenue.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;

    /// <summary>Amount of each payment, before the heroes at the place raise it.</summary>
    [Authored(Min = 0)] public int valueBase;
}

/// <summary>
/// Lets a place pay when its interval is over. Time stands still while the player doesn't hold the place, and while the game is closed.
/// </summary>
public sealed class NodeHarvestTimer : Component
{
    private const float SecondsBetweenNotes = 10;

    private float _noted;

    public Node node { get; internal set; } = null!;

    /// <summary>Game seconds since the last payment. Stored in the saved game.</summary>
    public float delta { get; private set; }

    protected override void OnCreate()
    {
        float kept = node.GetFloat(NodeSaveData.HarvestSecondsKey, 0);
        // A damaged number starts again at 0, and one that is too high leads to a single payment.
        delta = _noted = kept > 0 ? Math.Min(kept, NodeHarvestMonitor.Instance.Interval) : 0;
    }

    protected override void OnFrame()
    {
        if (!node.IsUnlocked || !node.IsConquered) return;
        if (delta < NodeHarvestMonitor.Instance.Interval)
        {
            delta += Clock.Delta;
            if (delta - _noted >= SecondsBetweenNotes) Note();
            return;
        }
        NodeHarvestMonitor.Instance.Harvest(node.Id);
        delta = 0;
        Note();
    }

    private void Note() => node.SetFloat(NodeSaveData.HarvestSecondsKey, _noted = delta);
}
