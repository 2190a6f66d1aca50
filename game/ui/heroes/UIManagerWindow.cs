namespace Stellan.Beta;

public readonly record struct UIManagerRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Lists all of the player's characters.</summary>
public sealed class UIManagerWindow : AbstractUIWindowCanvas<UIManagerWindow, UIManagerRegistry>, ICharacterListable, ICharacterFilterable
{
    /// <summary>Contains a row for every four characters.</summary>
    [Authored(Required = true)] public InfiniteScrollView scrollView;

    /// <summary>Names the order of the list.</summary>
    [Authored(Required = true)] public Label sortLabel;

    /// <summary>Filters the list.</summary>
    [Authored(Required = true)] public UICharacterFilterPanel filterPanel;

    private CharacterSortType _sortType = (CharacterSortType)(-1);
    private List<Character> _characters = [];
    private bool _isListDirty;

    public CharacterSortType SortType
    {
        get => _sortType;
        set
        {
            _sortType = value;
            sortLabel.SetKey(CharacterExtensions.NameKey(value));
        }
    }

    public CharacterFilterControl Filter { get; } = new();

    public int Count => _characters.Count;

    public Character? GetCharacter(int index) => index < 0 || index >= Count ? null : _characters[index];

    public int GetCharacterIndex(Character character) => _characters.IndexOf(character);

    public void InitializeFilter()
    {
        filterPanel.Initialize(this);
        Filter.Initialize(filterPanel);
    }

    public void ApplyFilter() => _isListDirty = true;

    /// <summary>Opens the upgrades' screen, with the upgrade and the hero for whom the button is marked.</summary>
    public void OpenUpgrades()
    {
        var (way, hero) = ProjectManager.I.Character.FindMarked();
        SettingHub.I.UI.OpenCharacterUpgradeDisplay(way, hero);
    }

    public void ResetFilter() => filterPanel.OnResetClick();

    /// <summary>Scrolls to a character. If the filter hides the character, it is reset instead.</summary>
    public void ShowCharacter(CharacterDefinition character)
    {
        int index = _characters.FindIndex(c => c.Id == character.Id);
        if (index < 0) ResetFilter();
        else scrollView.Move(CharacterRows.RowOf(index));
    }

    public void OnSortClick()
    {
        SortType = CharacterExtensions.Next(SortType);
        _isListDirty = true;
    }

    public override bool Escape()
    {
        SettingHub.I.UI.OpenToursWindow();
        return true;
    }

    protected override void ConstructWindow()
    {
        // The player can open a mail above this page, and it may bring a hero.
        Listen<CharacterContextCollectionPropertyChanged>(_ => _isListDirty = true);
        initializeAction += InitializeFilter;
        activateAction += () =>
        {
            if (SortType < 0) SortType = CharacterSortType.Tier;
            _isListDirty = true;
            UpdateList();
        };
        deactivateAction += () =>
        {
            _characters = [];
            filterPanel.Close();
        };
    }

    protected override void OnFrame() => UpdateList();

    private void UpdateList()
    {
        if (!_isListDirty) return;
        _isListDirty = false;
        _characters = CharacterRows.List(c => !Filter.IsFiltered(c.Definition), SortType, CharacterRows.First(static c => c.HasSlot));
        scrollView.Length = CharacterRows.CountFor(_characters.Count);
        filterPanel.OnListed(Count);
    }
}

/// <summary>A row with four characters of the list.</summary>
public sealed class UIManagerWindowGroup : InfiniteScrollViewItem
{
    /// <summary>The cells of the row.</summary>
    [Authored] public UIManagerWindowGroupItem[] items = [];

    protected override void OnSetItem() => CharacterRows.Fill(this, items, static (item, index) => item.Set(UIManagerWindow.I!.GetCharacter(index)));
}

/// <summary>A character in the list. A click opens their details.</summary>
public sealed class UIManagerWindowGroupItem : Component
{
    /// <summary>Provides the character to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    /// <summary>Lets guides point at the first character's cell.</summary>
    [Authored] public UIGuideOverlayTracker? tracker;

    public void Set(Character? character)
    {
        if (character != null) contextHolder.SetContext(character);
        else contextHolder.RemoveContext();
        if (tracker != null) tracker.IsActive = character != null && character.Id == SettingHub.I.Character.defaultCharacter.Id;
    }

    public void OnOpenDetailClick()
    {
        if (contextHolder.Character is { } character) SettingHub.I.UI.OpenCharacterDetailPopup(character, UIManagerWindow.I);
    }
}
