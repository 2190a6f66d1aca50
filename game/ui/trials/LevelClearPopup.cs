namespace Stellan.Beta;

/// <summary>Clears a level again without a battle, as often at once as the player wants and can pay for.</summary>
public abstract class LevelClearPopup<TCanvas, TRegistry> : AbstractUIPopupCanvas<TCanvas, TRegistry>
    where TCanvas : LevelClearPopup<TCanvas, TRegistry>
    where TRegistry : struct, IUICanvasRegistry
{
    /// <summary>As often can a level be cleared that costs nothing.</summary>
    protected const int FreeClears = 999;

    /// <summary>Shows the level to everything below it.</summary>
    [Authored(Required = true)] public GameStageContextHolder? contextHolder;

    /// <summary>How many times the reward comes.</summary>
    [Authored] public Label? rewardValueText;

    /// <summary>The two looks of the buttons to the level before and the next one.</summary>
    [Authored(Required = true)] public RectShape? prevEnabledButton, prevDisabledButton, nextEnabledButton, nextDisabledButton;

    /// <summary>The two looks of the button that pays.</summary>
    [Authored] public RectShape? invokeEnabled, invokeDisabled;

    protected GameStage gameStage = null!;

    private bool _isGranting;

    public int levelIndex { get; private set; }

    /// <summary>So many clears, at least one.</summary>
    public int value { get; private set; } = 1;

    protected GameStageLevel Level => gameStage.Definition.GetLevel(levelIndex);

    protected Currency? Fee => Level.GetEnteringCurrency();

    protected int FeeAmount => Fee?.Amount ?? FreeClears;

    /// <summary>The highest level that was won.</summary>
    private int LevelMax => Math.Max(gameStage.IsCleared ? gameStage.LevelMax : gameStage.LevelMax - 1, 0);

    public void ToPreviousLevel() => SetLevel(levelIndex - 1);

    public void ToNextLevel() => SetLevel(levelIndex + 1);

    public void SetMin() => SetValue(1);

    public void SetBackward() => SetValue(value - 1);

    public void SetForward() => SetValue(value + 1);

    public void SetMax() => SetValue(FeeAmount);

    /// <summary>Pays the fee for each clear.</summary>
    public void Invoke()
    {
        if (!IsActive || _isGranting) return;
        if (Fee is { } fee)
        {
            long cost = (long)Level.GetEnteringFee() * value;
            if (fee.Amount < cost)
            {
                UIMessageOverlay.ShowRefusal(fee.Definition.NotEnoughMessageKey);
                return;
            }
            fee.Consume((int)cost);
        }
        Clear(value);
        GoOn(FeeAmount > 0);
    }

    protected override void ConstructPopup()
    {
        activateAction += () => PingSystem.Listen<CurrencySaveDataChangedEvent>(this, OnCurrencyChanged);
        deactivateAction += () => PingSystem.Unlisten<CurrencySaveDataChangedEvent>(this, OnCurrencyChanged);
    }

    protected void Launch(GameStage stage, int level)
    {
        IsActive = true;
        gameStage = stage;
        SetLevel(level);
        SetValue(1);
    }

    /// <summary>All that comes of it in one reward.</summary>
    protected void Clear(int count)
    {
        gameStage.AddClearCount(count);
        var rewards = new List<CurrencyWrapper>();
        foreach (var expression in Level.GetVictoryOnRetryRewards(true) ?? [])
        {
            var reward = WrapperExtensions.ToWrapper(expression);
            int amount = Amounts.Cap((long)reward.amount * count);
            if (rewards.Find(r => r.currency == reward.currency) is { } same) same.amount = Amounts.Cap((long)same.amount + amount);
            else
            {
                reward.amount = amount;
                rewards.Add(reward);
            }
        }
        if (!rewards.Exists(static r => r.amount != 0)) return;
        _isGranting = true;
        WrapperExtensions.Grant(rewards, null, () => _isGranting = false);
    }

    protected void GoOn(bool canPayAgain)
    {
        if (canPayAgain) SetValue(1);
        else IsActive = false;
    }

    protected virtual void ShowLevel() { }

    /// <summary>The count and what it goes up to; true when the button can be used.</summary>
    protected abstract bool ShowValue();

    private void SetLevel(int level)
    {
        levelIndex = Math.Clamp(level, 0, LevelMax);
        contextHolder!.SetContext(gameStage, levelIndex);
        LevelButtons.Show(prevEnabledButton!, prevDisabledButton!, levelIndex > 0);
        LevelButtons.Show(nextEnabledButton!, nextDisabledButton!, levelIndex < LevelMax);
        ShowLevel();
    }

    private void SetValue(int count)
    {
        value = Math.Max(Math.Min(count, FeeAmount), 1);
        if (rewardValueText != null) rewardValueText.Text = string.Create(CultureInfo.InvariantCulture, $"x {value}");
        bool canInvoke = ShowValue();
        if (invokeEnabled != null) invokeEnabled.Owner.ActiveSelf = canInvoke;
        if (invokeDisabled != null) invokeDisabled.Owner.ActiveSelf = !canInvoke;
    }

    private bool OnCurrencyChanged(CurrencySaveDataChangedEvent message)
    {
        if (!IsActive || Fee?.Id != message.CurrencyId) return false;
        SetValue(value);
        return true;
    }
}
