namespace Stellan.Beta;

public readonly record struct UIArenaRosterRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>
/// Sets up the parties that attack and defend in the arena. The lanes change only when the parties are saved; until then, only this popup
/// knows which heroes are taken.
/// </summary>
public sealed class UIArenaRosterPopup : AbstractUIPopupCanvas<UIArenaRosterPopup, UIArenaRosterRegistry>, IAutoFill
{
    /// <summary>Shows the total score of all parties.</summary>
    [Authored(Required = true)] public Label totalScore;

    /// <summary>The parties, one for each lane of the arena.</summary>
    [Authored] public UIArenaRosterPopupParty[] parties = [];

    /// <summary>Text keys that say that the player has too few heroes to fill all places, and that everything has been saved.</summary>
    [Authored, TextKey] public string tooFewMessageKey = "System.Arena.TooFewHeroes", savedMessageKey = "Arena.Saved";

    static UIArenaRosterPopup() => World.Resetting += static () => Instance = null;

    /// <summary>The open popup, or null if there is none.</summary>
    public static UIArenaRosterPopup? Instance { get; private set; }

    /// <summary>Whether the total score has to be updated.</summary>
    public bool isDirty { get; set; }

    public bool SkipAutoFillConfirmPopup
    {
        get => Tools.Data.Load(UIAutoFillConfirmPopup.ArenaKey, false);
        set => Tools.Data.Save(UIAutoFillConfirmPopup.ArenaKey, value);
    }

    private static IOrderedEnumerable<Character> Strongest => CharacterFactory.Instance.Instances.Values.OrderByDescending(static c => c.BattleScore);

    /// <summary>
    /// Finds the lane whose party has the character, according to the player's unsaved choice. Returns whether there is one.
    /// </summary>
    public bool TryGetCharacterSlot(string characterId, out GameSlot? slot)
    {
        slot = Array.Find(parties, p => p.Has(characterId))?.GameSlot;
        return slot != null;
    }

    /// <summary>Returns whether one of the popup's parties has the character.</summary>
    public bool IsCharacterReserved(Character character) => Array.Exists(parties, p => p.Has(character.Definition.Id));

    public void RemoveCharacter(Character character)
    {
        foreach (var party in parties) party.RemoveCharacter(character);
    }

    public void OnEmptyClick()
    {
        if (parties.All(static p => p.IsEmpty)) UIMessageOverlay.ShowRefusal("Party.NobodyToClear");
        foreach (var party in parties) party.Empty();
    }

    public void OnAutoFillClick()
    {
        if (!IsActive) return;
        if (!SkipAutoFillConfirmPopup && FindChange().HasLeavers) SettingHub.I.UI.OpenAutoFillConfirmPopup(this);
        else AutoFill();
    }

    /// <summary>
    /// Returns a change that gives all places to the strongest heroes. Of equal ones, those who already have a place are preferred.
    /// </summary>
    public PartyChange FindChange()
    {
        string[] places = [.. parties.SelectMany(static p => p.CharacterIds)];
        return new PartyChange(places, Strongest.ThenByDescending(IsCharacterReserved).Take(places.Length).Select(static c => c.Id));
    }

    /// <summary>Replaces heroes who are too weak. The others stay where the player has put them.</summary>
    public void AutoFill()
    {
        var change = FindChange();
        if (!change.HasComers)
        {
            UIMessageOverlay.ShowRefusal("Party.Best");
            return;
        }
        foreach (var party in parties) party.Keep(change.After);
        var places = parties.SelectMany(static p => p.FindVacantPlaces().Select(i => (Party: p, Index: i))).ToList();
        foreach (var party in parties) party.AutoFill();
        Regroup(places);
    }

    /// <summary>Saves the parties, but only if all of them are full.</summary>
    public void OnSaveClick()
    {
        if (!IsActive) return;
        if (Array.Exists(parties, static p => p.HasEmptySlot))
        {
            int heroes = CharacterFactory.Instance.Instances.Count;
            if (heroes < parties.Sum(static p => p.characterContextHolders.Length)) UIMessageOverlay.Refuse(Localization.Get(tooFewMessageKey, heroes));
            else UIMessageOverlay.ShowRefusal(SettingHub.I.arena.rosterVacantMessageKey);
            return;
        }
        foreach (var party in parties) party.Save();
        PingSystem.Ping(this, new UILoadActivateRequest(0));
        ProjectManager.I.Arena.UploadDefence(() =>
        {
            PingSystem.Ping(this, new UILoadDeactivateRequest(0));
            UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get(savedMessageKey), "");
            IsActive = false;
        }, _ =>
        {
            PingSystem.Ping(this, new UILoadDeactivateRequest(0));
            UISettings.ShowArenaTrouble();
        });
    }

    /// <summary>Returns the strongest heroes who are in no party, as many as there are free places.</summary>
    internal List<Character> FindRecruits() => [.. Strongest.Where(c => !IsCharacterReserved(c)).Take(parties.Sum(static p => p.FindVacantPlaces().Count()))];

    protected override void ConstructPopup()
    {
        Listen<CharacterSpecChangedEvent>(e => Array.Find(parties, p => p.Has(e.CharacterId)) is { } party && (party.isDirty = true));
        activateAction += () =>
        {
            Instance = this;
            foreach (var party in parties) party.Load();
        };
        deactivateAction += () =>
        {
            foreach (var party in parties) party.Empty();
            Instance = null;
        };
    }

    protected override void OnFrame()
    {
        foreach (var party in parties) party.Refresh();
        if (!isDirty) return;
        isDirty = false;
        totalScore.Text = $"{parties.Sum(static p => p.BattleScore):N0}";
    }

    /// <summary>Swaps heroes of the same role between the parties as long as the parties' formations gain by it.</summary>
    private static void Regroup(List<(UIArenaRosterPopupParty Party, int Index)> places)
    {
        for (bool hasGained = true; hasGained;)
        {
            hasGained = false;
            foreach (var (one, i) in places)
                foreach (var (other, j) in places)
                    hasGained |= one != other && one.TrySwap(i, other, j);
        }
    }
}
