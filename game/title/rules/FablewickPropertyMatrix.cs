namespace Wendmoor.Fablewick;

/// <summary>The stats of this game.</summary>
public sealed class FablewickPropertyMatrix : AbstractPropertyMatrix
{
    /// <summary>The stat that says how much a hit takes.</summary>
    [Authored(Required = true)] public GamePropertyAsset power;

    /// <summary>The stat that says how much a fighter bears.</summary>
    [Authored(Required = true)] public GamePropertyAsset health;

    /// <summary>How quickly one strikes again.</summary>
    [Authored(Required = true)] public GamePropertyAsset speed;

    /// <summary>How often hits are critical.</summary>
    [Authored(Required = true)] public GamePropertyAsset critChance;

    /// <summary>How much critical hits add.</summary>
    [Authored(Required = true)] public GamePropertyAsset critFactor;

    /// <summary>How much of a hit is held off.</summary>
    [Authored(Required = true)] public GamePropertyAsset defence;

    /// <summary>Bears hits before health does.</summary>
    [Authored(Required = true)] public GamePropertyAsset shield;

    /// <summary>How often one rises again.</summary>
    [Authored(Required = true)] public GamePropertyAsset lives;

    /// <summary>How much a better element adds.</summary>
    [Authored(Required = true)] public GamePropertyAsset elementalPower;

    private Dictionary<string, GamePropertyAsset>? _dictionary;

    public GamePropertyAsset ElementalPower => elementalPower;

    public override int Count => Dictionary.Count;

    public override IEnumerable<string> Keys => Dictionary.Keys;

    public override IEnumerable<GamePropertyAsset> Values => Dictionary.Values;

    private Dictionary<string, GamePropertyAsset> Dictionary =>
        _dictionary ??= new[] { power, health, speed, critChance, critFactor, defence, shield, lives, elementalPower }.ToDictionary(static p => p.Id, static p => p, StringComparer.Ordinal);

    public override GamePropertyAsset this[string propertyId] => Dictionary[propertyId];

    public override bool ContainsKey(string propertyId) => Dictionary.ContainsKey(propertyId);

    public override bool TryGetValue(string propertyId, [System.Diagnostics.CodeAnalysis.MaybeNullWhen(false)] out GamePropertyAsset value) =>
        Dictionary.TryGetValue(propertyId, out value);

    public override IEnumerator<KeyValuePair<string, GamePropertyAsset>> GetEnumerator() => Dictionary.GetEnumerator();

    public override GamePropertyAsset GetPower() => power;

    public override GamePropertyAsset GetHealth() => health;

    public override GamePropertyAsset GetShield() => shield;

    public override GamePropertyAsset GetSpeed() => speed;

    public override GamePropertyAsset GetLives() => lives;
}
