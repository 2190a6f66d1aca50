namespace Stellan.Beta;

/// <summary>A good on its place of a shelf.</summary>
public sealed class UIMarketPopupItemController : Component
{
    /// <summary>What it is called, and a sentence about it.</summary>
    [Authored] public Label? title, description;

    /// <summary>Marks a lucky find.</summary>
    [Authored] public SceneObject? lucky;

    /// <summary>The picture of a currency.</summary>
    [Authored] public Image? merchandiseIcon;

    /// <summary>How much of it.</summary>
    [Authored] public Label? merchandiseAmount;

    /// <summary>Shown for currencies, and for heroes.</summary>
    [Authored] public SceneObject? currencyCell, characterCell;

    /// <summary>Shown once it was bought.</summary>
    [Authored] public SceneObject? sold;

    /// <summary>Shown for heroes.</summary>
    [Authored] public CharacterContextHolder? characterContextHolder;

    /// <summary>A button for each way to pay.</summary>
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

    /// <summary>Buys it.</summary>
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
        // Other goods may lie there before the answer.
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

/// <summary>A way to pay for a good: shown for goods that are paid that way.</summary>
public abstract class UIMarketPopupAbstractInvokeButton : Component
{
    /// <summary>Shown while it can be bought, and once it was.</summary>
    [Authored(Required = true)] public SceneObject enabledWrap, disabledWrap;

    protected abstract MarketPaymentType Type { get; }

    public virtual void Set(AbstractMarketPayment data) => Owner.ActiveSelf = data.Type == (int)Type;

    public virtual void SetButtons(bool interactable) => (enabledWrap.ActiveSelf, disabledWrap.ActiveSelf) = (interactable, !interactable);
}

public sealed class UIMarketPopupCurrencyInvokeButton : UIMarketPopupAbstractInvokeButton, IPingReceiver
{
    /// <summary>Stands in for the first while the price can't be paid.</summary>
    [Authored(Required = true)] public SceneObject dearWrap;

    /// <summary>What is paid with.</summary>
    [Authored] public Image? enabledPaymentIcon, dearPaymentIcon, disabledPaymentIcon;

    /// <summary>How much.</summary>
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
