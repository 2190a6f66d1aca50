namespace Stellan.Beta;

/// <summary>What a good of a shelf is; the number is the merchandise's.</summary>
public enum MarketMerchandiseType
{
    Currency = 0,
    Character = 1,
}

/// <summary>What a good of a shelf is.</summary>
public abstract class AbstractMarketMerchandiseData
{
    public abstract AbstractMarketMerchandise GetScript();
}

public abstract class AbstractMarketMerchandise
{
    public abstract int Type { get; }

    public abstract Sprite? Icon { get; }

    public abstract int Amount { get; }

    /// <summary>What to give, new at each call.</summary>
    public abstract AbstractWrapper Invoke();
}

/// <summary>An amount of a currency.</summary>
public sealed class CurrencyMarketMerchandiseData : AbstractMarketMerchandiseData
{
    /// <summary>What the player gets.</summary>
    [Authored(Required = true)] public CurrencyDefinition currencyDefinition;

    /// <summary>How much of it the player gets.</summary>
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

/// <summary>A hero.</summary>
public sealed class CharacterMarketMerchandiseData : AbstractMarketMerchandiseData
{
    /// <summary>The hero who comes; one whom the player has leaves echoes.</summary>
    [Authored(Required = true)] public CharacterDefinition characterDefinition;

    /// <summary>The grade that he comes with.</summary>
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
