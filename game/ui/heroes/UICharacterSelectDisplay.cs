namespace Stellan.Beta;

/// <summary>What a character is chosen for.</summary>
public enum CharacterSelectType
{
    Tour = 0,
    Trial = 1,
    Arena = 2,
    Roguelike = 3,
}

/// <summary>
/// The parameters of the choice. If the character isn't chosen for a fight, the promise says below each of them what they would bring.
/// </summary>
public readonly record struct UICharacterSelectRegistry(
    SceneObject Prefab, CharacterSelectType type, Predicate<Character>? filter, Action<Character?> callback, Character? occupant, bool isEmptiable = true, string ruleKey = "",
    Func<Character, string>? promise = null) : IUICanvasRegistry;

/// <summary>Lets the player choose a character, or nobody, for a place of a party.</summary>
public sealed class UICharacterSelectDisplay : AbstractUIDisplayCanvas<UICharacterSelectDisplay, UICharacterSelectRegistry>, ICharacterFilterable
{
    /// <summary>Adds the characters who fight in a lane to the list.</summary>
    [Authored(Required = true)] public Toggle tourToggle;

    /// <summary>Adds the characters who defend in the arena to the list.</summary>
    [Authored(Required = true)] public Toggle arenaToggle;

    /// <summary>Names the order of the list.</summary>
    [Authored(Required = true)] public Label sortLabel;

    /// <summary>Says whom a trial's rule excludes, or what the choice means.</summary>
    [Authored] public Label? ruleLabel;

    /// <summary>Filters the list.</summary>
    [Authored(Required = true)] public UICharacterFilterPanel filterPanel;

    /// <summary>Shown below the list while the place is taken.</summary>
    [Authored(Required = true)] public SceneObject bottom;

    /// <summary>Shown if the player can leave the place empty.</summary>
    [Authored(Required = true)] public SceneObject emptiableRect;

    /// <summary>Shown if the player can't leave the place empty.</summary>
    [Authored(Required = true)] public SceneObject notEmptiableRect;

    /// <summary>Contains a row for every four characters.</summary>
    [Authored(Required = true)] public InfiniteScrollView scrollView;

    private CharacterSortType _sortType = (CharacterSortType)(-1);
    private List<Character> _characters = [];
    private float _scrollViewBottom;
    private bool _isListDirty = true;

    /// <summary>Whether the heroes have changed, but not the settings of the list.</summary>
    private bool _isOrderOld;
    private Character? _advised;

    public CharacterSelectType SelectType => Registry.type;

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

    /// <summary>The trial for which the party is set up, if any.</summary>
    private GameStageLevel? Trial => SelectType == CharacterSelectType.Trial && UITrialDetailDisplay.I is { IsActive: true } detail ? detail.StageLevel : null;

    /// <summary>Tells how each character would change the party for which they are chosen. Null if there is no such party.</summary>
    public PartyGain? Gain { get; private set; }

    /// <summary>
    /// Describes what each character would bring at the place for which they are chosen. Null if they are chosen for a fight.
    /// </summary>
    public Func<Character, string>? Promise => Registry.promise;

    /// <summary>The character at whom guides point: the one whom they advise, or else the first of the list.</summary>
    public Character? Candidate => _advised is { } hero && _characters.Contains(hero) ? hero : GetCharacter(0);

    public Character? GetCharacter(int index) => index < Count ? _characters[index] : null;

    /// <summary>Lets guides point at a character until the player has chosen.</summary>
    public void Advise(Character? character)
    {
        _advised = character;
        foreach (var item in scrollView.Owner.AllBelow<UICharacterSelectItem>()) item.MarkCandidate();
    }

    public void InitializeFilter()
    {
        filterPanel.Initialize(this);
        Filter.Initialize(filterPanel);
    }

    public void ApplyFilter() => _isListDirty = true;

    public void OnTourToggleActive(bool value) => _isListDirty = true;

    public void OnArenaToggleActive(bool value) => _isListDirty = true;

    public void OnSortClick()
    {
        if (!IsActive) return;
        SortType = CharacterExtensions.Next(SortType);
        _isListDirty = true;
    }

    public void OnCandidateClick(Character? character)
    {
        if (!IsActive || character == null) return;
        if (FindRule(character) is { } rule) UIMessageOverlay.ShowRefusal(rule);
        else Choose(character);
    }

    public void OnEmptyClick()
    {
        if (IsActive) Choose(null);
    }

