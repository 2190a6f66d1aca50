namespace Stellan.Beta;

/// <summary>A party that the player sets up for a lane of the arena.</summary>
public sealed class UIArenaRosterPopupParty : Component, IPingSender
{
    /// <summary>The role for each of the party's four places, as an index of the queues of roles.</summary>
    private static readonly int[] Lines = [0, 1, 1, 2];

    /// <summary>Provides the lane to everything below it.</summary>
    [Authored(Required = true)] public GameSlotContextHolder slotContextHolder;

    /// <summary>Show the heroes, in the order of their places.</summary>
    [Authored] public CharacterContextHolder[] characterContextHolders = [];

    /// <summary>Show the sum of the levels and the party's score.</summary>
    [Authored(Required = true)] public Label totalLevel, totalScore;

    /// <summary>Show the formations that the party has.</summary>
    [Authored] public UIArenaRosterPopupPartyFormation[] formations = [];

    /// <summary>IDs of the heroes, one for each place. Free places have an empty one.</summary>
    private string[] characterIds = [];

    public IReadOnlyList<string> CharacterIds => characterIds;

    public GameSlot? GameSlot => slotContextHolder.GameSlot;

    public bool IsEmpty => Array.TrueForAll(characterIds, static id => id.Length == 0);

    public bool HasEmptySlot => Array.Exists(characterIds, static id => id.Length == 0);

    public int BattleScore { get; private set; }

    /// <summary>Whether the heroes or their strength have changed.</summary>
    public bool isDirty { get; set; }

    private static UIArenaRosterPopup? Popup => UIArenaRosterPopup.Instance;

    public bool Has(string characterId) => Array.IndexOf(characterIds, characterId) >= 0;

    /// <summary>Takes over the lane's own party.</summary>
    public void Load()
    {
        characterIds = Array.ConvertAll(characterContextHolders, static _ => "");
        SetCharacters(GameSlot?.CharacterIds ?? []);
    }

    /// <summary>Puts a hero into a place. If the hero already has another place, that one becomes free.</summary>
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

    /// <summary>Removes all heroes apart from the given ones.</summary>
    internal void Keep(string[] ids)
    {
        for (int i = 0; i < characterIds.Length; i++)
            if (Array.IndexOf(ids, characterIds[i]) < 0) SetCharacter(i, null);
    }

    /// <summary>
    /// Fills the free places: heroes who shield stand in front, and heroes who heal stand behind. The remaining places go to the strongest
    /// free heroes.
    /// </summary>
    public void AutoFill()
    {
        var lines = PartyRoles.Queue(Popup!.FindRecruits());
        foreach (int i in FindVacantPlaces().ToArray())
            if (lines[Lines[i % Lines.Length]].TryDequeue(out var next)) SetCharacter(i, next);
        foreach (int i in FindVacantPlaces().ToArray())
            if (Popup.FindRecruits() is [var next, ..]) SetCharacter(i, next);
    }

    internal IEnumerable<int> FindVacantPlaces() => Enumerable.Range(0, characterIds.Length).Where(i => characterIds[i].Length == 0);

    /// <summary>
    /// Swaps two heroes of the same role between their parties if this makes both parties together stronger. Returns whether it does.
    /// </summary>
    internal bool TrySwap(int index, UIArenaRosterPopupParty other, int otherIndex)
    {
        if (characterContextHolders[index].Character is not { } mine || other.characterContextHolders[otherIndex].Character is not { } theirs
            || PartyRoles.Of(mine) != PartyRoles.Of(theirs)) return false;
        if (WorthWith(index, theirs) + other.WorthWith(otherIndex, mine) < (WorthWith(index, mine) + other.WorthWith(otherIndex, theirs)) * PartyWorth.LeastGain) return false;
        SetCharacter(index, theirs);
        other.SetCharacter(otherIndex, mine);
        return true;
    }

    public void Save() => GameSlot!.SetCharacterIds(characterIds);

    public void OpenCharacterSelectPopup(CharacterContextHolder holder)
    {
        if (Popup is not { IsActive: true }) return;
        int index = Array.IndexOf(characterContextHolders, holder);
        SettingHub.I.UI.OpenCharacterSelectDisplay(CharacterSelectType.Arena, null, character => SetCharacter(index, character), holder.Character);
    }

    public void OpenLoadoutPopup()
    {
        if (Popup is { IsActive: true }) SettingHub.I.UI.OpenLoadoutPopup(characterIds, loadout => SetCharacters(loadout.CharacterIds));
    }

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

    /// <summary>Puts heroes into their places. Places of heroes whom the player doesn't own stay empty.</summary>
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

/// <summary>Shows the name of the formation that a party of the arena has.</summary>
public sealed class UIArenaRosterPopupPartyFormation : Component
{
    /// <summary>Whether the formation goes by race or by job.</summary>
    [Authored] public FormationCategory category;

    /// <summary>Shows the formation's name, or that there is none.</summary>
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

    private void ShowTitle() => title.Text = Localization.Get(FormationViews.TitleKeyOf(formation));
}
