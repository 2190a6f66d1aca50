/// <summary>Gives characters to the player, and turns two characters into another one.</summary>
public static class CharacterPickUpTools
{
    /// <summary>Result of the last search. Each search replaces it.</summary>
    public static List<CharacterDefinition> PickUpCandidates { get; } = [];

    /// <summary>
    /// Gives a character to the player. Returns false if the player already has it; the character is then returned unchanged.
    /// </summary>
    public static bool Summon(UserDataChunkItem request, out Character? character)
    {
        var factory = CharacterFactory.Instance;
        PingSystem.Ping(factory, new CharacterSummonedEvent(request.id, CharacterSaveDataExtensions.GetCharacterLevel(request), CharacterSaveDataExtensions.GetCharacterGrade(request)));
        if (!factory.Instances.TryGetValue(request.id, out character)) return factory.CreateInstance(request, out character).IsSuccess;
        PingSystem.Ping(factory, new CollectibleStackAddRequest(request.id));
        return false;
    }

    /// <summary>Returns the weight of a tier in draws; 0 if it has none.</summary>
    public static float GetPickUpWeight(int tierLevel) =>
        Array.Find(FablewickBMManager.Instance.storeSettings.summonWeightData, d => d.tier.level == tierLevel)?.weight ?? 0;

    /// <summary>
    /// Finds the characters that share what the two have in common. The first one's grade determines whether better tiers are included.
    /// </summary>
    public static bool TryGetFusionCandidates(Character? lhs, Character? rhs, out List<CharacterDefinition>? candidates)
    {
        candidates = null;
        if (lhs?.Definition is not { } x || rhs?.Definition is not { } y)
        {
            Log.Error($"[CharacterLevelTable.TryGetFusionCandidates] {(lhs?.Definition == null ? "x" : "y")} is invalid.");
            return false;
        }
        bool sameRace = x.race?.Id == y.race?.Id, sameElement = x.element?.Id == y.element?.Id, sameJob = x.job?.Id == y.job?.Id;
        int betterTier = GetBetterTier(lhs.Grade);
        PickUpCandidates.Clear();
        foreach (int tier in betterTier > 0 ? [0, betterTier] : new[] { 0 })
        {
            PickUpCandidates.AddRange(CharacterFactory.Instance.Definitions.Values.Where(d => d.isPlayer && d.tier?.level == tier
                && (!sameRace || d.race?.Id == x.race?.Id) && (!sameElement || d.element?.Id == x.element?.Id) && (!sameJob || d.job?.Id == x.job?.Id)));
        }
        candidates = PickUpCandidates;
        return true;
    }

    /// <summary>Turns two different characters into a new one. Nothing is taken if there is no new one to get.</summary>
    public static bool TryFusion(Character x, Character y, out Character? result)
    {
        result = null;
        if (x == y || !TryGetFusionCandidates(x, y, out var candidates))
        {
            Log.Error("[CharacterLevelTable.TryFusion] candidates not found.");
            return false;
        }
        var factory = CharacterFactory.Instance;
        int grade = x.Grade;
        // A character that the player already has can't be the result, except for the two themselves.
        var pool = candidates!.Where(d => d.Id == x.Id || d.Id == y.Id || !factory.Instances.ContainsKey(d.Id))
            .Where(d => grade <= 2 || d.tier!.level == 0).ToLookup(static d => d.tier!.level);
        if (pool.Count == 0)
        {
            Log.Error("[CharacterLevelTable.TryFusion] candidates empty.");
            return false;
        }
        var picked = Pick(pool);
        factory.DisposeInstance(x);
        factory.DisposeInstance(y);
        return factory.CreateInstance(picked.CreateSaveData(0, grade), out result).IsSuccess;
    }

    private static int GetBetterTier(int grade) => grade < 1 ? 0 : grade == 1 ? 1 : 2;

    /// <summary>Draws a tier by its weight and size, then one of its characters.</summary>
    private static CharacterDefinition Pick(ILookup<int, CharacterDefinition> pool)
    {
        float drawn = Chance.Float(0, pool.Sum(static t => GetPickUpWeight(t.Key) * t.Count()));
        var tier = pool.First();
        foreach (var next in pool)
        {
            tier = next;
            if ((drawn -= GetPickUpWeight(next.Key) * next.Count()) < 0) break;
        }
        return tier.ElementAt(Chance.Int(0, tier.Count()));
    }
}

/// <summary>Gives items to the player.</summary>
public static class ItemPickUpTools
{
    /// <summary>Gives an item to the player. Returns false if the player already has it; the item is then returned unchanged.</summary>
    public static bool Summon(UserDataChunkItem request, out Item? item)
    {
        var factory = ItemFactory.Instance;
        PingSystem.Ping(factory, new ItemSummonedEvent(request.id, ItemSaveDataExtensions.GetItemLevel(request), ItemSaveDataExtensions.GetItemGrade(request)));
        return !factory.Instances.TryGetValue(request.id, out item) && factory.CreateInstance(request, out item).IsSuccess;
    }

    /// <summary>Returns the weight of a tier in draws; 0 if it has none.</summary>
    public static float GetPickUpWeight(int tierLevel) => CharacterPickUpTools.GetPickUpWeight(tierLevel);
}