    /// <summary>Returns the text key of the trial's rule that excludes the character, or null if there is none.</summary>
    public string? FindRule(Character character) => Trial is { } level && !TrialEntrance.Admits(level, character) ? level.DescKey : null;

    protected override void ConstructDisplay()
    {
        Listen<LanguageChanged>(_ => ShowChoice());
        Listen<CharacterContextCollectionPropertyChanged>(_ => _isOrderOld = true);
        Listen<CharacterSpecChangedEvent>(_ => _isOrderOld = true);
        initializeAction += () =>
        {
            _scrollViewBottom = scrollView.Rect.LowerLeftOffset.Y;
            InitializeFilter();
        };
        activateAction += () =>
        {
            if (SortType < 0) SortType = CharacterSortType.Tier;
        };
        launchAction += Launch;
        deactivateAction += () =>
        {
            _characters = [];
            Gain = null;
            filterPanel.Close();
        };
    }

    protected override void OnFrame() => UpdateList();

    private PartyGain? FindGain() => SelectType switch
    {
        CharacterSelectType.Tour when UITourDetailDisplay.I is { IsActive: true, GameSlot: var lane } => new PartyGain(FreeLands.FindGoal(lane), lane.GetCharacters(), Registry.occupant),
        CharacterSelectType.Trial when Trial is { } level => new PartyGain(level, UITrialDetailDisplay.I!.Loadout!.GetCharacters(), Registry.occupant),
        _ => null,
    };

    private bool ShowChoice()
    {
        if (ruleLabel != null) ruleLabel.Text = string.Join('\n', new[] { DescribeChoice(), DescribeBest() }.Where(static t => t != ""));
        return false;
    }

    private string DescribeChoice()
    {
        if (Trial is { } level && (level.HasWhiteList() || level.HasBlackList())) return Localization.Get(level.DescKey);
        if (Registry.ruleKey != "") return Localization.Get(Registry.ruleKey);
        return Registry.occupant is { } occupant ? Localization.Get("Party.InsteadOf", Localization.Get(occupant.Definition.NameKey)) : "";
    }

    /// <summary>
    /// Names the character who would raise the party's score most, because the list can't be sorted by this. If the player has filtered the
    /// list, nobody is named, because the best of a few may not be worth it.
    /// </summary>
    private string DescribeBest() =>
        Filter.ChosenCount == 0 && Gain is { } gain && _characters.Where(c => FindRule(c) == null).MaxBy(gain.Of) is { } best && gain.Of(best) is > 0 and var rise
            ? Localization.Get("Party.MostHere", Localization.Get(best.Definition.NameKey), $"{rise:N0}") : "";

    private void Choose(Character? character)
    {
        IsActive = false;
        Registry.callback(character);
    }

    private void Launch()
    {
        _advised = null;
        tourToggle.IsOn = false;
        tourToggle.Owner.ActiveSelf = SelectType == CharacterSelectType.Tour;
        arenaToggle.IsOn = false;
        arenaToggle.Owner.ActiveSelf = SelectType == CharacterSelectType.Arena;

        bool hasOccupant = Registry.occupant != null;
        bottom.ActiveSelf = hasOccupant;
        emptiableRect.ActiveSelf = Registry.isEmptiable;
        notEmptiableRect.ActiveSelf = !Registry.isEmptiable;
        scrollView.Rect.LowerLeftOffset = scrollView.Rect.LowerLeftOffset with { Y = hasOccupant ? _scrollViewBottom : 0 };
        _isListDirty = true;
        UpdateList();
    }

    private void UpdateList()
    {
        if (!_isListDirty && !_isOrderOld) return;
        Comparison<Character>? alternate = SelectType switch
        {
            CharacterSelectType.Tour => CharacterRows.First(static c => c.HasSlot),
            CharacterSelectType.Arena when UIArenaRosterPopup.Instance is { } roster => CharacterRows.First(roster.IsCharacterReserved),
            _ => null,
        };
        // Characters who aren't allowed are at the end.
        _characters = [.. CharacterRows.List(IsOffered, SortType, alternate).OrderBy(c => FindRule(c) != null)];
        Gain = FindGain();
        ShowChoice();
        int rows = CharacterRows.CountFor(_characters.Count);
        if (_isListDirty) scrollView.Length = rows;
        else scrollView.Refill(rows);
        _isListDirty = _isOrderOld = false;
        filterPanel.OnListed(Count);
    }

