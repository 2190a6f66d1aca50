namespace Wendmoor.Fablewick;

/// <summary>Exchanges parties between loadouts and lanes.</summary>
public abstract class FablewickLoadoutApplier : LoadoutApplierAsset
{
    public sealed override void SaveLoadoutFromTargetSlot(Loadout loadout, GameSlot targetSlot)
    {
        if (!targetSlot.HasCharacters) return;
        Copy(loadout, targetSlot.CharacterIds);
        PingSystem.Ping(loadout, new LoadoutFromGameSlotEvent(loadout.Id, targetSlot.Id));
    }

    public sealed override bool LoadLoadoutToTargetSlot(Loadout loadout, GameSlot targetSlot)
    {
        if (!loadout.HasCharacters) return false;
        for (int i = 0; i < loadout.CharacterIds.Count; i++)
        {
            if (string.IsNullOrEmpty(loadout.CharacterIds[i]) || RosterContainerExtensions.FindCharacter(loadout.CharacterIds[i]) != null) continue;
            loadout.SetCharacterId(i, "");
            App.Instance.SystemMessagePlayer?.Invoke(Localization.Get(LoadoutFactory.Instance.characterNotFoundMessageKey));
            return false;
        }
        Fill(targetSlot, loadout.CharacterIds);
        PingSystem.Ping(loadout, new LoadoutToGameSlotEvent(loadout.Id, targetSlot.Id));
        return true;
    }

    public sealed override void SaveLoadoutFromTargetList(Loadout loadout, IReadOnlyList<string?> targetList)
    {
        if (targetList.Any(static id => !string.IsNullOrEmpty(id))) Replace(loadout, targetList);
    }

    public sealed override void AutoFillLoadout(Loadout loadout, Predicate<Character>? filter)
    {
        var places = FindPlaces(loadout.CharacterIds, loadout.RosterLimit, FindCandidates(loadout, filter));
        if (places.Count > 0) loadout.SetCharacterIds(places);
    }

    /// <summary>Returns where the heroes would be placed in an empty party, as one id for each place.</summary>
    public string[] Arrange(Loadout loadout, IEnumerable<Character> party, GameStageLevel level)
    {
        string[] ids = [.. loadout.CharacterIds.Select(static _ => "")];
        foreach (var (place, id) in FindPlaces(ids, loadout.RosterLimit, party.OrderByDescending(PartyWorth.At(level).Of))) ids[place] = id;
        return ids;
    }

    /// <summary>Finds a vacant place for each hero, as long as there are any.</summary>
    protected abstract Dictionary<int, string> FindPlaces(IReadOnlyList<string?> ids, int limit, IEnumerable<Character> heroes);

    /// <summary>Takes over a lane's party.</summary>
    protected abstract void Copy(Loadout loadout, IReadOnlyList<string?> ids);

    /// <summary>Puts the party into a lane.</summary>
    protected abstract void Fill(GameSlot slot, IReadOnlyList<string?> ids);

    protected static void Replace(Loadout loadout, IReadOnlyList<string?> ids)
    {
        loadout.ClearAllCharacters();
        for (int i = 0; i < loadout.CharacterIds.Count; i++) loadout.SetCharacterId(i, i < ids.Count ? ids[i] : "");
    }

    protected static void SetPlace(GameSlot slot, int place, string? id)
    {
        if (!string.IsNullOrEmpty(id) && slot.GetCharacterInstanceIndex(id) is >= 0 and var other && other != place) slot.SetCharacterId(other, "");
        slot.SetCharacterId(place, id);
    }

    /// <summary>Returns the heroes that are available, the strongest first.</summary>
    private static IEnumerable<Character> FindCandidates(Loadout loadout, Predicate<Character>? filter) => CharacterFactory.Instance.Instances.Values
        .Where(c => !c.HasNode && !loadout.HasCharacterInstanceId(c.Id) && filter?.Invoke(c) != false).OrderByDescending(static c => c.BattleScore);
}

/// <summary>Loadouts for lanes that play all the time. A hero of the loadout leaves the lane in which it has been fighting.</summary>
public sealed class FablewickTourLoadoutApplier : FablewickLoadoutApplier
{
    protected override Dictionary<int, string> FindPlaces(IReadOnlyList<string?> ids, int limit, IEnumerable<Character> heroes)
    {
        var candidates = new Queue<Character>(heroes);
        var places = new Dictionary<int, string>();
        for (int i = 0; i < limit && candidates.Count > 0; i++)
            if (string.IsNullOrEmpty(ids[i])) places[i] = candidates.Dequeue().Id;
        return places;
    }

