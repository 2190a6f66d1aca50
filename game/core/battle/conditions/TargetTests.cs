using Corvane.Halcyte.SkillContexts;

namespace Corvane.Halcyte;

// What conditions and filters ask of a fighter, each at one level.

public sealed class EffectsTest
{
    /// <summary>Any of these kinds will do; counts only with isCategory.</summary>
    [Authored] public EffectCategory[] categories = [];

    /// <summary>The effect's kind is what counts.</summary>
    [Authored] public bool isCategory;

    /// <summary>Without kinds: something that helps, else something that harms.</summary>
    [Authored] public bool isBuff;

    public bool Holds(CharacterGameObject target) =>
        isCategory ? Array.Exists(categories, target.HasEffectCategory) : isBuff ? target.HasEffectBuff() : target.HasEffectNuff();
}

public sealed class HashtableTest
{
    /// <summary>The name of a number that skills keep with the fighter; 0 when there is none.</summary>
    [Authored(Required = true)] public string key = "";

    /// <summary>Whether the kept number has to be the same, higher or lower.</summary>
    [Authored] public HashtableMatchOperation operation;

    /// <summary>What the kept number is compared with.</summary>
    [Authored] public float value;

    public float Read(CharacterGameObject target) => target.GetHashtableValue(key, 0f);
}

public sealed class HealthTest
{
    /// <summary>What that health is compared with; 0.5 is half of it where context takes a part.</summary>
    [Authored] public float value;

    /// <summary>Which health is looked at: the points left, full health, or the part of it that is left.</summary>
    [Authored] public HealthConversionContext context;

    public float Read(CharacterGameObject target) => context.ToHealth(target);
}

public sealed class IdentityTest
{
    /// <summary>Any of these elements; all when left out.</summary>
    [Authored] public Element[] elements = [];

    /// <summary>Any of these peoples; all when left out.</summary>
    [Authored] public Race[] races = [];

    /// <summary>Any of these jobs; all when left out.</summary>
    [Authored] public Job[] jobs = [];

    /// <summary>Any of these tiers; all when left out.</summary>
    [Authored] public Tier[] tiers = [];

    /// <summary>Any of these characters; all when left out.</summary>
    [Authored] public CharacterDefinition[] types = [];

    public bool Holds(CharacterGameObject target) =>
        Has(elements, target.element) && Has(races, target.type.race) && Has(jobs, target.type.job) && Has(tiers, target.type.tier) && Has(types, target.type);

    private static bool Has<T>(T[] list, T? value) where T : class => list.Length == 0 || CollectionSearchTools.GetIndexOf(list, value) >= 0;
}