    private bool IsOffered(Character character)
    {
        if (character.Id == Registry.occupant?.Id || Registry.filter?.Invoke(character) == false) return false;
        if (SelectType == CharacterSelectType.Tour && !tourToggle.IsOn && character.HasSlot) return false;
        if (SelectType == CharacterSelectType.Arena && !arenaToggle.IsOn && UIArenaRosterPopup.Instance?.IsCharacterReserved(character) == true) return false;
        return !Filter.IsFiltered(character.Definition);
    }
}

/// <summary>A row with four characters of the list.</summary>
public sealed class UICharacterSelectDisplayItem : InfiniteScrollViewItem
{
    /// <summary>The cells of the row.</summary>
    [Authored] public UICharacterSelectItem[] items = [];

    protected override void OnSetItem() => CharacterRows.Fill(this, items, static (item, index) =>
    {
        if (UICharacterSelectDisplay.I!.GetCharacter(index) is { } character) item.SetCharacter(character);
        else item.UnsetCharacter();
    });
}

/// <summary>A character who can be chosen, with the information that matters for the purpose.</summary>
public sealed class UICharacterSelectItem : Component
{
    /// <summary>Provides the character to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    /// <summary>Information for lanes.</summary>
    [Authored] public SceneObject? tourInfo;

    /// <summary>Covers characters whom a trial's rule excludes.</summary>
    [Authored] public SceneObject? trialInfo;

    /// <summary>Information for the arena.</summary>
    [Authored] public SceneObject? arenaInfo;

    /// <summary>Says how the choice would change the party's score.</summary>
    [Authored] public Label? change;

    /// <summary>Says how a rare newcomer would change the score with as many levels as the hero who would leave.</summary>
    [Authored] public Label? trained;

    /// <summary>
    /// Show the character's own score: the first if no party is meant, the second beside the change while the list is sorted by it.
    /// </summary>
    [Authored] public SceneObject? score, orderScore;

    /// <summary>Lets guides point at the candidate.</summary>
    [Authored] public UIGuideOverlayTracker? tracker;

    private Character? _character;

    public void SetCharacter(Character character)
    {
        _character = character;
        MarkCandidate();
        contextHolder.SetContext(character);
        ShowInfo(UICharacterSelectDisplay.I!.SelectType);
    }

    public void UnsetCharacter()
    {
        _character = null;
        MarkCandidate();
        contextHolder.RemoveContext();
        ShowInfo(null);
    }

    public void MarkCandidate()
    {
        if (tracker != null) tracker.IsActive = _character != null && UICharacterSelectDisplay.I!.Candidate == _character;
    }

    public void OnClick() => UICharacterSelectDisplay.I!.OnCandidateClick(_character);

    private void ShowInfo(CharacterSelectType? type)
    {
        Show(tourInfo, type == CharacterSelectType.Tour);
        Show(trialInfo, type == CharacterSelectType.Trial && UICharacterSelectDisplay.I!.FindRule(_character!) != null);
        Show(arenaInfo, type == CharacterSelectType.Arena);
        ShowScore(_character == null ? null : UICharacterSelectDisplay.I!.Gain);
    }

    /// <summary>
    /// Shows the scores. Two scores with different meanings stand side by side only if the list is sorted by one of them.
    /// </summary>
    private void ShowScore(PartyGain? gain)
    {
        var brings = _character == null ? null : UICharacterSelectDisplay.I!.Promise;
        Show(score, gain == null && brings == null);
        Show(orderScore, (gain != null || brings != null) && UICharacterSelectDisplay.I!.SortType == CharacterSortType.BattleScore);
        if (change == null || trained == null) return;
        bool isOpen = gain != null && UICharacterSelectDisplay.I!.FindRule(_character!) == null;
        change.Owner.ActiveSelf = isOpen || brings != null;
        var promise = isOpen ? gain!.FindPromise(_character!) : null;
        trained.Owner.ActiveSelf = promise != null;
        if (brings != null)
        {
            change.SetKey("Map.GuestBrings", brings(_character!));
            change.Colour = Palette.Find("Risen");
        }
        if (isOpen) Write(change, "Party.ScoreChange", gain!.Of(_character!));
        if (promise is var (level, later)) Write(trained, "Party.ScoreTrained", later, level + 1);
    }

    private static void Write(Label label, string key, int rise, params object[] words)
    {
        label.SetKey(key, [.. words, rise.ToString("+#,0;−#,0;+0", CultureInfo.InvariantCulture)]);
        label.Colour = Palette.Find(rise > 0 ? "Risen" : rise < 0 ? "TooWeak" : "Faded");
    }

    private static void Show(SceneObject? info, bool isShown)
    {
        if (info != null) info.ActiveSelf = isShown;
    }
}
