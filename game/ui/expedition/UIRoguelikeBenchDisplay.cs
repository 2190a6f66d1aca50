/*
 * Edits a working copy of the roster for the next run and writes it to the loadout only on saving.
 * Opening the screen copies the saved ids into a list, which the click handlers change while
 * marking it dirty. The next frame redraws the holders and the count from that list, so several
 * changes within a frame cost one redraw. Closing without saving leaves the loadout as it was.
 */
namespace Stellan.Beta;

public readonly record struct UIRoguelikeBenchRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Lets the player choose the heroes for the next run. Nothing changes until the choice is saved.</summary>
public sealed class UIRoguelikeBenchDisplay : AbstractUIDisplayCanvas<UIRoguelikeBenchDisplay, UIRoguelikeBenchRegistry>
{
    /// <summary>Show the chosen heroes, in the order of their places.</summary>
    [Authored] public CharacterContextHolder[] characterContextHolders = [];

    /// <summary>Shows the number of chosen heroes.</summary>
    [Authored] public Label? count;

    /// <summary>Objects that are shown while no hero is chosen, and while one is.</summary>
    [Authored] public SceneObject[] whenEmpty = [], whenPacked = [];

    /// <summary>
    /// Ids in place order, without gaps or duplicates: index i belongs to holder i.
    /// </summary>
    private List<string> characterIds = [];
    private bool isDirty;

    private static Loadout Bench => LoadoutFactory.Instance.Instances[SettingHub.I.roguelike.loadout.Id];

    public void OpenCharacterSelectPopup(CharacterContextHolder holder)
    {
        if (!IsActive) return;
        var occupant = holder.Character;
        // The occupant is read before the popup opens, so the callback replaces the hero who stood
        // there at the click. The filter refuses heroes already in the list.
        SettingHub.I.UI.OpenCharacterSelectDisplay(CharacterSelectType.Roguelike, c => !characterIds.Contains(c.Id), chosen => SetCharacter(occupant, chosen), occupant);
    }

    public void OnEmptyClick()
    {
        if (!IsActive) return;
        if (characterIds.Count == 0) UIMessageOverlay.ShowRefusal("Party.NobodyToClear");
        characterIds.Clear();
        isDirty = true;
    }

    /// <summary>Chooses the player's strongest heroes.</summary>
    public void OnAutoFillClick()
    {
        if (!IsActive) return;
        characterIds = [.. CharacterFactory.Instance.Instances.Values.OrderByDescending(static c => c.BattleScore).Take(characterContextHolders.Length).Select(static c => c.Id)];
        isDirty = true;
    }

    public void AddCharacter(Character? character)
    {
        if (character == null || characterIds.Contains(character.Id)) return;
        characterIds.Add(character.Id);
        isDirty = true;
    }

    public void RemoveCharacter(Character? character)
    {
        if (character != null && characterIds.Remove(character.Id)) isDirty = true;
    }

    /// <summary>
    /// The new hero goes to the end, not into the old place: replacing A by D in A, B, C gives B,
    /// C, D.
    /// </summary>
    public void SetCharacter(Character? oldCharacter, Character? newCharacter)
    {
        RemoveCharacter(oldCharacter);
        AddCharacter(newCharacter);
    }

    public void OnSaveClick()
    {
        if (!IsActive) return;
        IsActive = false;
        // Every place below the limit is written, so former entries are overwritten too: with a
        // limit of 4 and two heroes, places 2 and 3 get an empty id. The event follows the write,
        // so its listeners can read the new bench.
        Bench.SetCharacterIds(Enumerable.Range(0, Bench.RosterLimit).ToDictionary(static i => i, i => i < characterIds.Count ? characterIds[i] : ""));
        PingSystem.Ping(this, new RoguelikeBenchUpdatedEvent());
    }

    public void Refresh()
    {
        if (!isDirty) return;
        isDirty = false;
        for (int i = 0; i < characterContextHolders.Length; i++)
        {
            // An id without a matching character leaves its holder empty but still counts as
            // chosen.
            if (i < characterIds.Count && RosterContainerExtensions.FindCharacter(characterIds[i]) is { } character) characterContextHolders[i].SetContext(character);
            else characterContextHolders[i].RemoveContext();
        }
        foreach (var part in whenEmpty) part.ActiveSelf = characterIds.Count == 0;
        foreach (var part in whenPacked) part.ActiveSelf = characterIds.Count > 0;
        ShowCount();
    }

    protected override void ConstructDisplay()
    {
        launchAction += () =>
        {
            characterIds = [.. Bench.GetParty().Select(static c => c.Id)];
            // Without the flag, Refresh would return at once and show the former choice.
            isDirty = true;
            Refresh();
        };
        activateAction += () => Localization.OnLanguageChanged += ShowCount;
        deactivateAction += () => Localization.OnLanguageChanged -= ShowCount;
    }

    protected override void OnFrame() => Refresh();

    private void ShowCount()
    {
        if (count != null) count.Text = Localization.Get("Expedition.BenchCount", characterIds.Count, characterContextHolders.Length);
    }
}
