namespace Stellan.Beta;

/// <summary>Base of popups that raise one property of a character at the price of a currency.</summary>
public abstract class AbstractCharacterRaisePopup<TPopup, TRegistry, TRaised> : AbstractUIPopupCanvas<TPopup, TRegistry>
    where TPopup : AbstractCharacterRaisePopup<TPopup, TRegistry, TRaised>
    where TRegistry : struct, IUICanvasRegistry
    where TRaised : struct
{
    /// <summary>Provides the character to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder characterContextHolder;

    /// <summary>Provides the currency, of which the player's amount is shown.</summary>
    [Authored(Required = true)] public CurrencyContextHolder currencyContextHolder;

    public abstract Character Character { get; }

    protected abstract Currency? Price { get; }

    protected abstract string IdOf(TRaised message);

    /// <summary>Called when the property has risen by one level.</summary>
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
