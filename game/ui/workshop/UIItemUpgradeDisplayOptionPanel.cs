using Wendmoor.Fablewick.BackEndSingletons;

namespace Stellan.Beta;

/// <summary>Draws the chosen item's options anew, but for those that the player keeps: once, or until a good one comes. The result is saved before it is revealed.</summary>
public sealed class UIItemUpgradeDisplayOptionPanel : UIItemUpgradeDisplayAbstractPanel
{
    /// <summary>One a place, in the order of the item's options.</summary>
    [Authored] public UIItemUpgradeDisplayOptionPanelItem[] items = [];

    /// <summary>The level of the lowest tier that counts as good: the player is warned before such an option goes, and drawing by itself stops at it.</summary>
    [Authored(Min = 0)] public int autoInvokeStopGrade;

    /// <summary>Text key: the place opens at that grade.</summary>
    [Authored, TextKey] public string closedFormatKey = "";

    private bool isAutoInvoked;

    static UIItemUpgradeDisplayOptionPanel() => World.Resetting += static () => skipConfirmation = false;

    /// <summary>The player wants no warnings any more, until the game ends.</summary>
    public static bool skipConfirmation { get; set; }

    public override ItemUpgradeType UpgradeType => ItemUpgradeType.Option;

    public override bool UseInvokeAll => false;

    public override bool IsDue(Item thing) => ItemOptionChangeTools.CanFillOptions(thing);

    public override bool IsInvokeAllPossible(List<Item> things) => false;

    public override RisePlan Reckon(List<Item> things) => new();

    public override void Show(Item? thing)
    {
        // What still waits to be revealed belongs to the item before.
        foreach (var item in items) item.Forget();
        base.Show(thing);
    }

    public void Invoke()
    {
        // Nobody has seen yet what the first click drew.
        if (Pointer.IsSecondClick()) return;
        if (Item is not { } item) UIMessageOverlay.ShowRefusal(NotSelectedKey);
        // With nothing to draw there is no price, and the draw itself says what is missing.
        else if (ItemOptionChangeTools.ChangeableOptionCount(item) > 0 && !ItemOptionChangeTools.CheckOptionChangeCost(item) && ItemOptionChangeTools.GetOptionChangeCurrency(item, out var currency))
            UIMessageOverlay.ShowRefusal(currency.Definition.NotEnoughMessageKey);
        else if (!skipConfirmation && HasGoodOption(item))
        {
            var settings = SettingHub.I.Item;
            SettingHub.I.UI.OpenOptionConfirmPopup(Localization.Get(settings.highTierChangeWarningTitleKey), Localization.Get(settings.highTierChangeWarningMsgKey), () => Draw(item));
        }
        else Draw(item);
    }

    /// <summary>Draws on by itself until a good option comes.</summary>
    public void OnToggle(bool value) => isAutoInvoked = value;

    protected override void OnEnable()
    {
        base.OnEnable();
        this.Listen<ItemOptionChangedEvent>(OnOptionChanged);
        Localization.OnLanguageChanged += SayWhatOpens;
        SayWhatOpens();
    }

    protected override void OnDisable() => Localization.OnLanguageChanged -= SayWhatOpens;

    private void SayWhatOpens()
    {
        for (int i = 0; i < items.Length; i++) items[i].closedText.Text = Localization.Get(closedFormatKey, ItemOptionChangeTools.GetGradeFor(i + 1));
    }

    private void Draw(Item item)
    {
        int count = 0;
        do
        {
            if (!ItemOptionChangeTools.TryOptionChange(item, out string key))
            {
                UIMessageOverlay.ShowRefusal(key);
                break;
            }
            count++;
            ForChangeable(item, (slot, i) => slot.EnqueueChange(item.OptionData[i].id));
        }
        while (isAutoInvoked && !HasGoodOption(item));
        if (count == 0) return;
        PingSystem.Ping(null, new UILoadActivateRequest("", 0));
        BackEndTransactionManager.Instance.FlushAll(_ =>
        {
            PingSystem.Ping(null, new UILoadDeactivateRequest(0));
            int turn = 0;
            if (Exists) ForChangeable(item, (slot, _) => slot.FlushChanges(turn++));
        });
    }

