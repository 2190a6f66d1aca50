/// <summary>
/// Turns snapshots of characters and items into save data, reads grade and level back from such
/// data, and answers small questions about progress. The exports copy values under the keys of the
/// save data classes, so a snapshot must be filled, its definition included, before it is passed
/// in. CharacterDefinition.CreateSaveData does this with the shared character snapshot. The lookup
/// of equipment also depends on which items the player owns at that moment.
/// </summary>
public static class CharacterSaveDataExtensions
{
    public static int GetCharacterGrade(UserDataChunkItem saveData) => saveData.GetIntInternally(CharacterSaveData.GradeKey, 0);

    public static int GetCharacterLevel(UserDataChunkItem saveData) => saveData.GetIntInternally(CharacterSaveData.LevelKey, 0);

    /// <summary>
    /// Tier, race, job, element and IsPlayerCharacter are not written, so setting them on the
    /// snapshot doesn't change the result.
    /// </summary>
    public static UserDataChunkItem Export(ICharacterSnapshot snapshot)
    {
        var item = UserDataChunkItem.CreateItem(snapshot.Definition.Id);
        item.SetBoolInternally(CharacterSaveData.IsFavedKey, snapshot.IsFaved);
        item.SetIntInternally(CharacterSaveData.GradeKey, snapshot.Grade);
        item.SetIntInternally(CharacterSaveData.LevelKey, snapshot.Level);
        item.SetIntInternally(CharacterSaveData.LimitLevelKey, snapshot.LimitLevel);
        item.SetIntInternally(CharacterSaveData.ElementLevelKey, snapshot.ElementLevel);
        item.SetIntInternally(CharacterSaveData.ElementLevelUpTryCountKey, snapshot.ElementLevelUpTryCount);
        // The levels carry no skill id, only their position: 3, 0, 1 means level 3 for the first
        // skill and level 1 for the third.
        item.li.AddRange(snapshot.SkillLevels);
        return item;
    }
}

public static class ItemSaveDataExtensions
{
    public static int GetItemGrade(UserDataChunkItem saveData) => saveData.GetIntInternally(ItemSaveData.GradeKey, 0);

    public static int GetItemLevel(UserDataChunkItem saveData) => saveData.GetIntInternally(ItemSaveData.LevelKey, 0);

    /// <summary>Creates the saved data of an item, without its options.</summary>
    public static UserDataChunkItem Export(IItemSnapshot snapshot)
    {
        var item = UserDataChunkItem.CreateItem(snapshot.Definition.Id);
        item.SetBoolInternally(ItemSaveData.IsFavedKey, snapshot.IsFaved);
        item.SetIntInternally(ItemSaveData.GradeKey, snapshot.Grade);
        item.SetIntInternally(ItemSaveData.LevelKey, snapshot.Level);
        item.SetIntInternally(ItemSaveData.LimitLevelKey, snapshot.LimitLevel);
        return item;
    }
}

public static class CharacterSpecClientExtensions
{
    public static bool HasSkillLevels(this ICharacterSnapshot snapshot) => snapshot.SkillLevels.Any(static l => l > 0);

    public static bool HasAnyLevels(this ICharacterSnapshot snapshot) => snapshot.Level > 0;

    /// <summary>
    /// A level alone is enough: grade 0 with level 3 gives true, grade 0 with level 0 gives false.
    /// </summary>
    public static bool HasAnyPromotions(this ICharacterSnapshot snapshot) => snapshot.Grade >= 1 || snapshot.HasAnyLevels();

    /// <summary>
    /// Returns the owned items among the character's equipment, in order. With includeEmpty, null stands for each item that isn't owned.
    /// </summary>
    public static List<Item?> GetItems(this ICharacterSnapshot snapshot, bool includeEmpty = true)
    {
        var items = new List<Item?>();
        // A null array is an error, while an empty one gives an empty list.
        foreach (var definition in snapshot.Definition.items ?? throw new NullReferenceException($"CharacterDefinition {snapshot.Definition.Id} has no items."))
        {
            var item = ItemFactory.Instance.Instances.GetValueOrDefault(definition.Id);
            // If only the second of two items is owned, the result is null and that item with
            // includeEmpty, and otherwise just that item, so indexes then no longer match the
            // definition's.
            if (item != null || includeEmpty) items.Add(item);
        }
        return items;
    }
}

public static class ItemSpecClientExtensions
{
    public static bool HasAnyLevels(this IItemSnapshot snapshot) => snapshot.Level > 0;

    public static bool HasAnyPromotions(this IItemSnapshot snapshot) => snapshot.Grade >= 1 || snapshot.HasAnyLevels();
}
