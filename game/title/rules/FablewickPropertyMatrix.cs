namespace Wendmoor.Fablewick;

/// <summary>The stats of this game.</summary>
public sealed class FablewickPropertyMatrix : AbstractPropertyMatrix
{
    /// <summary>Stat that determines the damage of hits.</summary>
    [Authored(Required = true)] public GamePropertyAsset power;

    /// <summary>Stat that determines how much damage a fighter survives.</summary>
    [Authored(Required = true)] public GamePropertyAsset health;

    /// <summary>Stat that determines how quickly a fighter attacks again.</summary>
    [Authored(Required = true)] public GamePropertyAsset speed;

    /// <summary>Stat that determines the chance of critical hits.</summary>
    [Authored(Required = true)] public GamePropertyAsset critChance;

    /// <summary>Stat that determines how much damage critical hits add.</summary>
    [Authored(Required = true)] public GamePropertyAsset critFactor;

    /// <summary>Stat that determines how much of a hit is prevented.</summary>
    [Authored(Required = true)] public GamePropertyAsset defence;

    /// <summary>Stat that absorbs hits before the health does.</summary>
    [Authored(Required = true)] public GamePropertyAsset shield;

    /// <summary>Stat that determines how many times a fighter gets its full health back instead of falling.</summary>
    [Authored(Required = true)] public GamePropertyAsset lives;

    /// <summary>Stat that strengthens the effect of a superior element.</summary>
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
