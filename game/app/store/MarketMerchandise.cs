namespace Stellan.Beta;

/// <summary>Types of products on a shelf. The numeric value is the merchandise's <see cref="AbstractMarketMerchandise.Type"/>.</summary>
public enum MarketMerchandiseType
{
    Currency = 0,
    Character = 1,
}

/// <summary>Data of a product's contents.</summary>
public abstract class AbstractMarketMerchandiseData
{
    public abstract AbstractMarketMerchandise GetScript();
}

public abstract class AbstractMarketMerchandise
{
    public abstract int Type { get; }

    public abstract Sprite? Icon { get; }

    public abstract int Amount { get; }

    /// <summary>Returns the reward as a new object for each call.</summary>
    public abstract AbstractWrapper Invoke();
}

/// <summary>Data of an amount of a currency.</summary>
public sealed class CurrencyMarketMerchandiseData : AbstractMarketMerchandiseData
{
    /// <summary>The currency.</summary>
    [Authored(Required = true)] public CurrencyDefinition currencyDefinition;

    /// <summary>Amount of the currency.</summary>
    [Authored] public int currencyAmount;

    public override AbstractMarketMerchandise GetScript() => new CurrencyMarketMerchandise(currencyDefinition, currencyAmount);
}

public sealed class CurrencyMarketMerchandise(CurrencyDefinition definition, int amount) : AbstractMarketMerchandise
{
    public CurrencyDefinition Definition => definition;

    public override int Type => (int)MarketMerchandiseType.Currency;

    public override Sprite? Icon => definition.icon;

    public override int Amount => amount;

    public override AbstractWrapper Invoke() => new CurrencyWrapper(definition, amount);
}

/// <summary>Data of a hero.</summary>
public sealed class CharacterMarketMerchandiseData : AbstractMarketMerchandiseData
{
    /// <summary>The hero. If the player already has this hero, echoes are given instead.</summary>
    [Authored(Required = true)] public CharacterDefinition characterDefinition;

    /// <summary>Grade of the hero.</summary>
    [Authored] public int grade;

    public override AbstractMarketMerchandise GetScript() => new CharacterMarketMerchandise(characterDefinition, grade);
}

public sealed class CharacterMarketMerchandise(CharacterDefinition character, int grade) : AbstractMarketMerchandise
{
    public CharacterDefinition Character => character;

    public int Grade => grade;

    public override int Type => (int)MarketMerchandiseType.Character;

    public override Sprite? Icon => character.icon;

    public override int Amount => 0;

    public override AbstractWrapper Invoke() => new CharacterSummonWrapper(character, grade);
}
