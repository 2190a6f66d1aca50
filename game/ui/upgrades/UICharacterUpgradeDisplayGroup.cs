namespace Stellan.Beta;

/// <summary>A row with four characters in the list of the upgrade screen.</summary>
public sealed class UICharacterUpgradeDisplayGroup : InfiniteScrollViewItem
{
    /// <summary>The row's cells.</summary>
    [Authored] public UICharacterUpgradeDisplayGroupItem[] candidates = [];

    protected override void OnSetItem() => CharacterRows.Fill(this, candidates, static (cell, index) =>
    {
        var display = UICharacterUpgradeDisplay.I!;
        if (index < display.Count) cell.SetCharacter(index, display.GetCharacter(index));
        else cell.UnsetCharacter();
    });
}

/// <summary>A cell with one character.</summary>
public sealed class UICharacterUpgradeDisplayGroupItem : AbstractUpgradeCell<Character>
{
    /// <summary>Provides the character to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    protected override (Character?, int) Display => (UICharacterUpgradeDisplay.I!.Character, (int)UICharacterUpgradeDisplay.I.UpgradeType);

    public void SetCharacter(int index, Character character) => Set(index, character);

    public void UnsetCharacter() => Unset();

    public void OnClick()
    {
        if (Thing != null) UICharacterUpgradeDisplay.I!.OnCharacterSelect(Thing);
    }

    protected override void Show(Character? thing)
    {
        if (thing != null) contextHolder.SetContext(thing);
        else contextHolder.RemoveContext();
    }

    protected override bool IsMarked(Character thing) => UICharacterUpgradeDisplay.I!.Panel?.IsMarked(thing) == true;

    protected override void OnEnable()
    {
        this.Listen<UICharacterUpgradeDisplaySelect>(e => OnChosen(e.character));
        this.Listen<CharacterSkillLevelUpEvent>(e => Shine(e.CharacterId));
        this.Listen<CharacterLimitLevelUpEvent>(e => Shine(e.CharacterId));
        this.Listen<CharacterElementLevelUpEvent>(OnElementLevelUp);
    }

    /// <summary>Lets the cell shine if the level has risen, but not if levels were taken back.</summary>
    private bool OnElementLevelUp(CharacterElementLevelUpEvent message) => message.ElementalLevelUpAmount > 0 && Shine(message.CharacterId);
}