    protected override void Copy(Loadout loadout, IReadOnlyList<string?> ids) => Replace(loadout, ids);

    protected override void Fill(GameSlot slot, IReadOnlyList<string?> ids)
    {
        slot.StopIfPlaying();
        string?[] party = [.. slot.CharacterIds];
        var deserted = new List<GameSlot>();
        for (int i = 0; i < ids.Count; i++)
        {
            if (RosterContainerExtensions.FindCharacter(ids[i]) is { Slot: { } former } character)
            {
                former.StopIfPlaying();
                former.RemoveCharacter(character);
                if (former != slot) former.PlayIfReady();
                if (former != slot && !former.HasCharacters) deserted.Add(former);
            }
            SetPlace(slot, i, ids[i]);
        }
        slot.PlayIfReady();
        if (deserted.Count > 0) TakeOver(deserted, party);
    }

    /// <summary>Sends the heroes that had to leave, in turn, to the lanes that would otherwise be empty.</summary>
    private static void TakeOver(List<GameSlot> lanes, string?[] party)
    {
        int turn = 0;
        for (int i = 0; i < party.Length; i++)
            if (RosterContainerExtensions.FindCharacter(party[i]) is { Slot: null }) SetPlace(lanes[turn++ % lanes.Count], i, party[i]);
        foreach (var lane in lanes) lane.PlayIfReady();
        var empty = lanes.FindAll(static l => !l.HasCharacters);
        string names = string.Join(", ", (empty.Count > 0 ? empty : lanes).Select(static l => Localization.Get(l.GetPlaceNameKey())));
        App.Instance.SystemMessagePlayer?.Invoke(Localization.Get(empty.Count > 0 ? "Party.Deserted" : "Party.TookOver", names));
    }
}

/// <summary>Loadouts for trials, in which the heroes' roles determine their places.</summary>
public sealed class FablewickTrialLoadoutApplier : FablewickLoadoutApplier
{
    /// <summary>Roles that can fill a place, by the place's role and in order of preference.</summary>
    private static readonly int[][] Fallbacks = [[0, 1, 2], [1, 0, 2], [2, 1, 0]];

    /// <summary>Indices of the places for heroes that take hits, in the order in which they are filled.</summary>
    [Authored] public int[] tankerIndex = [];

    /// <summary>Indices of the places for heroes that deal damage, in the order in which they are filled.</summary>
    [Authored] public int[] dealerIndex = [];

    /// <summary>Indices of the places for heroes that support others, in the order in which they are filled.</summary>
    [Authored] public int[] supporterIndex = [];

    protected override Dictionary<int, string> FindPlaces(IReadOnlyList<string?> ids, int limit, IEnumerable<Character> heroes)
    {
        var queues = PartyRoles.Queue(heroes);
        int[][] lists = [tankerIndex, dealerIndex, supporterIndex];
        int[] cursors = new int[PartyRoles.Count];
        var places = new Dictionary<int, string>();
        for (int turn = 0; turn < limit && Array.Exists(queues, static q => q.Count > 0); turn++)
        {
            int role = (turn % 4) switch { 0 => 0, 3 => 2, _ => 1 };
            var character = queues[Fallbacks[role].First(r => queues[r].Count > 0)].Dequeue();
            while (cursors[role] < lists[role].Length)
            {
                int place = lists[role][cursors[role]++];
                if (!string.IsNullOrEmpty(ids[place]) || !places.TryAdd(place, character.Id)) continue;
                break;
            }
        }
        return places;
    }

    /// <summary>Takes over a lane's party. Heroes that are already in the loadout keep their places.</summary>
    protected override void Copy(Loadout loadout, IReadOnlyList<string?> ids)
    {
        for (int i = 0; i < loadout.CharacterIds.Count; i++)
            if (i >= ids.Count || !loadout.HasCharacterInstanceId(ids[i])) loadout.SetCharacterId(i, i < ids.Count ? ids[i] : "");
    }

    protected override void Fill(GameSlot slot, IReadOnlyList<string?> ids)
    {
        for (int i = 0; i < ids.Count; i++) SetPlace(slot, i, ids[i]);
    }
}
