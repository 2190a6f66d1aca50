namespace Stellan.Beta;

public enum WrapperCategory
{
    Currency = 0,
    Character = 1,
}

/// <summary>One authored reward: an amount of a currency, or a character at a grade.</summary>
public sealed class WrapperDefinition
{
    /// <summary>Which of the two.</summary>
    [Authored] public WrapperCategory category;

    /// <summary>The character.</summary>
    [Authored] public CharacterDefinition? character;

    /// <summary>The character's grade.</summary>
    [Authored] public int grade;

    /// <summary>The currency.</summary>
    [Authored] public CurrencyDefinition? currency;

    /// <summary>How much of it.</summary>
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
