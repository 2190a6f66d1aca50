namespace Stellan.Beta;

/// <summary>A place of a shelf, with its good.</summary>
public sealed class UIMarketPopupItemController : Component
{
    /// <summary>Show the good's name, and a sentence about it.</summary>
    [Authored] public Label? title, description;

    /// <summary>Shown if the good is a lucky find.</summary>
    [Authored] public SceneObject? lucky;

    /// <summary>Shows the icon of a currency.</summary>
    [Authored] public Image? merchandiseIcon;

    /// <summary>Shows the amount of this currency.</summary>
    [Authored] public Label? merchandiseAmount;

    /// <summary>Shown for currencies, and for heroes.</summary>
    [Authored] public SceneObject? currencyCell, characterCell;

    /// <summary>Shown once the good has been bought.</summary>
    [Authored] public SceneObject? sold;

    /// <summary>Shows a hero.</summary>
    [Authored] public CharacterContextHolder? characterContextHolder;

    /// <summary>The buttons for the different ways to pay.</summary>
    [Authored] public UIMarketPopupAbstractInvokeButton[] buttons = [];

    public MarketProduct? product { get; private set; }

    public void Set(MarketProduct value)
    {
        product = value;
        title?.SetKey(value.titleKey);
        description?.SetKey(value.descKey);
        if (lucky != null) lucky.ActiveSelf = value.isLucky;
        var character = value.Merchandise as CharacterMarketMerchandise;
        if (currencyCell != null) currencyCell.ActiveSelf = character == null;
        if (characterCell != null) characterCell.ActiveSelf = character != null;
        if (character != null) characterContextHolder?.SetContext(character.Character, character.Grade, 0);
        else
        {
            if (merchandiseIcon != null) merchandiseIcon.Sprite = value.Merchandise.Icon;
            if (merchandiseAmount != null) merchandiseAmount.Text = value.Merchandise.Amount < 1 ? "" : CurrencyFactory.Instance.ToAbbreviatedString(value.Merchandise.Amount);
        }
        foreach (var button in buttons) button.Set(value.Payment);
        RefreshButtons();
    }

    /// <summary>Buys the good. Asks first if the purse would be too full, or if many gems would be spent.</summary>
    public void Invoke()
    {
        if (product is not { } bought) return;
        if (bought.IsPurchased)
        {
            UIMessageOverlay.ShowRefusal(SettingHub.I.Market.itemAlreadyInvokedMsgKey);
            return;
        }
        if (bought.Merchandise is CurrencyMarketMerchandise goods) SettingHub.I.Currency.AskIfFull(goods.Definition, goods.Amount, () => Ask(bought));
        else Ask(bought);
    }

    protected override void OnDisable() => product = null;

    private void Ask(MarketProduct bought)
    {
        if (bought.Payment is CurrencyMarketPayment price) GemQuestion.Ask(Localization.Get(bought.titleKey), price.Definition, price.Amount, () => Buy(bought));
        else Buy(bought);
    }

    private void Buy(MarketProduct bought)
    {
        // The player may answer when the good has already been bought.
        if (bought.IsPurchased) return;
        bought.Invoke(() =>
        {
            RefreshButtons();
            PingSystem.Ping(null, new MarketPurchaseComplete(bought.Type, bought.Id, 1));
        }, null);
    }

    private void RefreshButtons()
    {
        bool isThere = product is { IsPurchased: false };
        if (sold != null) sold.ActiveSelf = !isThere;
        foreach (var button in buttons) button.SetButtons(isThere);
    }
}

/// <summary>A button for one way to pay. Shown only for goods that are paid in this way.</summary>
public abstract class UIMarketPopupAbstractInvokeButton : Component
{
    /// <summary>Shown while the good can be bought, and once it has been bought.</summary>
    [Authored(Required = true)] public SceneObject enabledWrap, disabledWrap;

    protected abstract MarketPaymentType Type { get; }

    public virtual void Set(AbstractMarketPayment data) => Owner.ActiveSelf = data.Type == (int)Type;

    public virtual void SetButtons(bool interactable) => (enabledWrap.ActiveSelf, disabledWrap.ActiveSelf) = (interactable, !interactable);
}

public sealed class UIMarketPopupCurrencyInvokeButton : UIMarketPopupAbstractInvokeButton, IPingReceiver
{
    /// <summary>Shown instead of the first one while the player can't pay the price.</summary>
    [Authored(Required = true)] public SceneObject dearWrap;

    /// <summary>Show the icon of the price's currency.</summary>
    [Authored] public Image? enabledPaymentIcon, dearPaymentIcon, disabledPaymentIcon;

    /// <summary>Show the price.</summary>
    [Authored] public Label? enabledPaymentAmount, dearPaymentAmount, disabledPaymentAmount;

    private CurrencyMarketPayment? _payment;
    private bool _isInteractable;

    protected override MarketPaymentType Type => MarketPaymentType.Currency;

    public override void Set(AbstractMarketPayment data)
    {
        if (!Exists) return;
        base.Set(data);
        _payment = data as CurrencyMarketPayment;
        foreach (var icon in new[] { enabledPaymentIcon, dearPaymentIcon, disabledPaymentIcon })
            if (icon != null) icon.Sprite = data.Icon;
        foreach (var amount in new[] { enabledPaymentAmount, dearPaymentAmount, disabledPaymentAmount })
            if (amount != null) amount.Text = $"{data.Amount:N0}";
    }

    public override void SetButtons(bool interactable)
    {
        base.SetButtons(_isInteractable = interactable);
        bool isDear = interactable && _payment != null && !CurrencyTools.IsConsumable(_payment.Definition, _payment.Amount);
        dearWrap.ActiveSelf = isDear;
        if (isDear) enabledWrap.ActiveSelf = false;
    }

    protected override void OnEnable() => this.Listen<CurrencyAmountChangedEvent>(OnAmountChanged);

    private bool OnAmountChanged(CurrencyAmountChangedEvent message)
    {
        if (message.CurrencyId != _payment?.Definition.Id) return false;
        SetButtons(_isInteractable);
        return true;
    }
}

public sealed class UIMarketPopupAdvertisementInvokeButton : UIMarketPopupAbstractInvokeButton
{
    protected override MarketPaymentType Type => MarketPaymentType.Advertisement;
}
