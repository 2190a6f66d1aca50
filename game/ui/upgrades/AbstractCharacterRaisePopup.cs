namespace Stellan.Beta;

/// <summary>Raises one thing of a character, with the currency that it takes.</summary>
public abstract class AbstractCharacterRaisePopup<TPopup, TRegistry, TRaised> : AbstractUIPopupCanvas<TPopup, TRegistry>
    where TPopup : AbstractCharacterRaisePopup<TPopup, TRegistry, TRaised>
    where TRegistry : struct, IUICanvasRegistry
    where TRaised : struct
{
    /// <summary>Shows the character to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder characterContextHolder;

    /// <summary>Shows what the player has of the currency.</summary>
    [Authored(Required = true)] public CurrencyContextHolder currencyContextHolder;

    public abstract Character Character { get; }

    protected abstract Currency? Price { get; }

    protected abstract string IdOf(TRaised message);

    /// <summary>It rose by one.</summary>
    protected abstract void OnRaised();

    protected virtual void OnShown() { }

    protected sealed override void ConstructPopup()
    {
        Listen<TRaised>(OnRaised);
        launchAction += () =>
        {
            characterContextHolder.SetContext(Character);
            if (Price is { } price) currencyContextHolder.SetContext(price);
            OnShown();
        };
    }

    private bool OnRaised(TRaised message)
    {
        if (!IsActive || IdOf(message) != Character.Id) return false;
        OnRaised();
        return true;
    }
}
