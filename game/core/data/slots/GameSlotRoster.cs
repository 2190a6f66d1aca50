namespace Corvane.Halcyte.FactoryTypes;

public sealed partial class GameSlot
{
    /// <exception cref="ArgumentOutOfRangeException">There is no such place. Nothing has been changed.</exception>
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

    /// <summary>Sets the character of a place. The place becomes vacant if the player doesn't own a character with that id.</summary>
    public void SetCharacterId(int index, string? characterId) => SetCharacter(index, RosterContainerExtensions.FindCharacter(characterId));

    /// <summary>Sets the characters of several places. Places that don't exist are skipped.</summary>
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

    /// <summary>Sets the characters of the first places. Places beyond the end of the list stay the same.</summary>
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

    /// <summary>Stops the battle and removes all characters from the lane.</summary>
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
        // A character that has only changed its place, or is in another lane by now, keeps its lane.
        if (RosterContainerExtensions.FindCharacter(oldId) is { } old && (old.Slot == this || old.ArenaSlot == this) &&
            (oldId == newId || !this.HasCharacterInstanceId(oldId))) LetSetSlot(old, null);
        if (RosterContainerExtensions.FindCharacter(newId) is not { } character) return;
        // A character that joins a lane leaves its place on the map.
        if (GameSlotDefinitionExtensions.IsTourSlot(Definition) && character.Node is { } place) place.SetCharacter(place.GetRosterIndexOf(character), null);
        LetSetSlot(character, this);
    }

    /// <summary>Tells a character which lane it is in. Characters keep only lanes of tours and of the arena.</summary>
    private void LetSetSlot(Character character, GameSlot? slot)
    {
        if (GameSlotDefinitionExtensions.IsTourSlot(Definition)) character.SetSlot(slot);
        else if (GameSlotDefinitionExtensions.IsArenaSlot(Definition)) character.SetArenaSlot(slot);
    }
}
