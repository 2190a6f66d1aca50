namespace Stellan.Beta;

/// <summary>Spends a ticket on a character of the player's choice.</summary>
public sealed class UIShrineWindowPanelFixedCharacterPick : Component
{
    /// <summary>Shows how many tickets the player has.</summary>
    [Authored] public CurrencyContextHolder? currencyContextHolder;

    /// <summary>Whom the player can choose from.</summary>
    [Authored(Required = true)] public Tier tier;

    /// <summary>The tickets that pay for it, one a character.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;

    public void Invoke()
    {
        // The first one may have exchanged tokens here.
        if (Pointer.IsSecondClick()) return;
        if (CurrencyTools.IsConsumable(currency, 1)) SettingHub.I.UI.OpenCharacterPickPopup(tier, currency.Id);
        else ShrineSummon.Refuse(currency);
    }
}

/// <summary>Turns some of one currency into one of another.</summary>
public sealed class UIShrineWindowPanelFixedCurrencyExchange : Component
{
    /// <summary>The way to the next exchange.</summary>
    [Authored(Required = true)] public ProgressBar slider;

    /// <summary>Where the way ends.</summary>
    [Authored(Required = true)] public Label sliderMaxString;

    /// <summary>Show what is given and what it becomes.</summary>
    [Authored(Required = true)] public CurrencyContextHolder ingredientCurrencyHolder, rewardCurrencyHolder;

    /// <summary>Shows the button when there is enough.</summary>
    [Authored(Required = true)] public GameObjectComparisonActiveSetter compareSetter;

    /// <summary>What the player gives.</summary>
    [Authored(Required = true)] public CurrencyDefinition ingredientCurrency;

    /// <summary>How much of it.</summary>
    [Authored(Min = 1)] public int cost = 1;

    /// <summary>What the player gets.</summary>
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
