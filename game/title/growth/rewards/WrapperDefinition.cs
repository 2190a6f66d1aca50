namespace Stellan.Beta;

public enum WrapperCategory
{
    Currency = 0,
    Character = 1,
}

/// <summary>One authored reward: an amount of a currency, or a character at a grade.</summary>
public sealed class WrapperDefinition
{
    /// <summary>Whether it is a currency or a character.</summary>
    [Authored] public WrapperCategory category;

    /// <summary>The character who comes; counts only for characters.</summary>
    [Authored] public CharacterDefinition? character;

    /// <summary>The grade that the character comes with.</summary>
    [Authored] public int grade;

    /// <summary>What is given; counts only for currencies.</summary>
    [Authored] public CurrencyDefinition? currency;

    /// <summary>How much of the currency is given.</summary>
    [Authored] public int amount;

    public WrapperCategory Category => category;

    private AbstractDefinitionAsset Content => category == WrapperCategory.Currency ? currency! : character!;

    public string GetContentId() => Content.Id;

    /// <summary>A character's grade.</summary>
    public int GetContentAmount() => category == WrapperCategory.Currency ? amount : grade;

    public string GetContentNameKey() => Content.NameKey ?? "";

    public string GetContentDescriptionKey() => Content.DescKey ?? "";

    public Sprite? GetContentIcon() => Content.Icon;

    public Sprite? GetContentBackground() => category == WrapperCategory.Currency ? currency!.background : character!.tier?.background;

    /// <summary>A new one each time, ready to be granted.</summary>
    public AbstractWrapper GetWrapper() => category == WrapperCategory.Currency ? new CurrencyWrapper(currency!, amount) : new CharacterSummonWrapper(character, grade);
}
