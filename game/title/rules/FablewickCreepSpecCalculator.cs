namespace Wendmoor.Fablewick;

/// <summary>Foes have what their level's row says, and the defaults of all other stats.</summary>
public sealed class FablewickCreepSpecCalculator : AbstractCreepSpecCalculator
{
    /// <summary>Bosses bring a shield along: a part of their health.</summary>
    [Authored] public float bossShieldFactor;

    public override Dictionary<string, int> GetSpec(EnemyCharacterSpawnEvent data, string? debug = null)
    {
        var spec = new Dictionary<string, int>(StringComparer.Ordinal);
        foreach (var property in data.Recipe.properties) spec[property.propertyId] = property.value;
        foreach (var (id, property) in CharacterFactory.Instance.specBase) spec.TryAdd(id, property.valueDefault);
        var matrix = CharacterFactory.Instance.specBase;
        if (data.Recipe.isBoss) spec[matrix.GetShield().Id] += (int)(bossShieldFactor * spec[matrix.GetHealth().Id]);
        return spec;
    }
}
