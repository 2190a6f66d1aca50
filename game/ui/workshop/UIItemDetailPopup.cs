namespace Stellan.Beta;

/// <summary>The parameters of the popup. Either the definition or the character is set.</summary>
public readonly record struct UIItemDetailRegistry(SceneObject Prefab, CharacterDefinition? definition, Character? character) : IUICanvasRegistry
{
    public UIItemDetailRegistry(SceneObject prefab, CharacterDefinition definition) : this(prefab, definition, null) { }

    public UIItemDetailRegistry(SceneObject prefab, Character character) : this(prefab, null, character) { }
}

/// <summary>Shows a character's weapon and armour, with the buttons that level them up.</summary>
public sealed class UIItemDetailPopup : AbstractUIPopupCanvas<UIItemDetailPopup, UIItemDetailRegistry>
{
    /// <summary>Provides the character to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    /// <summary>The views for the weapon and the armour.</summary>
    [Authored] public UIItemDetailPopupItem[] items = [];

    /// <summary>Says that the buttons can be held. Shown if the player has at least one of the two items.</summary>
    [Authored] public SceneObject? holdHint;

    protected override void ConstructPopup() => launchAction += () =>
    {
        if (Registry.character != null) contextHolder.SetContext(Registry.character);
        else if (CharacterFactory.Instance.Instances.TryGetValue(Registry.definition!.Id, out var owned)) contextHolder.SetContext(owned);
        else contextHolder.SetContext(Registry.definition, 0, 0);
    };

    protected override void OnLateFrame()
    {
        if (holdHint != null) holdHint.ActiveSelf = Array.Exists(items, static i => i.Item != null);
    }
}

/// <summary>
/// An item with its level-up button, which works once per click, and repeatedly while it is held. It can be used on any screen.
/// </summary>
public sealed class UIItemDetailPopupItem : Component, IPingSender
{
    /// <summary>Provides the item to everything below it.</summary>
    [Authored(Required = true)] public ItemContextHolder contextHolder;

    /// <summary>Raised when the item has gained a level.</summary>
    [Authored] public BindableEvent onLevelUpEvent { get; } = new();

    private readonly HoldRepeater _repeater;
    private AbstractUICanvas? _parent;

    public UIItemDetailPopupItem() => _repeater = new HoldRepeater(this, LevelUp);

    public bool IsActive => _parent!.IsActive;

    /// <summary>The item, or null while the player doesn't have it.</summary>
    public Item? Item => contextHolder.Item;

    /// <summary>Called when the level-up button is pressed or released.</summary>
    public void OnLevelUpPress(bool isPress)
    {
        if (!isPress && _repeater.Count == 0) Tap();
        InvokeRepeat(isPress);
    }

    public void InvokeRepeat(bool isInvoke)
    {
        if (isInvoke) _repeater.Start();
        else _repeater.Stop();
    }

    public void LevelUp()
    {
        _repeater.CountStep();
        if (!IsActive || Item is not { } item)
        {
            _repeater.Stop();
            return;
        }
        if (!ItemLevelUpTools.CanLevelUp(item, out string key))
        {
            UIMessageOverlay.ShowRefusal(ItemLimitLevelUpTools.IsHeldByGrade(item) ? ItemLimitLevelUpTools.LimitLevelMostMessageKey(item.Definition) : key);
            _repeater.Stop();
            return;
        }
        _repeater.SpeedUp();
        int before = item.Level;
        ItemLevelUpTools.GetStaticLevelUpCurrency(item, out var common);
        ItemLevelUpTools.GetCategoryLevelUpCurrency(item, out var special);
        _repeater.Pay(common, ItemLevelUpTools.GetStaticLevelUpCost(item));
        _repeater.Pay(special, ItemLevelUpTools.GetCategoryLevelUpCost(item));
        if (ItemLevelUpTools.TryLevelUp(item, out _)) onLevelUpEvent.Invoke();
        _repeater.Earn(item.Level - before);
        string format = item.Definition.LevelUpMessageFormatKey;
        if (format.Length > 0) UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get(format, Localization.Get(item.Definition.NameKey), _repeater.Gain), _repeater.Bill);
    }

    /// <summary>Leads to where the missing item is made. That page lies below all popups and displays, so they are closed.</summary>
    public void OpenCrafting()
    {
        if (!IsActive) return;
        var shrine = contextHolder.Definition!.category == ItemCategory.Weapon ? UIEquipmentShrineType.Weapon : UIEquipmentShrineType.Armor;
        if (shrine == UIEquipmentShrineType.Armor && !ProjectManager.I.UI.IsItemArmorCraftUnlocked)
        {
            ProjectManager.I.UI.Context.ShowItemArmorCraftLockedMessage();
            return;
        }
        PingSystem.Ping(this, new UICanvasDisposeRequest(CanvasType.Popup));
        PingSystem.Ping(this, new UICanvasDisposeRequest(CanvasType.Display));
        SettingHub.I.UI.OpenEquipmentDisplay(UIEquipmentDisplay.CraftingIndex);
        UIEquipmentDisplay.I!.ShrineTabSelect((int)shrine);
    }

    protected override void OnCreate() => _parent = Owner.GetAbove<AbstractUICanvas>();

    private void Tap()
    {
        if (!IsActive || Item is not { } item) return;
        if (ItemLevelUpTools.IsLevelMax(item)) UIMessageOverlay.ShowRefusal(ItemLevelUpTools.LevelMaxMessageKey(item));
        else if (!ItemLevelUpTools.IsLevelMost(item)) LevelUp();
        else if (_parent is not UIItemUpgradeDisplay display) SettingHub.I.UI.OpenItemUpgradeDisplay(WayOn(item), item);
        else if (display.UpgradeType != WayOn(item)) display.LeadTo(WayOn(item));
        // The right page is already open, so this only tells the player why the item can't rise.
        else LevelUp();
    }

    /// <summary>Returns the upgrade that lets an item at its level limit grow further.</summary>
    private static ItemUpgradeType WayOn(Item item) => ItemLimitLevelUpTools.IsHeldByGrade(item) ? ItemUpgradeType.GradeLevel : ItemUpgradeType.LimitLevel;
}
