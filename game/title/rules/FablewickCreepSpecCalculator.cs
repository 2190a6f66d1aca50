namespace Wendmoor.Fablewick;

/// <summary>Foes have what their level's row says, and the defaults of all other stats.</summary>
public sealed class FablewickCreepSpecCalculator : AbstractCreepSpecCalculator
{
    public override Dictionary<string, int> GetSpec(EnemyCharacterSpawnEvent data, string? debug = null)
    {
        var spec = new Dictionary<string, int>(StringComparer.Ordinal);
        foreach (var property in data.Recipe.properties) spec[property.propertyId] = property.value;
        foreach (var (id, property) in CharacterFactory.Instance.specBase!) spec.TryAdd(id, property.valueDefault);
        return spec;
    }
}
