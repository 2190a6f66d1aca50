namespace Stellan.Beta;

/// <summary>The parameters of the workshop. With an index below 0, it opens at the tab that was shown last.</summary>
public readonly record struct UIEquipmentRegistry(SceneObject Prefab, int index) : IUICanvasRegistry;

/// <summary>The workshop. Weapons and armour are made on one tab, and the other tab lists those that the player has.</summary>
public sealed class UIEquipmentDisplay : AbstractUIDisplayCanvas<UIEquipmentDisplay, UIEquipmentRegistry>
{
    /// <summary>Index for the tab on which items are made. Guides also use 2 for it.</summary>
    public const int CraftingIndex = 0;

    /// <summary>Index for the tab that lists all items.</summary>
    public const int ListIndex = 1;

    /// <summary>The two tabs: crafting, and the list.</summary>
    [Authored(Required = true)] public TabGroup tabGroup;

    /// <summary>Lists the player's items.</summary>
    [Authored(Required = true)] public UIEquipmentDisplayManager manager;

    /// <summary>Makes new items.</summary>
    [Authored(Required = true)] public UIEquipmentDisplayShrine shrine;

    /// <summary>Shows a kind of crafting. The index is a value of <see cref="UIEquipmentShrineType"/>.</summary>
    public void ShrineTabSelect(int index) => shrine.TabSelect(index);

    protected override void ConstructDisplay() => launchAction += () =>
    {
        if (Registry.index >= 0) tabGroup.Select(Registry.index == ListIndex ? ListIndex : CraftingIndex);
    };
}

/// <summary>Makes weapons and armour, with a tab for each kind of crafting.</summary>
public sealed class UIEquipmentDisplayShrine : Component, IPingSender
{
    /// <summary>The tabs, in the order of <see cref="UIEquipmentShrineType"/>.</summary>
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
