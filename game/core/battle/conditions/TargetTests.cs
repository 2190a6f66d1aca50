using Corvane.Halcyte.SkillContexts;

namespace Corvane.Halcyte;

// Tests of a fighter at one skill level, shared by conditions and filters.

public sealed class EffectsTest
{
    /// <summary>Categories of which the fighter must carry any one. Count only with isCategory.</summary>
    [Authored] public EffectCategory[] categories = [];

    /// <summary>Whether the categories are tested rather than isBuff.</summary>
    [Authored] public bool isCategory;

    /// <summary>Whether the fighter must carry a helpful effect rather than a harmful one. Counts only without isCategory.</summary>
    [Authored] public bool isBuff;

    public bool Holds(CharacterGameObject target) =>
        isCategory ? Array.Exists(categories, target.HasEffectCategory) : isBuff ? target.HasEffectBuff() : target.HasEffectNuff();
}

public sealed class HashtableTest
{
    /// <summary>Key of a number that skills have stored with the fighter; a missing number counts as 0.</summary>
    [Authored(Required = true)] public string key = "";

    /// <summary>Comparison of the stored number with value.</summary>
    [Authored] public HashtableMatchOperation operation;

    /// <summary>Number that the stored one is compared with.</summary>
    [Authored] public float value;

    public float Read(CharacterGameObject target) => target.GetHashtableValue(key, 0f);
}

public sealed class HealthTest
{
    /// <summary>Health that the fighter's is compared with, in points or, if context names the remaining part, from 0 to 1.</summary>
    [Authored] public float value;

    /// <summary>Health that is tested: the current points, the full points or the part that is left.</summary>
    [Authored] public HealthConversionContext context;

    public float Read(CharacterGameObject target) => context.ToHealth(target);
}

public sealed class IdentityTest
{
    /// <summary>Elements of which the fighter must have one; any element when empty.</summary>
    [Authored] public Element[] elements = [];

    /// <summary>Races of which the fighter must have one; any race when empty.</summary>
    [Authored] public Race[] races = [];

    /// <summary>Jobs of which the fighter must have one; any job when empty.</summary>
    [Authored] public Job[] jobs = [];

    /// <summary>Tiers of which the fighter must have one; any tier when empty.</summary>
    [Authored] public Tier[] tiers = [];

    /// <summary>Definitions of which the fighter must have one; any definition when empty.</summary>
    [Authored] public CharacterDefinition[] types = [];

    public bool Holds(CharacterGameObject target) =>
        Has(elements, target.element) && Has(races, target.type.race) && Has(jobs, target.type.job) && Has(tiers, target.type.tier) && Has(types, target.type);

    private static bool Has<T>(T[] list, T? value) where T : class => list.Length == 0 || CollectionSearchTools.GetIndexOf(list, value) >= 0;
}
