namespace Stellan.Beta;

/// <summary>One reward on its way to the player. The grant road goes by its class.</summary>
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

/// <summary>What a second one becomes.</summary>
public abstract class DuplicableWrapper(int grade) : AbstractWrapper
{
    /// <summary>The grade at which it comes: the higher, the more a second one is worth.</summary>
    public int grade { get; } = grade;

    /// <summary>The player had it already.</summary>
    public bool isDuplicate { get; internal set; }

    /// <summary>What a second one was turned into.</summary>
    public Currency? currencyEquivalent { get; internal set; }

    public int currencyEquivalentAmount { get; internal set; }
}

/// <summary>A character.</summary>
public sealed class CharacterSummonWrapper(CharacterDefinition? definition, int grade) : DuplicableWrapper(grade)
{
    public CharacterSummonWrapper(string characterId, int grade) : this(CharacterFactory.Instance.Definitions[characterId], grade) { }

    public CharacterDefinition? definition { get; } = definition;
}

/// <summary>A weapon or an armour.</summary>
public sealed class ItemCraftWrapper(ItemDefinition? definition, int grade) : DuplicableWrapper(grade)
{
    public ItemCraftWrapper(string itemId, int grade) : this(ItemFactory.Instance.Definitions[itemId], grade) { }

    public ItemDefinition? definition { get; } = definition;
}

/// <summary>An artifact, which always brings one of its own currency.</summary>
public sealed class ArtifactCollectWrapper(ItemDefinition? definition) : AbstractWrapper
{
    public ItemDefinition? definition { get; } = definition;

    public bool isDuplicate { get; internal set; }
}

/// <summary>A character that has just risen in grade: asks for its celebration.</summary>
public sealed class CharacterUpgradeWrapper(Character? character) : AbstractWrapper
{
    public Character? character { get; } = character;

    public CharacterDefinition Definition => character!.Definition;
}

/// <summary>A character to be shown, not granted.</summary>
public sealed class CharacterDisplayWrapper(Character character) : AbstractWrapper
{
    public Character character { get; } = character;

    public CharacterDefinition Definition => character.Definition;
}

/// <summary>Characters asked for by a file's value, not granted.</summary>
public sealed class CharacterRequestWrapper(string fileIdValue, int grade, int amount) : AbstractWrapper
{
    public string fileIdValue { get; } = fileIdValue;

    public int grade { get; } = grade;

    public int amount { get; } = amount;
}
