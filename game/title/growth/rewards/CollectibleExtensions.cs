using Wendmoor.Fablewick.BackEndSingletons;

/// <summary>
/// The codex. Each character that the player gets adds a stack to its own collectible and to those of its race, job, element and tier. The
/// stacks of a character's collectible pay for its levels, and each of these levels also raises the linked collectibles.
/// </summary>
public static class CollectibleExtensions
{
    private const string NothingToPromoteKey = "System.Collectible.PromotablesNotFound";

    private static IEnumerable<Collectible> All => CollectibleFactory.Instance.Instances.Values;

    private static CollectibleLevelTable LevelTable => CollectibleMonitor.Instance.levelTable;

    /// <summary>Returns the highest level. Only the collectibles of characters have a limit.</summary>
    public static int LevelLimit(Collectible collectible) => HasCharacterTarget(collectible) ? LevelTable.LevelLimit : int.MaxValue;

    public static bool IsLevelMax(Collectible collectible) => collectible.Level >= LevelLimit(collectible);

    /// <summary>Returns the number of stacks that the next level requires; 0 for collectibles that aren't a character's.</summary>
    public static int RequiredStack(Collectible collectible) =>
        !HasCharacterTarget(collectible) || IsLevelMax(collectible) ? 0 : LevelTable.GetStackRequirement(collectible.Level);

    /// <summary>Returns the progress to the next level, which can be reached from 1 on.</summary>
    public static float StackNormal(Collectible collectible) => IsLevelMax(collectible) ? 1 : collectible.Stack / (float)RequiredStack(collectible);

    public static bool IsCharacterCollectible(Collectible collectible) => CharacterFactory.Instance.Definitions.ContainsKey(collectible.Definition.target.Id);

    /// <summary>
    /// Returns the ids for which a character counts: its own, then those of its race, job, element and tier, each with their prototypes.
    /// </summary>
    public static string[]? GetCharacterMetaIds(string characterDefinitionId)
    {
        if (!CharacterFactory.Instance.Definitions.TryGetValue(characterDefinitionId, out var definition)) return null;
        var ids = new List<string> { definition.Id };
        AddChain(definition.race, static r => r.prototype);
        AddChain(definition.job, static r => r.prototype);
        AddChain(definition.element, static r => r.prototype);
        AddChain(definition.tier, static r => r.prototype);
        return [.. ids];
        void AddChain<T>(T? first, Func<T, T?> getPrototype) where T : AbstractDefinitionAsset
        {
            for (var reference = first; reference != null; reference = getPrototype(reference)) ids.Add(reference.Id);
        }
    }

    public static CurrencyExpression GetCollectibleLevelUpReward(Collectible collectible) => LevelTable.GetLevelUpReward(collectible.Level);

    public static bool TryFindCollectible(string collectibleTargetId, out Collectible? matchingCollectible) =>
        (matchingCollectible = All.FirstOrDefault(c => c.Definition.target.Id == collectibleTargetId)) != null;

    public static bool TryFindCollectibles(string[] collectibleTargetIds, out Collectible[]? matchingCollectibles)
    {
        Collectible[] found = [.. All.Where(c => collectibleTargetIds.Contains(c.Definition.target.Id))];
        matchingCollectibles = found.Length == 0 ? null : found;
        return matchingCollectibles != null;
    }

    /// <summary>Returns the collectibles of a race's characters, whether the player has these characters or not.</summary>
    public static IEnumerable<Collectible> GetCharacterCollectibles(Race race, Func<Collectible, CharacterDefinition, bool>? filter = null) =>
        [.. All.Where(c => CharacterFactory.Instance.Definitions.TryGetValue(c.Definition.target.Id, out var d) && d.race?.Id == race.Id && filter?.Invoke(c, d) != false)];

    public static bool CharacterCollectibleExists(Race race, Func<Collectible, Character, bool>? filter) => OwnedOf(race, filter).Any();

    public static bool TryGetCharacterCollectibles(Race race, Func<Collectible, Character, bool>? filter, out IEnumerable<Collectible> collectibles)
    {
        Collectible[] found = [.. OwnedOf(race, filter)];
        collectibles = found;
        return found.Length > 0;
    }

    /// <summary>Returns whether the condition holds for all characters. False if the player doesn't have one of them.</summary>
    public static bool TrueForAllCharacterCollectibles(IEnumerable<Collectible> collectibles, Predicate<(Collectible, Character)>? condition) =>
        collectibles.Where(IsCharacterCollectible).All(c => FindOwned(c) is { } character && condition?.Invoke((c, character)) != false);

    public static void ForEachCharacterCollectibles(IEnumerable<Collectible> collectibles, Action<Collectible, Character> action)
    {
        foreach (var collectible in collectibles)
            if (FindOwned(collectible) is { } character) action(collectible, character);
    }

    public static bool TryCollectibleStackAdd(Collectible collectible, out string message)
    {
        message = "";
        if (GetCharacterMetaIds(collectible.Definition.target.Id) is not { } ids) collectible.AddStack();
        else if (TryFindCollectibles(ids, out var linked))
            foreach (var one in linked!) one.AddStack();
        return true;
    }

    public static bool TryCollectibleStackAdd(string collectibleTargetId, out string message) =>
        TryFind(collectibleTargetId, out var collectible, out message) && TryCollectibleStackAdd(collectible!, out message);

