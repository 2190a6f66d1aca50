using Corvane.EngineTools.Components;

namespace Wendmoor.Fablewick;

/// <summary>Places of the map that the player holds pay at fixed times, more with characters stationed there.</summary>
public sealed class NodeHarvestMonitor : AbstractSingleton<NodeHarvestMonitor>
{
    /// <summary>Game seconds between two harvests of a place.</summary>
    [Authored(Min = 0)] public float intervalInSeconds = 60;

    /// <summary>What each place pays.</summary>
    [Authored] public NodeData[] table = [];

    /// <summary>Every payment is logged.</summary>
    [Authored] public bool logResult;

    /// <summary>At which level payments are logged.</summary>
    [Authored] public LogLevel logType = LogLevel.Log;

    private Dictionary<string, IReadOnlyDictionary<string, int>>? _table;

    public float Interval => intervalInSeconds;

    /// <summary>Amounts by place and currency; null before the game is ready.</summary>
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

    /// <summary>What the next harvest pays.</summary>
    public bool TryGetNodeReward(string nodeId, out CurrencyExpression[]? expressions)
    {
        expressions = _table?.GetValueOrDefault(nodeId) is { } amounts
            ? [.. amounts.Select(a => new CurrencyExpression(a.Key, a.Value + CalculateNodeRewardBonus(nodeId, a.Key)))]
            : null;
        return expressions != null;
    }

    /// <summary>What a place pays with one character alone.</summary>
    public bool TryGetCharacterReward(string characterId, out CurrencyExpression[]? expressions)
    {
        expressions = CharacterFactory.Instance.Instances.GetValueOrDefault(characterId)?.Node is { } node ? FindReward(node.Id, characterId) : null;
        return expressions != null;
    }

    /// <summary>What the place would pay with that character alone, wherever he is now; null for a place that pays nothing.</summary>
    public CurrencyExpression[]? FindReward(string nodeId, string characterId) => _table?.GetValueOrDefault(nodeId) is { } amounts
        ? [.. amounts.Select(a => new CurrencyExpression(a.Key, a.Value + CalculateCharacterRewardBonus(characterId, a.Value)))] : null;

    public int CalculateNodeRewardBonus(string nodeId, string currencyId) =>
        NodeFactory.Instance.Instances.TryGetValue(nodeId, out var node) && CurrencyFactory.Instance.Instances.ContainsKey(currencyId)
            ? node.CharacterIds.Sum(id => CalculateCharacterRewardBonus(id ?? "", _table![nodeId][currencyId]))
            : 0;

    /// <summary>Holds the base amount itself; tier and grade add to it.</summary>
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

/// <summary>What one place pays.</summary>
public sealed class NodeData
{
    /// <summary>The place that pays.</summary>
    [Authored(Required = true)] public NodeDefinition node;

    /// <summary>Its currencies; of one named twice the first entry counts.</summary>
    [Authored] public HarvestData[] table = [];
}

/// <summary>An amount of a currency.</summary>
public sealed class HarvestData
{
    /// <summary>What it pays.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;

    /// <summary>How much each harvest brings, before what the heroes there add.</summary>
    [Authored(Min = 0)] public int valueBase;
}

/// <summary>Lets its place pay whenever its time has come. Time waits while the player doesn't hold the place, and while the game is closed.</summary>
public sealed class NodeHarvestTimer : Component
{
    private const float SecondsBetweenNotes = 10;

    private float _noted;

    public Node node { get; internal set; } = null!;

    /// <summary>Game seconds since the place last paid. Noted with the player's game.</summary>
    public float delta { get; private set; }

    protected override void OnCreate()
    {
        float kept = node.GetFloat(NodeSaveData.HarvestSecondsKey, 0);
        // A damaged number begins anew, and pays once at most.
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
