namespace Stellan.Beta;

/// <summary>A party as the player sets it up for a lane of the arena.</summary>
public sealed class UIArenaRosterPopupParty : Component, IPingSender
{
    /// <summary>For each place of four, the role that stands there.</summary>
    private static readonly int[] Lines = [0, 1, 1, 2];

    /// <summary>Shows the lane to everything below it.</summary>
    [Authored(Required = true)] public GameSlotContextHolder slotContextHolder;

    /// <summary>Each gets the hero at one place, in their order.</summary>
    [Authored] public CharacterContextHolder[] characterContextHolders = [];

    /// <summary>The sum of the levels, and what the party is worth.</summary>
    [Authored(Required = true)] public Label totalLevel, totalScore;

    /// <summary>Name the formations that it makes.</summary>
    [Authored] public UIArenaRosterPopupPartyFormation[] formations = [];

    /// <summary>One for each place; empty for nobody.</summary>
    private string[] characterIds = [];

    public IReadOnlyList<string> CharacterIds => characterIds;

    public GameSlot? GameSlot => slotContextHolder.GameSlot;

    public bool IsEmpty => Array.TrueForAll(characterIds, static id => id.Length == 0);

    public bool HasEmptySlot => Array.Exists(characterIds, static id => id.Length == 0);

    public int BattleScore { get; private set; }

    /// <summary>Its heroes or their strength have changed.</summary>
    public bool isDirty { get; set; }

    private static UIArenaRosterPopup? Popup => UIArenaRosterPopup.Instance;

    public bool Has(string characterId) => Array.IndexOf(characterIds, characterId) >= 0;

    /// <summary>Takes the lane's own party over.</summary>
    public void Load()
    {
        characterIds = Array.ConvertAll(characterContextHolders, static _ => "");
        SetCharacters(GameSlot?.CharacterIds ?? []);
    }

    /// <summary>Whoever stands in another place leaves it.</summary>
    public void SetCharacter(int index, Character? character)
    {
        if (GameSlot is not { } slot) return;
        if (character != null) Popup!.RemoveCharacter(character);
        string former = characterIds[index];
        characterIds[index] = character?.Definition.Id ?? "";
        if (character != null) characterContextHolders[index].SetContext(character);
        else characterContextHolders[index].RemoveContext();
        if (former.Length > 0) PingSystem.Ping(this, new CharacterUnsetArenaSlotEvent(former, slot.Id));
        if (character != null) PingSystem.Ping(this, new CharacterSetArenaSlotEvent(character.Id, slot.Id));
        isDirty = true;
    }

    public void RemoveCharacter(Character character)
    {
        if (Array.IndexOf(characterIds, character.Definition.Id) is >= 0 and var index) SetCharacter(index, null);
    }

    public void Empty() => Keep([]);

    /// <summary>All others leave.</summary>
    internal void Keep(string[] ids)
    {
        for (int i = 0; i < characterIds.Length; i++)
            if (Array.IndexOf(ids, characterIds[i]) < 0) SetCharacter(i, null);
    }

    /// <summary>Those who shield in front, those who heal behind; then whoever is left of the strongest who are free.</summary>
    public void AutoFill()
    {
        var lines = PartyRoles.Queue(Popup!.FindRecruits());
        foreach (int i in FindVacantPlaces().ToArray())
            if (lines[Lines[i % Lines.Length]].TryDequeue(out var next)) SetCharacter(i, next);
        foreach (int i in FindVacantPlaces().ToArray())
            if (Popup.FindRecruits() is [var next, ..]) SetCharacter(i, next);
    }

    internal IEnumerable<int> FindVacantPlaces() => Enumerable.Range(0, characterIds.Length).Where(i => characterIds[i].Length == 0);

    /// <summary>Two heroes of one role change parties when both together are worth more then.</summary>
    internal bool TrySwap(int index, UIArenaRosterPopupParty other, int otherIndex)
    {
        if (characterContextHolders[index].Character is not { } mine || other.characterContextHolders[otherIndex].Character is not { } theirs || PartyRoles.Of(mine) != PartyRoles.Of(theirs)) return false;
        if (WorthWith(index, theirs) + other.WorthWith(otherIndex, mine) < (WorthWith(index, mine) + other.WorthWith(otherIndex, theirs)) * PartyWorth.LeastGain) return false;
        SetCharacter(index, theirs);
        other.SetCharacter(otherIndex, mine);
        return true;
    }

    public void Save() => GameSlot!.SetCharacterIds(characterIds);

    public void OpenCharacterSelectPopup(CharacterContextHolder holder)
    {
        int index = Array.IndexOf(characterContextHolders, holder);
        SettingHub.I.UI.OpenCharacterSelectDisplay(CharacterSelectType.Arena, null, character => SetCharacter(index, character), holder.Character);
    }

    public void OpenLoadoutPopup() => SettingHub.I.UI.OpenLoadoutPopup(characterIds, loadout => SetCharacters(loadout.CharacterIds));

    public void Refresh()
    {
        if (!isDirty) return;
        isDirty = false;
        var party = characterContextHolders.Select(static h => h.Character).OfType<Character>().ToArray();
        BattleScore = party.Sum(static c => c.BattleScore);
        totalScore.Text = $"{BattleScore:N0}";
        totalLevel.Text = party.Sum(static c => c.Level + 1).ToString(CultureInfo.InvariantCulture);
        foreach (var formation in formations) formation.Refresh(characterIds);
        Popup!.isDirty = true;
    }

    private double WorthWith(int index, Character hero) =>
        new PartyWorth(ProjectManager.I.Arena.Stages[0].Definition.mode).Of([.. characterContextHolders.Select((h, i) => i == index ? hero : h.Character).OfType<Character>()]);

    /// <summary>Those who aren't owned leave their places empty.</summary>
    private void SetCharacters(IReadOnlyList<string?> ids)
    {
        for (int i = 0; i < ids.Count; i++)
        {
            if (i == characterContextHolders.Length)
            {
                Log.Error("Character Context Holder is not enough");
                break;
            }
            SetCharacter(i, RosterContainerExtensions.FindCharacter(ids[i]));
        }
    }
}

/// <summary>Names the formation that a party of the arena makes.</summary>
public sealed class UIArenaRosterPopupPartyFormation : Component
{
    /// <summary>By race or by job.</summary>
    [Authored] public FormationCategory category;

    /// <summary>The formation's name; nothing without one.</summary>
    [Authored(Required = true)] public Label title;

    private string[] characterIds = [];
    private Formation? formation;

    private bool IsWhole => characterIds.Length > 0 && !Array.Exists(characterIds, static id => id.Length == 0);

    public void Refresh(string[] ids)
    {
        characterIds = [.. ids];
        formation = null;
        if (IsWhole) SettingHub.I.GameSlot.TryFindFormation(category, ids, out formation);
        ShowTitle();
    }

    public void OpenFormationDetail()
    {
        if (formation != null) SettingHub.I.UI.OpenFormationHelpPopup(category, characterIds);
    }

    protected override void OnEnable() => Localization.OnLanguageChanged += ShowTitle;

    protected override void OnDisable() => Localization.OnLanguageChanged -= ShowTitle;

    private void ShowTitle() => title.Text = FormationViews.NameOf(formation);
}
