namespace Stellan.Beta;

/// <summary>Clears a level again without a battle, as often at once as the player wants and can pay for.</summary>
public abstract class LevelClearPopup<TCanvas, TRegistry> : AbstractUIPopupCanvas<TCanvas, TRegistry>
    where TCanvas : LevelClearPopup<TCanvas, TRegistry>
    where TRegistry : struct, IUICanvasRegistry
{
    /// <summary>Largest number of clears at once for a level that costs nothing.</summary>
    protected const int FreeClears = 999;

    /// <summary>Provides the level to everything below it.</summary>
    [Authored(Required = true)] public GameStageContextHolder contextHolder;

    /// <summary>Shows how many times the reward is paid.</summary>
    [Authored] public Label? rewardValueText;

    /// <summary>
    /// Names the currencies that the level pays, and how much of them the player has. Neighbouring levels pay different currencies.
    /// </summary>
    [Authored(Required = true)] public Label stock;

    /// <summary>The buttons to the previous and the next level, each with a look for when it can be used and for when it can't.</summary>
    [Authored(Required = true)] public RectShape prevEnabledButton, prevDisabledButton, nextEnabledButton, nextDisabledButton;

    /// <summary>The button that pays, with a look for when it can be used and for when it can't.</summary>
    [Authored] public RectShape? invokeEnabled, invokeDisabled;

    /// <summary>Buttons that choose the number of clears. Those that would change nothing are disabled.</summary>
    [Authored] public Button[] fewer = [], more = [];

    private bool _isGranting;
    private List<CurrencyWrapper> _received = [];

    public int levelIndex { get; private set; }

    /// <summary>Number of clears, at least 1.</summary>
    public int value { get; private set; } = 1;

    protected abstract GameStage gameStage { get; }

    protected GameStageLevel Level => gameStage.Definition.GetLevel(levelIndex);

    protected Currency? Fee => Level.GetEnteringCurrency();

    protected int FeeAmount => Fee?.Amount ?? FreeClears;

    /// <summary>The highest level that has been won.</summary>
    private int LevelMax => Math.Max(gameStage.IsCleared ? gameStage.LevelMax : gameStage.LevelMax - 1, 0);

    public void ToPreviousLevel() => SetLevel(levelIndex - 1);

    public void ToNextLevel() => SetLevel(levelIndex + 1);

    public void SetMin() => SetValue(1);

    public void SetBackward() => SetValue(value - 1);

    public void SetForward() => SetValue(value + 1);

    public void SetMax() => SetValue(FeeAmount);

    /// <summary>Clears the level and pays the fee for each clear.</summary>
    public void Invoke() => Clear(value, Fee == null ? [] : [new CurrencyExpression(Fee, Amounts.Cap((long)Level.GetEnteringFee() * value))], () => FeeAmount > 0).Begin();

    protected override void ConstructPopup()
    {
        Listen<CurrencySaveDataChangedEvent>(OnCurrencyChanged);
    }

    protected void Launch(int level)
    {
        SetLevel(level);
        SetValue(1);
    }

    /// <summary>
    /// Returns a bargain that clears the level a number of times and gives everything as one reward. It is valid only while this popup is
    /// open on that level.
    /// </summary>
    protected Bargain Clear(int count, CurrencyExpression[] price, Func<bool> canPayAgain)
    {
        int asked = levelIndex;
        var rewards = GetRewards(count);
        return new Bargain
        {
            Test = () => IsActive && !_isGranting && levelIndex == asked,
            Price = price,
            Mark = () => gameStage.AddClearCount(count),
            Goods = [.. rewards],
            OnGiven = () =>
            {
                _isGranting = true;
                _received = rewards;
                ShowStock();
                SetValue(1);
            },
            OnSeen = () =>
            {
                _isGranting = false;
                if (!IsActive) return;
                SetValue(value);
                if (!canPayAgain()) CloseByItself();
            },
        };
    }

    protected virtual void ShowLevel() { }

    /// <summary>Shows the number of clears and its limit. Returns whether the button can be used.</summary>
    protected abstract bool ShowValue();

    private List<CurrencyWrapper> GetRewards(int count)
    {
        var rewards = new List<CurrencyWrapper>();
        foreach (var reward in WrapperExtensions.ToWrappers(Level.GetVictoryOnRetryRewards(true) ?? []))
        {
            reward.amount = Amounts.Cap((long)reward.amount * count);
            if (rewards.Find(r => r.currency == reward.currency) is { } same) same.amount = Amounts.Cap((long)same.amount + reward.amount);
            else rewards.Add(reward);
        }
        return rewards;
    }

    private void SetLevel(int level)
    {
        levelIndex = Math.Clamp(level, 0, LevelMax);
        _received = [];
        contextHolder.SetContext(gameStage, levelIndex);
        LevelButtons.Show(prevEnabledButton, prevDisabledButton, levelIndex > 0);
        LevelButtons.Show(nextEnabledButton, nextDisabledButton, levelIndex < LevelMax);
        ShowLevel();
        ShowStock();
    }

    /// <summary>Shows what the player has, and the last reward beside it.</summary>
    private void ShowStock()
    {
        stock.Colour = Palette.Find(_received.Count > 0 ? "Risen" : "Faded");
        stock.Text = Localization.Get("Trial.Collect.Stock", string.Join(", ", (Level.GetVictoryOnRetryRewards(true) ?? []).Select(r =>
        {
            string owned = $"{Localization.Get(r.Currency.Definition.NameKey)} {CurrencyFactory.Instance.ToAbbreviatedString(CurrencyTools.GetAmount(r.Currency.Definition))}";
            return _received.Find(w => w.currency == r.Currency) is { } gain ? $"{owned} (+{CurrencyFactory.Instance.ToAbbreviatedString(gain.amount)})" : owned;
        })));
    }

    private void SetValue(int count)
    {
        value = Math.Max(Math.Min(count, FeeAmount), 1);
        if (rewardValueText != null) rewardValueText.Text = string.Create(CultureInfo.InvariantCulture, $"x {value}");
        foreach (var button in fewer) button.IsInteractable = value > 1;
        foreach (var button in more) button.IsInteractable = value < FeeAmount;
        bool canInvoke = ShowValue() && !_isGranting;
        if (invokeEnabled != null) invokeEnabled.Owner.ActiveSelf = canInvoke;
        if (invokeDisabled != null) invokeDisabled.Owner.ActiveSelf = !canInvoke;
    }

    private bool OnCurrencyChanged(CurrencySaveDataChangedEvent message)
    {
        if (!IsActive) return false;
        ShowStock();
        if (Fee?.Id != message.CurrencyId) return false;
        SetValue(value);
        return true;
    }
}
