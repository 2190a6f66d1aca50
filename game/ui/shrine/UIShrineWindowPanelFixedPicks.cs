namespace Stellan.Beta;

/// <summary>Lets the player choose a character for a ticket.</summary>
public sealed class UIShrineWindowPanelFixedCharacterPick : Component
{
    /// <summary>Shows how many tickets the player has.</summary>
    [Authored] public CurrencyContextHolder? currencyContextHolder;

    /// <summary>Tier of the characters from whom the player can choose.</summary>
    [Authored(Required = true)] public Tier tier;

    /// <summary>The tickets that pay for the characters, one for each.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;

    public void Invoke()
    {
        // The first click may have exchanged tokens, whose button was in the same place.
        if (Pointer.IsSecondClick()) return;
        if (CurrencyTools.IsConsumable(currency, 1)) SettingHub.I.UI.OpenCharacterPickPopup(tier, currency.Id);
        else ShrineSummon.Refuse(currency);
    }
}

/// <summary>Exchanges an amount of one currency for one unit of another.</summary>
public sealed class UIShrineWindowPanelFixedCurrencyExchange : Component
{
    /// <summary>Shows the progress towards the next exchange.</summary>
    [Authored(Required = true)] public ProgressBar slider;

    /// <summary>Shows the amount that an exchange takes.</summary>
    [Authored(Required = true)] public Label sliderMaxString;

    /// <summary>Show the currency that the player gives, and the one that they get.</summary>
    [Authored(Required = true)] public CurrencyContextHolder ingredientCurrencyHolder, rewardCurrencyHolder;

    /// <summary>Shows the button when there is enough.</summary>
    [Authored(Required = true)] public GameObjectComparisonActiveSetter compareSetter;

    /// <summary>The currency that the player gives.</summary>
    [Authored(Required = true)] public CurrencyDefinition ingredientCurrency;

    /// <summary>Amount of this currency.</summary>
    [Authored(Min = 1)] public int cost = 1;

    /// <summary>The currency that the player gets.</summary>
    [Authored(Required = true)] public CurrencyDefinition rewardCurrency;

    public void Invoke()
    {
        if (Pointer.IsSecondClick()) return;
        new Bargain
        {
            Price = [new CurrencyExpression(ingredientCurrency, cost)],
            Goods = [new CurrencyWrapper(rewardCurrency, 1)],
        }.Begin();
    }

    protected override void OnStart()
    {
        slider.Max = cost;
        sliderMaxString.Text = $" / {cost}";
        ingredientCurrencyHolder.SetContext(ingredientCurrency);
        rewardCurrencyHolder.SetContext(rewardCurrency);
        compareSetter.SetValue(cost);
    }
}