    private void ForChangeable(Item item, Action<UIItemUpgradeDisplayOptionPanelItem, int> act)
    {
        for (int i = 0; i < items.Length; i++)
            if (!item.OptionData[i].isFaved) act(items[i], i);
    }

    private bool HasGoodOption(Item item) => item.OptionData.Data.Any(o => !o.isFaved && !string.IsNullOrEmpty(o.id)
        && ItemFactory.Instance.TryFindOption(o.id, out var option) && option!.Tier?.level >= autoInvokeStopGrade);

    private bool OnOptionChanged(ItemOptionChangedEvent message) => OnChanged(message.ItemId);
}

/// <summary>One place for an option. Covers it while the new ones are revealed, one after the other.</summary>
public sealed class UIItemUpgradeDisplayOptionPanelItem : Component
{
    private const float RevealSeconds = 0.2f, TurnSeconds = 0.3f;

    /// <summary>Shows the option to everything below it.</summary>
    [Authored] public ItemOptionContextHolder? contextHolder;

    /// <summary>Moves with each draw by "Overlap Trigger" and with each option revealed by "Invoke Trigger".</summary>
    [Authored] public Animator? animator;

    /// <summary>Covers the place during the reveal.</summary>
    [Authored(Required = true)] public SceneObject wrapOverlay;

    /// <summary>Says what opens the place.</summary>
    [Authored(Required = true)] public Label closedText;

    /// <summary>Names the revealed option.</summary>
    [Authored(Required = true)] public Label labelText;

    /// <summary>One look for each tier.</summary>
    [Authored] public SceneObject[] tiers = [];

    private readonly Queue<ItemOption> _queue = new();
    private bool _isFlushing;
    private float _timer;

    public void EnqueueChange(string? optionId)
    {
        if (optionId == null || !ItemFactory.Instance.TryFindOption(optionId, out var option)) return;
        animator?.SetTrigger("Overlap Trigger");
        _queue.Enqueue(option!);
    }

    /// <summary>Reveals them as soon as so many places have begun before this one.</summary>
    public void FlushChanges(int turn) => (_isFlushing, _timer) = (true, turn * TurnSeconds);

    public void DequeueChange()
    {
        if (!_queue.TryDequeue(out var option))
        {
            Clear();
            return;
        }
        animator?.SetTrigger("Invoke Trigger");
        // A tier rings when it is shown, also after its like.
        foreach (var tier in tiers) tier.ActiveSelf = false;
        wrapOverlay.ActiveSelf = true;
        labelText.Text = Localization.Get(option.NameKey);
        if (option.Tier?.level is { } level && level < tiers.Length) tiers[level].ActiveSelf = true;
    }

    /// <summary>Nothing that was drawn before is revealed any more.</summary>
    public void Forget()
    {
        Clear();
        animator?.Play("Idle");
    }

    /// <summary>Shows what the item has now.</summary>
    public void Clear()
    {
        _queue.Clear();
        wrapOverlay.ActiveSelf = false;
        (_isFlushing, _timer) = (false, 0);
    }

    protected override void OnEnable() => Clear();

    protected override void OnFrame()
    {
        if (!_isFlushing) return;
        _timer -= Clock.Delta;
        if (_timer > 0) return;
        _timer += RevealSeconds;
        DequeueChange();
    }
}

/// <summary>The switch in the warning that ends all further ones.</summary>
public sealed class UIOptionConfirmPopupToggle : Component
{
    /// <summary>The switch; the first below when left out.</summary>
    [Authored] public Toggle? toggle;

    public void OnValueChanged(bool value) => UIItemUpgradeDisplayOptionPanel.skipConfirmation = value;

    protected override void OnReset() => toggle ??= Owner.GetBelow<Toggle>();

    protected override void OnEnable()
    {
        toggle!.IsOn = UIItemUpgradeDisplayOptionPanel.skipConfirmation;
        toggle.OnChange.Add(OnValueChanged);
    }

    protected override void OnDisable() => toggle!.OnChange.Remove(OnValueChanged);
}
