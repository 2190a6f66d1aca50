namespace Corvane.Halcyte.FactoryTypes;

public sealed partial class GameSlot
{
    /// <exception cref="ArgumentOutOfRangeException">There is no such place; nothing changed.</exception>
    public void SetCharacter(int index, Character? character)
    {
        string old = CharacterIds[index] ?? "", id = character?.Id ?? "";
        if (old == id) return;
        SaveData.SetStringInternally(index, id);
        if (IsPersistent)
        {
            MoveMembership(old, id);
            RecalculateFormations();
            SetDirty();
        }
        RecalculateSpec();
        PingSystem.Ping(this, new GameSlotSetCharacterEvent(Id, index, id));
        AnnounceSaveData();
    }

    /// <summary>An id that isn't owned leaves the place vacant.</summary>
    public void SetCharacterId(int index, string? characterId) => SetCharacter(index, RosterContainerExtensions.FindCharacter(characterId));

    /// <summary>Places that there aren't are skipped.</summary>
    public void SetCharacterIds(Dictionary<int, string> characterIds)
    {
        foreach (var (index, id) in characterIds)
        {
            if (index < 0 || index >= CharacterIds.Count) continue;
            string old = CharacterIds[index] ?? "";
            SaveData.SetStringInternally(index, id);
            if (IsPersistent) MoveMembership(old, id);
            PingSystem.Ping(this, new GameSlotSetCharacterEvent(Id, index, id));
        }
        RecalculateSpec();
        RecalculateFormations();
        SetDirty();
        AnnounceSaveData();
    }

    /// <summary>Places beyond the list stay as they are.</summary>
    public void SetCharacterIds(IReadOnlyList<string?> characterIds)
    {
        var places = new Dictionary<int, string>();
        for (int i = 0; i < Math.Min(characterIds.Count, CharacterIds.Count); i++) places.Add(i, characterIds[i] ?? "");
        SetCharacterIds(places);
    }

    public void RemoveCharacter(Character character) => RemoveCharacter(this.GetCharacterInstanceIndex(character.Id));

    public void RemoveCharacter(int index)
    {
        if (index >= 0 && index < CharacterIds.Count) SetCharacter(index, null);
    }

    /// <summary>Stops the battle and sends everyone home.</summary>
    public void ResetCharacters()
    {
        StopIfPlaying();
        SetCharacterIds(Enumerable.Range(0, CharacterIds.Count).ToDictionary(static i => i, static _ => ""));
    }

    public void RecalculateFormations()
    {
        if (!IsPersistent || !HasStage) return;
        _formations.Clear();
        if (GameStageFactory.Instance.Instances.TryGetValue(StageId, out var stage) && stage.Definition.mode?.GetFormations(GetCharacterDefinitions()) is { } found)
            _formations.AddRange(found.Distinct());
        AnnounceSaveData();
    }

    private void MoveMembership(string oldId, string newId)
    {
        // One that only changed its place, or fights in another lane by now, stays where it is.
        if (RosterContainerExtensions.FindCharacter(oldId) is { } old && (old.Slot == this || old.ArenaSlot == this) &&
            (oldId == newId || !this.HasCharacterInstanceId(oldId))) LetSetSlot(old, null);
        if (RosterContainerExtensions.FindCharacter(newId) is not { } character) return;
        // Whoever goes to a lane leaves the place of the map where he stayed.
        if (GameSlotExtensions.IsTourSlot(this) && character.Node is { } place) place.SetCharacter(place.GetRosterIndexOf(character), null);
        LetSetSlot(character, this);
    }

    /// <summary>Only lanes of tours and of the arena are remembered by their characters.</summary>
    private void LetSetSlot(Character character, GameSlot? slot)
    {
        if (GameSlotExtensions.IsTourSlot(this)) character.SetSlot(slot);
        else if (GameSlotExtensions.IsArenaSlot(this)) character.SetArenaSlot(slot);
    }
}
