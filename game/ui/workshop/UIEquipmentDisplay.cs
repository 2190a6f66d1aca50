namespace Stellan.Beta;

/// <summary>Below 0 the tab shown last stays.</summary>
public readonly record struct UIEquipmentRegistry(SceneObject Prefab, int index) : IUICanvasRegistry;

/// <summary>The workshop: weapons and armour are made in one tab, the other lists what the player has.</summary>
public sealed class UIEquipmentDisplay : AbstractUIDisplayCanvas<UIEquipmentDisplay, UIEquipmentRegistry>
{
    /// <summary>What it is opened with to make items; guides know crafting by 2 as well.</summary>
    public const int CraftingIndex = 0;

    /// <summary>What it is opened with to see all items.</summary>
    public const int ListIndex = 1;

    /// <summary>Crafting, then the list.</summary>
    [Authored(Required = true)] public TabGroup tabGroup;

    /// <summary>Lists the player's items.</summary>
    [Authored(Required = true)] public UIEquipmentDisplayManager manager;

    /// <summary>Makes new ones.</summary>
    [Authored(Required = true)] public UIEquipmentDisplayShrine shrine;

    /// <summary>Shows a kind of crafting; see <see cref="UIEquipmentShrineType"/>.</summary>
    public void ShrineTabSelect(int index) => shrine.TabSelect(index);

    protected override void ConstructDisplay() => launchAction += () =>
    {
        if (Registry.index >= 0) tabGroup.Select(Registry.index == ListIndex ? ListIndex : CraftingIndex);
    };
}

/// <summary>Where weapons and armour are made: a tab for each kind of crafting.</summary>
public sealed class UIEquipmentDisplayShrine : Component, IPingSender
{
    /// <summary>Weapons, armour, and those that a ticket asks for.</summary>
    [Authored(Required = true)] public TabGroup tabGroup;

    private bool isTabSelected;

    public void TabSelect(int index)
    {
        tabGroup.Select(index);
        isTabSelected = true;
    }

    public void OnTabSelect(int index)
    {
        if (Enum.IsDefined((UIEquipmentShrineType)index)) PingSystem.Ping(this, new UIEquipmentShrineSelect((UIEquipmentShrineType)index));
    }

    protected override void OnEnable()
    {
        if (!isTabSelected) TabSelect(0);
    }

    protected override void OnDisable() => isTabSelected = false;
}
