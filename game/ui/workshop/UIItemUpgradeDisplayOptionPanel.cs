using Wendmoor.Fablewick.BackEndSingletons;

namespace Stellan.Beta;

/// <summary>
/// Draws new options for the chosen item, except for those that the player keeps. It draws once, or until a good option comes. The result
/// is saved before it is revealed.
/// </summary>
public sealed class UIItemUpgradeDisplayOptionPanel : UIItemUpgradeDisplayAbstractPanel
{
    /// <summary>The places for the item's options, in their order.</summary>
    [Authored] public UIItemUpgradeDisplayOptionPanelItem[] items = [];

    /// <summary>
    /// Level of the lowest tier that counts as good. The player is warned before losing such an option, and automatic drawing stops at it.
    /// </summary>
    [Authored(Min = 0)] public int autoInvokeStopGrade;

    /// <summary>Text key that says at which grade a place opens.</summary>
    [Authored, TextKey] public string closedFormatKey = "";

    private bool isAutoInvoked;

    static UIItemUpgradeDisplayOptionPanel() => World.Resetting += static () => skipConfirmation = false;

    /// <summary>Whether the player wants no further warnings until the game ends.</summary>
    public static bool skipConfirmation { get; set; }

    public override ItemUpgradeType UpgradeType => ItemUpgradeType.Option;

    public override bool UseInvokeAll => false;

    public override bool IsDue(Item thing) => ItemOptionChangeTools.CanFillOptions(thing);

    public override bool IsInvokeAllPossible(List<Item> things) => false;

    public override RisePlan Reckon(List<Item> things) => new();

    public override void Show(Item? thing)
    {
        // Options that are still waiting to be revealed belong to the previous item.
        foreach (var item in items) item.Forget();
        base.Show(thing);
    }

    public void Invoke()
    {
        // The player hasn't seen yet what the first click has drawn.
        if (!IsOpen || Pointer.IsSecondClick()) return;
        if (Item is not { } item) UIMessageOverlay.ShowRefusal(NotSelectedKey);
        // If there is nothing to draw, there is no price, and drawing itself tells the player what is missing.
        else if (ItemOptionChangeTools.ChangeableOptionCount(item) > 0 && !ItemOptionChangeTools.CheckOptionChangeCost(item) && ItemOptionChangeTools.GetOptionChangeCurrency(item, out var currency))
            UIMessageOverlay.ShowRefusal(currency.Definition.NotEnoughMessageKey);
        else if (!skipConfirmation && HasGoodOption(item))
        {
            var settings = SettingHub.I.Item;
            SettingHub.I.UI.OpenOptionConfirmPopup(Localization.Get(settings.highTierChangeWarningTitleKey), Localization.Get(settings.highTierChangeWarningMsgKey), () => Draw(item));
        }
        else Draw(item);
    }

    /// <summary>Sets whether drawing repeats by itself until a good option comes.</summary>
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

/// <summary>A place for an option. It is covered while new options are revealed one after the other.</summary>
public sealed class UIItemUpgradeDisplayOptionPanelItem : Component
{
    private const float RevealSeconds = 0.2f, TurnSeconds = 0.3f;

    /// <summary>Provides the option to everything below it.</summary>
    [Authored] public ItemOptionContextHolder? contextHolder;

    /// <summary>Moves the place with each draw, by "Overlap Trigger", and with each revealed option, by "Invoke Trigger".</summary>
    [Authored] public Animator? animator;

    /// <summary>Covers the place while options are revealed.</summary>
    [Authored(Required = true)] public SceneObject wrapOverlay;

    /// <summary>Says what opens the place.</summary>
    [Authored(Required = true)] public Label closedText;

    /// <summary>Names the revealed option.</summary>
    [Authored(Required = true)] public Label labelText;

    /// <summary>The looks of the tiers, by their level.</summary>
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

    /// <summary>Starts to reveal the options. The turn is the number of places that begin before this one.</summary>
    public void FlushChanges(int turn) => (_isFlushing, _timer) = (true, turn * TurnSeconds);

    public void DequeueChange()
    {
        if (!_queue.TryDequeue(out var option))
        {
            Clear();
            return;
        }
        animator?.SetTrigger("Invoke Trigger");
        // A tier plays its sound when it is shown, so it is hidden first in case the previous option had the same tier.
        foreach (var tier in tiers) tier.ActiveSelf = false;
        wrapOverlay.ActiveSelf = true;
        labelText.Text = Localization.Get(option.NameKey);
        if (option.Tier?.level is { } level && level < tiers.Length) tiers[level].ActiveSelf = true;
    }

    /// <summary>Drops the options that haven't been revealed yet.</summary>
    public void Forget()
    {
        Clear();
        animator?.Play("Idle");
    }

    /// <summary>Uncovers the place, so that it shows the item's current option.</summary>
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

/// <summary>The switch in the warning that turns off all further warnings.</summary>
public sealed class UIOptionConfirmPopupToggle : Component
{
    /// <summary>The switch. When left out, the first one on or below the object.</summary>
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