    public static bool CanCollectibleLevelUp(Collectible collectible, out string message)
    {
        var monitor = CollectibleMonitor.Instance;
        message = IsLevelMax(collectible) ? monitor.levelMaxMessageKey : collectible.Stack < RequiredStack(collectible) ? monitor.notEnoughMessageKey : "";
        return message == "";
    }

    /// <summary>Spends the stacks for a level and raises the linked collectibles. Checks nothing and gives no reward.</summary>
    public static void CollectibleLevelUpInternally(Collectible collectible)
    {
        collectible.AddStack(-RequiredStack(collectible));
        collectible.LevelUp();
        foreach (string id in GetCharacterMetaIds(collectible.Definition.target.Id) ?? [])
            if (TryFindCollectible(id, out var linked) && linked!.Id != collectible.Id) linked.LevelUp();
    }

    /// <summary>Recalculates the stats of all owned characters, together with the lanes and arena parties in which they are.</summary>
    public static void RecalculateSpecs()
    {
        foreach (var character in CharacterFactory.Instance.Instances.Values) character.ArenaSlot?.SetSpecDirty();
        foreach (var lane in CharacterFactory.Instance.Instances.Values.ToLookup(static c => c.Slot))
        {
            if (lane.Key != null) lane.Key.RecalculateSpec();
            else
                foreach (var character in lane) character.RecalculateSpec();
        }
    }

    public static bool TryCollectibleLevelUp(Collectible collectible, out string message)
    {
        if (!IsCharacterCollectible(collectible))
        {
            message = "System.Collectible.CharacterCollectibleNotFound";
            return false;
        }
        if (!CanCollectibleLevelUp(collectible, out message)) return false;
        var reward = WrapperExtensions.ToWrapper(GetCollectibleLevelUpReward(collectible));
        CollectibleLevelUpInternally(collectible);
        RecalculateSpecs();
        WrapperExtensions.Grant([reward], null, null, alwaysSaves: true);
        return true;
    }

    public static bool TryCollectibleLevelUp(string collectibleTargetId, out string message) =>
        TryFind(collectibleTargetId, out var collectible, out message) && TryCollectibleLevelUp(collectible!, out message);

    /// <summary>Raises all possible levels and shows a single reward for them.</summary>
    public static bool TryCollectiblesLevelUp(IEnumerable<Collectible> collectibles, out string message)
    {
        bool isDone = false;
        var steps = LevelUpAll(collectibles, result => isDone = result);
        while (steps.MoveNext()) { }
        message = isDone ? "" : NothingToPromoteKey;
        return isDone;
    }

    public static bool TryCollectiblesLevelUp(string[] collectibleTargetIds, out string message)
    {
        TryFindCollectibles(collectibleTargetIds, out var collectibles);
        return TryCollectiblesLevelUp(collectibles ?? [], out message);
    }

    /// <summary>Raises all possible levels, one in each frame, so that the player sees each of them.</summary>
    public static void TryCollectiblesLevelUpAsync(IEnumerable<Collectible> collectibles, Action? onSuccess, Action<string>? onFailure) =>
        App.Instance.StartRoutine(LevelUpAll(collectibles, isDone =>
        {
            if (isDone) onSuccess?.Invoke();
            else onFailure?.Invoke(NothingToPromoteKey);
        }));

    /// <summary>
    /// Gives the reward of each level at once, so that nothing is missing if the game ends in between. The sum is shown once, at the end.
    /// </summary>
    private static IEnumerator<Wait?> LevelUpAll(IEnumerable<Collectible> collectibles, Action<bool> onEnd)
    {
        CurrencyWrapper? sum = null;
        foreach (var collectible in collectibles.Where(static c => IsCharacterCollectible(c) && CanCollectibleLevelUp(c, out _)).ToArray())
        {
            while (CanCollectibleLevelUp(collectible, out _))
            {
                var reward = GetCollectibleLevelUpReward(collectible);
                reward.Currency.AddAmount(reward.ValueFiltered);
                if (sum == null) sum = WrapperExtensions.ToWrapper(reward);
                else sum.amount = (int)Math.Min((long)sum.amount + reward.ValueFiltered, Currency.AmountMax);
                CollectibleLevelUpInternally(collectible);
                yield return null;
            }
            yield return null;
        }
        if (sum != null)
        {
            RecalculateSpecs();
            BackEndTransactionManager.Instance.FlushAll();
            SettingHub.I.UI.OpenGrantOverlay(sum, null);
        }
        onEnd(sum != null);
    }

    private static bool TryFind(string collectibleTargetId, out Collectible? collectible, out string message)
    {
        bool isFound = TryFindCollectible(collectibleTargetId, out collectible);
        message = isFound ? "" : $"[Collectible] instance not found; {collectibleTargetId}";
        return isFound;
    }

    private static bool HasCharacterTarget(Collectible collectible) => collectible.Definition.target.TypeName == CharacterDefinition.StaticTypeName;

    private static Character? FindOwned(Collectible collectible) => CharacterFactory.Instance.Instances.GetValueOrDefault(collectible.Definition.target.Id);

    private static IEnumerable<Collectible> OwnedOf(Race race, Func<Collectible, Character, bool>? filter) =>
        All.Where(c => FindOwned(c) is { } character && character.Race?.Id == race.Id && filter?.Invoke(c, character) != false);
}
