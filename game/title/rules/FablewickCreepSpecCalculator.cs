namespace Wendmoor.Fablewick;

/// <summary>Gives foes the stats from their level's row, and the default values of all other stats.</summary>
public sealed class FablewickCreepSpecCalculator : AbstractCreepSpecCalculator
{
    /// <summary>Shield of bosses, as a part of their health.</summary>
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
