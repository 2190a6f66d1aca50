/*
 * Draws what a room contains from weighted tables in the settings and stores it as ids and numbers
 * that can be saved. Create leads from a type to the method that fills that type's fields. For a
 * battle the kind is drawn first, because elements and special rules come from it, while the floor
 * sets how many rules and rewards are drawn.
 */
namespace Stellan.Beta;

// Creates rooms by the weights in the settings.
public sealed partial class RoguelikeRoomSaveData
{
    public static RoguelikeRoomSaveData CreateBattleRoom(int floorIndex)
    {
        var variation = Pick(Settings.battle.variationTables, static v => v.weight).variation;
        // The floor doubles as the level index. If no element is picked, el stays empty and
        // GetElement returns null.
        return new RoguelikeRoomSaveData
        {
            t = RoguelikeRoomType.Battle,
            fi = floorIndex,
            vi = variation.Id,
            li = floorIndex,
            el = SimpleCollectionTools.Pick(variation.elements)?.Id ?? "",
            md = DrawModifiers(variation, floorIndex),
            rw = DrawRewards(floorIndex),
        };
    }

    /// <summary>
    /// Drawn now and not on entry, so the door's description can already state the number of
    /// heroes.
    /// </summary>
    public static RoguelikeRoomSaveData CreateRestorationRoom(int floorIndex) => new()
    {
        t = RoguelikeRoomType.Restoration,
        fi = floorIndex,
        hc = Pick(Settings.restoration.countTables, static v => v.weight).value,
        hf = Pick(Settings.restoration.amountTables, static v => v.weight).value,
    };

    /// <summary>
    /// The number is only an upper limit: Resurrect wakes fewer heroes if fewer have fallen.
    /// </summary>
    public static RoguelikeRoomSaveData CreateResurrectionRoom(int floorIndex) => new()
    {
        t = RoguelikeRoomType.Resurrection,
        fi = floorIndex,
        rc = Pick(Settings.resurrection.countTables, static v => v.weight).value,
    };

    /// <summary>
    /// Endings carry no reward share; End reads it from the settings on entry.
    /// </summary>
    public static RoguelikeRoomSaveData CreateDefeatRoom(int floorIndex) => new() { t = RoguelikeRoomType.Defeat, fi = floorIndex };
    public static RoguelikeRoomSaveData CreateAbortRoom(int floorIndex) => new() { t = RoguelikeRoomType.Abort, fi = floorIndex };
    public static RoguelikeRoomSaveData CreateEscapeRoom(int floorIndex) => new() { t = RoguelikeRoomType.Escape, fi = floorIndex };
    public static RoguelikeRoomSaveData CreateVictoryRoom(int floorIndex) => new() { t = RoguelikeRoomType.Victory, fi = floorIndex };

    /// <exception cref="ArgumentOutOfRangeException">The type is unknown.</exception>
    public static RoguelikeRoomSaveData Create(RoguelikeRoomType type, int floorIndex) => type switch
    {
        RoguelikeRoomType.Battle => CreateBattleRoom(floorIndex),
        RoguelikeRoomType.Restoration => CreateRestorationRoom(floorIndex),
        RoguelikeRoomType.Resurrection => CreateResurrectionRoom(floorIndex),
        RoguelikeRoomType.Defeat => CreateDefeatRoom(floorIndex),
        RoguelikeRoomType.Abort => CreateAbortRoom(floorIndex),
        RoguelikeRoomType.Escape => CreateEscapeRoom(floorIndex),
        RoguelikeRoomType.Victory => CreateVictoryRoom(floorIndex),
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
    };

    /// <summary>Draws the special rules of a battle: no two from the same group, and none twice.</summary>
    private static List<string> DrawModifiers(RoguelikeBattleVariationAsset variation, int level)
    {
        var battle = Settings.battle;
        int count = CountFor(level, battle.modifierCountStep, battle.modifierCountMin, battle.modifierCountMax);
        // A copy, so that removing groups below leaves the asset unchanged.
        var groups = variation.modifierGroups.ToList();
        var ids = new List<string>();
        // Stops early when no group or rule can be picked, so the list may be shorter than count.
        while (ids.Count < count && SimpleCollectionTools.Pick(groups.Select(static g => (g, g.weight))) is { } group && SimpleCollectionTools.Pick(group.modifiers) is { } modifier)
        {
            ids.Add(modifier.Id);
            // Also drops other groups with the same rule: of {x, y}, {x, z} and {w}, only {w} is
            // left after x.
            groups.RemoveAll(g => g.modifiers.Contains(modifier));
        }
        return ids;
    }

    /// <summary>Draws the rewards of a battle, each currency at most once.</summary>
    private static List<RoguelikeRewardSaveData> DrawRewards(int level)
    {
        var battle = Settings.battle;
        int count = CountFor(level, battle.rewardCountStep, battle.rewardCountMin, battle.rewardCountMax);
        var rewards = new List<RoguelikeRewardSaveData>();
        // Stops early when no currency is left to draw. Amounts grow with the floor: base 100 and
        // factor 0.25 give 100 on floor 0 and 175 on floor 3.
        while (rewards.Count < count && SimpleCollectionTools.Pick(Settings.rewardTables.Where(r => rewards.TrueForAll(o => o.id != r.currency.Id)).Select(static r => (r, r.weight))) is { } table)
            rewards.Add(new RoguelikeRewardSaveData(table.currency.Id, table.amountBase + (int)MathF.Round(table.factor * (level * table.amountBase))));
        return rewards;
    }

    /// <summary>
    /// With step 3, min 1 and max 4, level 7 gives 1 + 2 = 3, and level 20 is capped at 4.
    /// </summary>
    private static int CountFor(int level, int step, int min, int max) => Math.Max(min, Math.Min(max, min + (int)MathF.Floor((float)level / step)));

    /// <summary>
    /// Throws when nothing can be drawn, whereas the loops above just end.
    /// </summary>
    private static T Pick<T>(T[] rows, Func<T, int> weight) where T : class =>
        SimpleCollectionTools.Pick(rows.Select(r => (r, weight(r)))) ?? throw new InvalidOperationException($"no {typeof(T).Name} has a weight");
}
