/*
 * Lists the player's characters for one kind of upgrade, and announces which of them is chosen.
 * The upgrade type decides who is listed, how the list can be sorted and which alert is toggled.
 * Select and OnCharacterSelect take the same path: a ping goes out only if Choose returns true.
 */
namespace Stellan.Beta;

public readonly record struct UICharacterUpgradeRegistry(SceneObject Prefab, CharacterUpgradeType upgradeType, Character? character = null) : IUICanvasRegistry;

/// <summary>Raises grades, skills, limits and elements of the player's characters.</summary>
public sealed class UICharacterUpgradeDisplay : AbstractUpgradeDisplay<UICharacterUpgradeDisplay, UICharacterUpgradeRegistry, Character, CharacterUpgradeType>
{
    /// <summary>
    /// Stays at -1 until SortType is set. Assign through the property, or the label keeps the old
    /// name.
    /// </summary>
    private CharacterSortType _sortType = (CharacterSortType)(-1);

    public Character? Character => Chosen;

    public CharacterSortType SortType
    {
        get => _sortType;
        set
        {
            _sortType = value;
            sortLabel.SetKey(CharacterExtensions.NameKey(value));
        }
    }

    protected override (CharacterUpgradeType, Character?) Request => (Registry.upgradeType, Registry.character);

    public Character GetCharacter(int index) => Things[index];

    public void OnCharacterSelect(Character? character)
    {
        if (Choose(character)) PingSystem.Ping(this, new UICharacterUpgradeDisplaySelect(character));
    }

    protected override void Select(Character? thing) => OnCharacterSelect(thing);

    protected override List<Character> List()
    {
        // "Raise all" uses the same order.
        var needs = CharacterFactory.Instance.Instances.Values.ToDictionary(static c => c, c => ProjectManager.CharacterModule.GetNeed(c, UpgradeType));
        // Comparing y with x puts the greater need first. A character missing from needs would
        // throw here.
        return CharacterRows.List(IsListed, SortType, (x, y) => needs[y].CompareTo(needs[x]));
    }

    /// <summary>
    /// Needs the sort types from GradeLevelInvokeable on to follow the order of
    /// CharacterUpgradeType: an upgrade type of value 2 gives GradeLevelInvokeable + 2.
    /// </summary>
    protected override void SortByUpgrade() => SortType = (CharacterSortType)((int)CharacterSortType.GradeLevelInvokeable + (int)UpgradeType);

    protected override void SortByNext() => SortType = CharacterExtensions.Next(SortType, UpgradeType);

    protected override void ToggleAlert() => ProjectManager.I.Character.ToggleAlert(UpgradeType);

    protected override void ConstructDisplay()
    {
        base.ConstructDisplay();
        Listen<CurrencyAmountChangedEvent>(e => OnUpgradeCurrency(e.CurrencyId));
        Listen<CharacterContextCollectionPropertyChanged>(_ => OnOwned());
    }

    private bool IsListed(Character character)
    {
        // Only the grade list leaves out the default character, whatever its grade, and characters
        // at the highest grade.
        if (UpgradeType == CharacterUpgradeType.GradeLevel
            && (character.Id == SettingHub.I.Character.defaultCharacter.Id || CharacterGradeUpTools.IsGradeMax(character))) return false;
        return !Filter.IsFiltered(character.Definition);
    }
}
