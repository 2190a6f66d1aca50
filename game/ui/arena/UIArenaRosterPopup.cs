namespace Stellan.Beta;

public readonly record struct UIArenaRosterRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Sets up the parties that fight and defend in the arena. The lanes change only when they are saved; until then it alone knows who is taken.</summary>
public sealed class UIArenaRosterPopup : AbstractUIPopupCanvas<UIArenaRosterPopup, UIArenaRosterRegistry>, IAutoFill
{
    /// <summary>What all parties are worth together.</summary>
    [Authored(Required = true)] public Label totalScore;

    /// <summary>One for each lane of the arena.</summary>
    [Authored] public UIArenaRosterPopupParty[] parties = [];

    /// <summary>Text keys: the player has too few heroes to fill all places, and all is saved.</summary>
    [Authored, TextKey] public string tooFewMessageKey = "System.Arena.TooFewHeroes", savedMessageKey = "Arena.Saved";

    static UIArenaRosterPopup() => World.Resetting += static () => Instance = null;

    /// <summary>The open one.</summary>
    public static UIArenaRosterPopup? Instance { get; private set; }

    /// <summary>The sum has changed.</summary>
    public bool isDirty { get; set; }

    public bool SkipAutoFillConfirmPopup
    {
        get => Tools.Data.Load(UIAutoFillConfirmPopup.ArenaKey, false);
        set => Tools.Data.Save(UIAutoFillConfirmPopup.ArenaKey, value);
    }

    private static IOrderedEnumerable<Character> Strongest => CharacterFactory.Instance.Instances.Values.OrderByDescending(static c => c.BattleScore);

    /// <summary>The lane to whose party the character belongs for now.</summary>
    public bool TryGetCharacterSlot(string characterId, out GameSlot? slot)
    {
        slot = Array.Find(parties, p => p.Has(characterId))?.GameSlot;
        return slot != null;
    }

    /// <summary>Whether one of its parties has the character.</summary>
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

    /// <summary>The strongest of all get the places; of equals those who have one.</summary>
    public PartyChange FindChange()
    {
        string[] places = [.. parties.SelectMany(static p => p.CharacterIds)];
        return new PartyChange(places, Strongest.ThenByDescending(IsCharacterReserved).Take(places.Length).Select(static c => c.Id));
    }

    /// <summary>Whoever is too weak makes room; the others stay where the player wants them.</summary>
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

    /// <summary>Only full parties count.</summary>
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

    /// <summary>The strongest of those who are in no party, as many as there are free places.</summary>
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

    /// <summary>Heroes of one role change places as long as the parties' formations gain by it.</summary>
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
