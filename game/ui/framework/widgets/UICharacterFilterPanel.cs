namespace Stellan.Beta;

/// <summary>Toggles that filter a list of characters by race, element, job and tier.</summary>
public sealed class UICharacterFilterPanel : Component
{
    /// <summary>All toggles. When left out, those below the panel.</summary>
    [Authored] public UICharacterFilterPanelItem[] items = [];

    /// <summary>
    /// Shown while the list is empty. The first one contains the other two: one for a filtered list, one for a list without a filter.
    /// </summary>
    [Authored] public SceneObject? emptyRect, emptyFilteredRect, emptyBareRect;

    /// <summary>Shown on the button that opens the panel while any value is chosen.</summary>
    [Authored] public SceneObject? chosenRect;

    /// <summary>Shows the number of chosen values.</summary>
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

    /// <summary>Closes the panel, so that the player finds the list when the screen opens again.</summary>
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

    /// <summary>Updates the panel after the list has been filled with a number of characters.</summary>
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

/// <summary>One toggle. Without a value, it stands for all values of its kind.</summary>
public sealed class UICharacterFilterPanelItem : Component
{
    public enum ItemType
    {
        Race = 0,
        Element = 1,
        Job = 2,
        Tier = 3,
    }

    /// <summary>Shown while the filter lets the toggle's value pass. If nothing of its kind is chosen, all values pass.</summary>
    [Authored] public SceneObject? wrapEnabled;

    /// <summary>Shown while the filter hides the toggle's value.</summary>
    [Authored] public SceneObject? wrapDisabled;

    /// <summary>Which of the four values below the toggle uses.</summary>
    [Authored] public ItemType itemType;

    /// <summary>Race that the toggle stands for. Used only by toggles for races.</summary>
    [Authored] public Race? race;

    /// <summary>Element that the toggle stands for. Used only by toggles for elements.</summary>
    [Authored] public Element? element;

    /// <summary>Job that the toggle stands for. Used only by toggles for jobs.</summary>
    [Authored] public Job? job;

    /// <summary>Tier that the toggle stands for. Used only by toggles for tiers.</summary>
    [Authored] public Tier? tier;

    private UICharacterFilterPanel? _parent;

    private UICharacterFilterPanel Parent => _parent ??= Owner.GetAbove<UICharacterFilterPanel>()!;

    public void OnButtonClick() => Parent.OnFilterItemClick(this);

    public void Refresh() => SetState(!(itemType switch
    {
        ItemType.Race => Parent.Filter.IsRaceFiltered(race),
        ItemType.Element => Parent.Filter.IsElementFiltered(element),
        ItemType.Job => Parent.Filter.IsJobFiltered(job),
        _ => Parent.Filter.IsTierFiltered(tier),
    }));

    public void SetState(bool isActive)
    {
        if (wrapEnabled != null) wrapEnabled.ActiveSelf = isActive;
        if (wrapDisabled != null) wrapDisabled.ActiveSelf = !isActive;
    }
}
