namespace Stellan.Beta;

/// <summary>A reward that is being given to the player. Its type determines how that is done.</summary>
public abstract class AbstractWrapper;

/// <summary>An amount of a currency; a negative one is taken away.</summary>
public sealed class CurrencyWrapper(Currency? currency, int amount) : AbstractWrapper
{
    public CurrencyWrapper(string currencyId, int amount) : this(CurrencyFactory.Instance.Instances[currencyId], amount) { }

    public CurrencyWrapper(CurrencyDefinition definition, int amount) : this(definition.Id, amount) { }

    public Currency? currency { get; } = currency;

    public int amount { get; internal set; } = amount;

    public CurrencyDefinition Definition => currency!.Definition;
}

/// <summary>A reward of which a further copy turns into a currency.</summary>
public abstract class DuplicableWrapper(int grade) : AbstractWrapper
{
    /// <summary>Grade of the reward. The higher it is, the more a further copy is worth.</summary>
    public int grade { get; } = grade;

    /// <summary>Whether the player already had it.</summary>
    public bool isDuplicate { get; internal set; }

    /// <summary>Currency into which a further copy has turned.</summary>
    public Currency? currencyEquivalent { get; internal set; }

    public int currencyEquivalentAmount { get; internal set; }
}

/// <summary>A character to give.</summary>
public sealed class CharacterSummonWrapper(CharacterDefinition? definition, int grade) : DuplicableWrapper(grade)
{
    public CharacterSummonWrapper(string characterId, int grade) : this(CharacterFactory.Instance.Definitions[characterId], grade) { }

    public CharacterDefinition? definition { get; } = definition;
}

/// <summary>A weapon or an armour to give.</summary>
public sealed class ItemCraftWrapper(ItemDefinition? definition, int grade) : DuplicableWrapper(grade)
{
    public ItemCraftWrapper(string itemId, int grade) : this(ItemFactory.Instance.Definitions[itemId], grade) { }

    public ItemDefinition? definition { get; } = definition;
}

/// <summary>An artifact to give. It always comes with one unit of its own currency.</summary>
public sealed class ArtifactCollectWrapper(ItemDefinition? definition) : AbstractWrapper
{
    public ItemDefinition? definition { get; } = definition;

    public bool isDuplicate { get; internal set; }
}

/// <summary>A character whose grade has just risen. The upgrade is only shown.</summary>
public sealed class CharacterUpgradeWrapper(Character? character) : AbstractWrapper
{
    public Character? character { get; } = character;

    /// <summary>By how many grades the character has risen.</summary>
    public int steps { get; init; } = 1;

    public CharacterDefinition Definition => character!.Definition;
}

/// <summary>A character that is shown but not given.</summary>
public sealed class CharacterDisplayWrapper(Character character) : AbstractWrapper
{
    public Character character { get; } = character;

    public CharacterDefinition Definition => character.Definition;
}

/// <summary>Characters that are requested by a value from a file. They aren't given.</summary>
public sealed class CharacterRequestWrapper(string fileIdValue, int grade, int amount) : AbstractWrapper
{
    public string fileIdValue { get; } = fileIdValue;

    public int grade { get; } = grade;

    public int amount { get; } = amount;
}
