namespace Stellan.Beta;

public enum WrapperCategory
{
    Currency = 0,
    Character = 1,
}

/// <summary>An authored reward: an amount of a currency, or a character with a grade.</summary>
public sealed class WrapperDefinition
{
    /// <summary>Type of the reward.</summary>
    [Authored] public WrapperCategory category;

    /// <summary>Character that is given. Counts only for characters.</summary>
    [Authored] public CharacterDefinition? character;

    /// <summary>Grade of the character.</summary>
    [Authored] public int grade;

    /// <summary>Currency that is given. Counts only for currencies.</summary>
    [Authored] public CurrencyDefinition? currency;

    /// <summary>Amount of the currency.</summary>
    [Authored] public int amount;

    public WrapperCategory Category => category;

    private AbstractDefinitionAsset Content => category == WrapperCategory.Currency ? currency! : character!;

    public string GetContentId() => Content.Id;

    /// <summary>Returns the amount of the currency or the grade of the character.</summary>
    public int GetContentAmount() => category == WrapperCategory.Currency ? amount : grade;

    public string GetContentNameKey() => Content.NameKey ?? "";

    public string GetContentDescriptionKey() => Content.DescKey ?? "";

    public Sprite? GetContentIcon() => Content.Icon;

    public Sprite? GetContentBackground() => category == WrapperCategory.Currency ? currency!.background : character!.tier?.background;

    /// <summary>Creates a new reward that can be granted.</summary>
    public AbstractWrapper GetWrapper() => category == WrapperCategory.Currency ? new CurrencyWrapper(currency!, amount) : new CharacterSummonWrapper(character, grade);
}
