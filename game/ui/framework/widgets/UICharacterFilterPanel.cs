namespace Stellan.Beta;

/// <summary>Toggles by race, element, job and tier over a list of characters.</summary>
public sealed class UICharacterFilterPanel : Component
{
    /// <summary>All toggles; those below the panel when left out.</summary>
    [Authored] public UICharacterFilterPanelItem[] items = [];

    /// <summary>Shown while the list has nobody; its first part while the filter is to blame, its second otherwise.</summary>
    [Authored] public SceneObject? emptyRect, emptyFilteredRect, emptyBareRect;

    /// <summary>Shown on the button that opens the panel while something is chosen.</summary>
    [Authored] public SceneObject? chosenRect;

    /// <summary>How much is chosen.</summary>
    [Authored] public Label? chosenText;

    private ICharacterFilterable _target = null!;

    public int RaceCount { get; private set; }
    public int ElementCount { get; private set; }
    public int JobCount { get; private set; }
    public int TierCount { get; private set; }

    public CharacterFilterControl Filter => _target.Filter;

    public void Initialize(ICharacterFilterable target)
    {
        _target = target;
        if (items.Length == 0) items = [.. Owner.AllBelow<UICharacterFilterPanelItem>()];
        RaceCount = Count(UICharacterFilterPanelItem.ItemType.Race);
        ElementCount = Count(UICharacterFilterPanelItem.ItemType.Element);
        JobCount = Count(UICharacterFilterPanelItem.ItemType.Job);
        TierCount = Count(UICharacterFilterPanelItem.ItemType.Tier);
        Owner.ActiveSelf = false;
        Owner.GetAbove<AbstractUICanvas>()?.EscapeFirst(() => Owner.ActiveSelf, Close);
    }

    /// <summary>Whoever leaves the screen comes back to the list.</summary>
    protected override void OnDisable() => Close();

    /// <summary>Opens the panel.</summary>
    public void OnFilterClick()
    {
        Owner.ActiveSelf = true;
        RefreshItems();
    }

    public void OnFilterItemClick(UICharacterFilterPanelItem item)
    {
        switch (item.itemType)
        {
            case UICharacterFilterPanelItem.ItemType.Race: Filter.OnRaceFilterClick(item.race); break;
            case UICharacterFilterPanelItem.ItemType.Element: Filter.OnElementFilterClick(item.element); break;
            case UICharacterFilterPanelItem.ItemType.Job: Filter.OnJobFilterClick(item.job); break;
            case UICharacterFilterPanelItem.ItemType.Tier: Filter.OnTierFilterClick(item.tier); break;
        }
        Apply();
    }

    public void OnResetClick()
    {
        Filter.Reset();
        Apply();
    }

    public void Close() => Owner.ActiveSelf = false;

    /// <summary>The list was made anew, with so many.</summary>
    public void OnListed(int count)
    {
        int chosen = Filter.ChosenCount;
        Show(chosenRect, chosen > 0);
        if (chosenText != null) chosenText.Text = $"{chosen}";
        Show(emptyRect, count == 0);
        Show(emptyFilteredRect, chosen > 0);
        Show(emptyBareRect, chosen == 0);

        static void Show(SceneObject? part, bool isShown)
        {
            if (part != null) part.ActiveSelf = isShown;
        }
    }

    private void Apply()
    {
        RefreshItems();
        _target.ApplyFilter();
    }

    private void RefreshItems()
    {
        foreach (var item in items) item.Refresh();
    }

    private int Count(UICharacterFilterPanelItem.ItemType type) => items.Count(i => i.itemType == type);
}

/// <summary>One toggle. Without a value it stands for all of its kind.</summary>
public sealed class UICharacterFilterPanelItem : Component
{
    public enum ItemType
    {
        Race = 0,
        Element = 1,
        Job = 2,
        Tier = 3,
    }

    /// <summary>Shown while it is chosen.</summary>
    [Authored] public SceneObject? wrapEnabled;

    /// <summary>Shown while it can be chosen.</summary>
    [Authored] public SceneObject? wrapDisabled;

    /// <summary>Which of the four values counts.</summary>
    [Authored] public ItemType itemType;

    /// <summary>The people that it stands for; counts only for peoples.</summary>
    [Authored] public Race? race;

    /// <summary>The element that it stands for; counts only for elements.</summary>
    [Authored] public Element? element;

    /// <summary>The job that it stands for; counts only for jobs.</summary>
    [Authored] public Job? job;

    /// <summary>The tier that it stands for; counts only for tiers.</summary>
    [Authored] public Tier? tier;

    private UICharacterFilterPanel? _parent;

    private UICharacterFilterPanel Parent => _parent ??= Owner.GetAbove<UICharacterFilterPanel>()!;

    public void OnButtonClick() => Parent.OnFilterItemClick(this);

    public void Refresh() => SetState(itemType switch
    {
        ItemType.Race => Parent.Filter.IsChosen(race),
        ItemType.Element => Parent.Filter.IsChosen(element),
        ItemType.Job => Parent.Filter.IsChosen(job),
        _ => Parent.Filter.IsChosen(tier),
    });

    public void SetState(bool isActive)
    {
        if (wrapEnabled != null) wrapEnabled.ActiveSelf = isActive;
        if (wrapDisabled != null) wrapDisabled.ActiveSelf = !isActive;
    }
}
