/*
 * Lets rules read the values of a character or an item through an interface, whether they come
 * from an owned instance or were put together by hand. Import copies an owned instance, so later
 * changes to its level or grade don't reach the snapshot. The other way is to call Reset and then
 * set the needed properties, as CharacterDefinition.CreateSaveData does. The shared instances hold
 * their values only until the next caller fills them.
 */
namespace Corvane.Halcyte.Types;

/// <summary>Values of a character that rules need, whether the player owns the character or not.</summary>
public interface ICharacterSnapshot
{
    bool IsPlayerCharacter { get; }
    CharacterDefinition Definition { get; }
    Tier? Tier { get; }
    Race? Race { get; }
    Job? Job { get; }
    Element? Element { get; }
    bool IsFaved { get; }
    int Level { get; }
    int LimitLevel { get; }
    int Grade { get; }
    int ElementLevel { get; }
    int ElementLevelUpTryCount { get; }
    IReadOnlyList<int> SkillLevels { get; }
}

/// <summary>A copy of a character's values.</summary>
public sealed class CharacterSnapshot : ICharacterSnapshot, IDisposable
{
    /// <summary>Shared instance. Fill it before each use and don't keep it.</summary>
    public static CharacterSnapshot Dummy { get; } = new();

    /// <summary>
    /// Import sets this to true and Reset keeps it, so code that fills a reused snapshot by hand
    /// must set it wherever the value matters.
    /// </summary>
    public bool IsPlayerCharacter { get; set; }
    /// <summary>
    /// Null before the first filling and after Reset, in spite of its type.
    /// CharacterSaveDataExtensions.Export reads its id and throws while it is null.
    /// </summary>
    public CharacterDefinition Definition { get; set; } = null!;
    public Tier? Tier { get; set; }
    public Race? Race { get; set; }
    public Job? Job { get; set; }
    public Element? Element { get; set; }
    public bool IsFaved { get; set; }
    public int Level { get; set; }
    public int LimitLevel { get; set; }
    public int Grade { get; set; }
    public int ElementLevel { get; set; }
    public int ElementLevelUpTryCount { get; set; }
    /// <summary>
    /// The list is refilled and never replaced, so a reference taken from a snapshot shows the next
    /// character's levels after reuse.
    /// </summary>
    public List<int> SkillLevels { get; } = [];

    IReadOnlyList<int> ICharacterSnapshot.SkillLevels => SkillLevels;

    /// <summary>Clears all values but <see cref="IsPlayerCharacter"/>.</summary>
    public void Reset()
    {
        Definition = null!;
        (Tier, Race, Job, Element) = (null, null, null, null);
        IsFaved = false;
        Level = LimitLevel = Grade = ElementLevel = ElementLevelUpTryCount = 0;
        SkillLevels.Clear();
    }

    public void Import(Character character)
    {
        IsPlayerCharacter = true;
        Definition = character.Definition;
        (Tier, Race, Job, Element) = (character.Tier, character.Race, character.Job, character.Element);
        (IsFaved, Level, LimitLevel, Grade) = (character.IsFaved, character.Level, character.LimitLevel, character.Grade);
        (ElementLevel, ElementLevelUpTryCount) = (character.ElementLevel, character.ElementLevelUpTryCount);
        // Without this, levels 1, 2 from an earlier use followed by an imported 4 would become 1,
        // 2, 4.
        SkillLevels.Clear();
        SkillLevels.AddRange(character.SkillLevels);
    }

    /// <summary>
    /// Disposing only clears values, so the instance can be filled again afterwards.
    /// </summary>
    public void Dispose() => Reset();
}

/// <summary>Values of an item that rules need, whether the player owns the item or not.</summary>
public interface IItemSnapshot
{
    ItemDefinition Definition { get; }
    CharacterDefinition? Owner { get; }
    bool IsFaved { get; }
    int Level { get; }
    int LimitLevel { get; }
    int Grade { get; }
    IReadOnlyList<ItemOption> Options { get; }
}

/// <summary>A copy of an item's values.</summary>
public sealed class ItemSnapshot : IItemSnapshot, IDisposable
{
    /// <summary>Shared instance. Fill it before each use and don't keep it.</summary>
    public static ItemSnapshot Dummy { get; } = new();

    public ItemDefinition Definition { get; set; } = null!;
    public CharacterDefinition? Owner { get; set; }
    public bool IsFaved { get; set; }
    public int Level { get; set; }
    public int LimitLevel { get; set; }
    public int Grade { get; set; }
    public List<ItemOption> Options { get; } = [];

    IReadOnlyList<ItemOption> IItemSnapshot.Options => Options;

    /// <summary>
    /// Clears every value, Owner included, so nothing of the previous item is left for the next
    /// use.
    /// </summary>
    public void Reset()
    {
        (Definition, Owner, IsFaved) = (null!, null, false);
        Level = LimitLevel = Grade = 0;
        Options.Clear();
    }

    /// <summary>
    /// Overwrites each property and refills the options, so no Reset is needed first.
    /// </summary>
    public void Import(Item item)
    {
        (Definition, Owner, IsFaved) = (item.Definition, item.Owner, item.IsFaved);
        (Level, LimitLevel, Grade) = (item.Level, item.LimitLevel, item.Grade);
        Options.Clear();
        Options.AddRange(item.Options);
    }

    public void Dispose() => Reset();
}
