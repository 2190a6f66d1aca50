/*
 * Models an owned character, whose saved values lie under short keys, or in the list SaveData.li
 * for skill levels, while its place and battle score exist only at run time. A setter writes the
 * value, recalculates the stats if they depend on it, marks the data as changed and then sends
 * events. Upgrades recalculate at once through RecalculateAll, whereas item events only mark the
 * stats, which OnLateFrame then brings up to date. The initialising methods fill the skills, add
 * the listeners and calculate the first stats; OnLateFrame does nothing until CompleteProperties
 * has run.
 */
using System.Text;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>
/// Keys under which a character's values are saved. If one changes, values saved under the former
/// key are no longer found and the getters return 0 or false.
/// </summary>
public static class CharacterSaveData
{
    public const string IsFavedKey = "f";
    public const string GradeKey = "g";
    public const string LevelKey = "l";
    public const string LimitLevelKey = "ll";
    public const string ElementLevelKey = "e";
    public const string ElementLevelUpTryCountKey = "et";
    public const string CollectibleStack = "cs";
    public const string CollectibleLevel = "cl";
}

/// <summary>Current place and battle score of a character; never saved.</summary>
public sealed class CharacterRuntimeData
{
    public bool IsSpecDirty { get; internal set; }
    public Node? Node { get; internal set; }
    public GameSlot? Slot { get; internal set; }
    /// <summary>
    /// Independent of Slot: setting one leaves the other alone, and IsFree ignores this one.
    /// </summary>
    public GameSlot? ArenaSlot { get; internal set; }
    public int BattleScore { get; internal set; }
    public bool HasNode => Node != null;
    public bool HasSlot => Slot != null;
    public bool HasArenaSlot => ArenaSlot != null;
}

/// <summary>
/// A character that the player owns. Its setters check nothing: the upgrade tools decide what is allowed and what it costs. The setters
/// send their events even if the value stays the same.
/// </summary>
public sealed class Character : AbstractInstanceKeyValueBased<CharacterFactory, Character, CharacterDefinition>,
    ICharacterSnapshot, IGamePropertyOwner, IPingSender, IPingReceiver
{
    /// <summary>
    /// Shared by all characters to save allocations, so ToString has to clear it first and must not
    /// run on two threads at once.
    /// </summary>
    private static readonly StringBuilder LOGBuilder = new();

    public bool StandalonePropertiesInitialized { get; private set; }
    public bool RelativePropertiesInitialized { get; private set; }
    public bool IsInitialized { get; private set; }

    /// <summary>
    /// Stays the same object; RecalculateSpec imports new values into it.
    /// </summary>
    public GamePropertyCollection Specs { get; } = [];
    public IReadOnlyList<Skill> Skills { get; private set; } = [];
    public CharacterRuntimeData RuntimeData { get; } = new();

    public override IContext? Context => Definition.Context;
    public override bool IsPersistent => true;
    public override CharacterFactory Factory => CharacterFactory.Instance;

    public bool IsPlayerCharacter => true;
    public Tier? Tier => Definition.tier;
    public Race? Race => Definition.race;
    public Job? Job => Definition.job;
    public Element? Element => Definition.element;

    public bool IsFaved => GetBool(CharacterSaveData.IsFavedKey, false);
    public int Grade => GetInt(CharacterSaveData.GradeKey, 0);
    /// <summary>
    /// Starts at 0 for a character without a stored level, like the other numbers here.
    /// </summary>
    public int Level => GetInt(CharacterSaveData.LevelKey, 0);
    public int LimitLevel => GetInt(CharacterSaveData.LimitLevelKey, 0);
    public int ElementLevel => GetInt(CharacterSaveData.ElementLevelKey, 0);
    public int ElementLevelUpTryCount => GetInt(CharacterSaveData.ElementLevelUpTryCountKey, 0);
    /// <summary>
    /// Meant for a codex that counts by character. This game's codex consists of <see cref="Collectible"/>s, so nothing changes the value.
    /// </summary>
    public int CollectibleStack => GetInt(CharacterSaveData.CollectibleStack, 0);
    /// <inheritdoc cref="CollectibleStack"/>
    public int CollectibleLevel => GetInt(CharacterSaveData.CollectibleLevel, 0);

    /// <summary>Level of each skill, in the order of the skills.</summary>
    public IReadOnlyList<int> SkillLevels => SaveData.li;

    public int BattleScore => RuntimeData.BattleScore;
    public bool IsSpecDirty => RuntimeData.IsSpecDirty;
    public bool HasNode => RuntimeData.HasNode;
    public Node? Node => RuntimeData.Node;
    public bool HasSlot => RuntimeData.HasSlot;
    public GameSlot? Slot => RuntimeData.Slot;
    public bool HasArenaSlot => RuntimeData.HasArenaSlot;
    public GameSlot? ArenaSlot => RuntimeData.ArenaSlot;

    /// <summary>Whether the character is neither in a lane nor at a place on the map.</summary>
    public bool IsFree => !HasSlot && !HasNode;

    /// <summary>
    /// Created on first use, so the initialising methods and OnDispose need no null check.
    /// </summary>
    private PingSubscriptions Subscriptions => field ??= new(this);

    public void SetFaved(bool value)
    {
        SetBool(CharacterSaveData.IsFavedKey, value);
        SetDirty();
        Announce(new CharacterFavedEvent(Id, IsFaved));
    }

    public void SetCollectibleStack(int value)
    {
        Store(CharacterSaveData.CollectibleStack, value);
        Announce(new CharacterCollectibleStackChangedEvent(Id, CollectibleStack));
    }

    public void SetCollectibleLevel(int newLevel)
    {
        int change = Store(CharacterSaveData.CollectibleLevel, newLevel);
        Announce(new CharacterCollectibleLevelUpEvent(Id, CollectibleLevel, change));
        // The stats aren't recalculated here. Listeners to this event learn of the new level only
        // after the value has been stored and announced.
        PingSystem.Ping(this, new CharacterCollectibleLevelUpSideEffectEvent(Id));
    }

    public void SetLevel(int newLevel)
    {
        int change = Store(CharacterSaveData.LevelKey, newLevel, true);
        // Level is already the new value here. The reset event goes out before the general change
        // event, even if the level was 0 before.
        if (Level == 0) PingSystem.Ping(this, new CharacterLevelResetEvent(Id));
        Announce(new CharacterLevelChangedEvent(Id, Level, change));
        PingSystem.Ping(this, new CharacterLevelUpSideEffectEvent(Id));
    }

    public void SetGrade(int newGrade)
    {
        Store(CharacterSaveData.GradeKey, newGrade, true);
        Announce(new CharacterUpgradeEvent(Id, Grade));
        // The same event that SetLevel sends, so its listeners react to a new grade as they do to
        // a new level.
        PingSystem.Ping(this, new CharacterLevelUpSideEffectEvent(Id));
    }

    public void SetLimitLevel(int newLevelPotential)
    {
        int change = Store(CharacterSaveData.LimitLevelKey, newLevelPotential);
        Announce(new CharacterLimitLevelUpEvent(Id, LimitLevel, change));
    }

    public void SetElementLevel(int newElementalLevel)
    {
        // Passes true for changesSpec, so the stats are up to date before the event goes out.
        int change = Store(CharacterSaveData.ElementLevelKey, newElementalLevel, changesSpec: true);
        Announce(new CharacterElementLevelUpEvent(Id, ElementLevel, change));
    }

    public void SetElementLevelTryCount(int newTryCount)
    {
        int change = Store(CharacterSaveData.ElementLevelUpTryCountKey, newTryCount);
        Announce(new CharacterElementLevelUpTryCountChangedEvent(Id, ElementLevelUpTryCount, change));
    }

    public void SetSkillLevel(int skillIndex, int newLevel)
    {
        // An index outside the list throws here, before anything has changed.
        // InitializeStandaloneProperties must have run, since it extends the list to one level per
        // skill.
        SaveData.li[skillIndex] = newLevel;
        RecalculateAll();
        string skillId = Skills[skillIndex].Id;
        SetDirty();
        Announce(new CharacterSkillLevelUpEvent(Id, skillIndex, skillId, SkillLevels[skillIndex]));
    }

    /// <summary>
    /// Adds to the stored value without a limit: at level 4, LevelUp(3) calls SetLevel(7) and the
    /// event reports a change of 3. A negative amount lowers the level. The methods below work the
    /// same way.
    /// </summary>
    public void LevelUp(int amount = 1) => SetLevel(Level + amount);
    public void GradeUp(int amount = 1) => SetGrade(Grade + amount);
    public void LimitLevelUp(int amount = 1) => SetLimitLevel(LimitLevel + amount);
    public void ElementLevelUp(int amount = 1) => SetElementLevel(ElementLevel + amount);
    public void AddElementLevelUpTryCount(int amount = 1) => SetElementLevelTryCount(ElementLevelUpTryCount + amount);
    public void CollectibleLevelUp(int amount = 1) => SetCollectibleLevel(CollectibleLevel + amount);
    public void SkillLevelUp(int skillIndex, int amount = 1) => SetSkillLevel(skillIndex, SkillLevels[skillIndex] + amount);

    /// <summary>Recalculates the stats and the battle score.</summary>
    public void RecalculateSpec()
    {
        var calculator = CharacterFactory.Instance.playerCharacterSpecCalculator;
        Specs.Import(calculator.GetCharacterSpec(this));
        // Calculated after the import, so that a calculator that reads Specs finds the new stats.
        RuntimeData.BattleScore = calculator.GetBattleScore(this);
        // Cleared before the events, so that a listener can mark the stats again and have them
        // recalculated at the end of a frame.
        RuntimeData.IsSpecDirty = false;
        PingSystem.Ping(this, new CharacterSpecChangedEvent(Id));
        PingSystem.Ping(this, new CharacterRuntimeDataChangedEvent(Id));
    }

    /// <summary>Marks the stats as outdated. They are recalculated once, at the end of the frame.</summary>
    public void SetSpecDirty() => RuntimeData.IsSpecDirty = true;

    public override void InitializeStandaloneProperties()
    {
        // Has to be set before the loop, which takes the number of skills from it. With 4 skills
        // and 1 saved level, three zeros are appended; existing levels keep their positions.
        Skills = Definition.skills;
        while (SaveData.li.Count < Skills.Count) SaveData.li.Add(0);
        Subscriptions.Listen<ItemSaveDataChangedEvent>(OnItemSaveDataChanged);
        Subscriptions.Listen<ItemRuntimeDataChangedEvent>(OnItemRuntimeDataChanged);
        StandalonePropertiesInitialized = true;
    }

    public override void InitializeRelativeProperties()
    {
        // Items created before this step don't mark the stats, because nothing listens for them
        // yet.
        Subscriptions.Listen<ItemCreatedEvent>(OnItemCreated);
        RelativePropertiesInitialized = true;
    }

    public override void CompleteProperties()
    {
        // A lane calculates the stats of its own characters.
        if (!HasSlot && !HasArenaSlot) RecalculateSpec();
        // Set last, so that OnLateFrame doesn't calculate stats while the character is still being
        // prepared.
        IsInitialized = true;
    }

    public override string ToString()
    {
        LOGBuilder.Clear();
        LOGBuilder.AppendLine($"[Character.{Id}:{Definition.Id}] level = {Level}, grade = {Grade} race = {Race?.Id}, job = {Job?.Id}, tier = {Tier?.Id}");
        return LOGBuilder.Append(Specs).ToString();
    }

    internal void SetNode(Node? node)
    {
        // Read before it is overwritten, because the unset event needs the former id. Listeners to
        // both events already see the new node. A move from A to B reports leaving A, entering B
        // and then the general change; null after null sends only the last.
        var former = Node;
        RuntimeData.Node = node;
        if (former != null) PingSystem.Ping(this, new CharacterUnsetNodeEvent(Id, former.Id));
        if (node != null) PingSystem.Ping(this, new CharacterSetNodeEvent(Id, node.Id));
        PingSystem.Ping(this, new CharacterRuntimeDataChangedEvent(Id));
    }

    internal void SetSlot(GameSlot? slot)
    {
        // Same order as in SetNode. The stats are neither recalculated nor marked here.
        var former = Slot;
        RuntimeData.Slot = slot;
        if (former != null) PingSystem.Ping(this, new CharacterUnsetSlotEvent(Id, former.Id));
        if (slot != null) PingSystem.Ping(this, new CharacterSetSlotEvent(Id, slot.Id));
        PingSystem.Ping(this, new CharacterRuntimeDataChangedEvent(Id));
    }

    internal void SetArenaSlot(GameSlot? slot)
    {
        var former = ArenaSlot;
        RuntimeData.ArenaSlot = slot;
        if (former != null) PingSystem.Ping(this, new CharacterUnsetArenaSlotEvent(Id, former.Id));
        if (slot != null) PingSystem.Ping(this, new CharacterSetArenaSlotEvent(Id, slot.Id));
        PingSystem.Ping(this, new CharacterRuntimeDataChangedEvent(Id));
    }

    protected override CharacterDefinition GetDefinitionInternally(string definitionId) => CharacterFactory.Instance.Definitions[definitionId];

    /// <summary>Recalculates outdated stats. Changed data isn't saved here, but with the storage at the next flush.</summary>
    protected override void OnLateFrame()
    {
        // However many items change in a frame, the mark leads to one calculation. Marks set
        // before initialisation is complete are kept until it is.
        if (IsInitialized && IsSpecDirty) RecalculateSpec();
    }

    protected override void OnDispose() => Subscriptions.End();

    private bool OnItemCreated(ItemCreatedEvent e) => OnItemChanged(e.ItemId);
    private bool OnItemSaveDataChanged(ItemSaveDataChangedEvent e) => OnItemChanged(e.ItemId);
    private bool OnItemRuntimeDataChanged(ItemRuntimeDataChangedEvent e) => OnItemChanged(e.ItemId);

    private bool OnItemChanged(string itemId)
    {
        // Only items listed in the definition matter. The character's lane and arena lane are
        // marked too, because lanes calculate the stats of their own characters. The result tells
        // whether the item belongs to this character.
        foreach (var item in Definition.items)
        {
            if (item.Id != itemId) continue;
            SetSpecDirty();
            Slot?.SetSpecDirty();
            ArenaSlot?.SetSpecDirty();
            return true;
        }
        return false;
    }

    /// <summary>Stores a value and returns by how much it has changed.</summary>
    private int Store(string key, int value, bool changesSpec = false)
    {
        // Read before writing, or the difference would be 0. With 3 stored, a new value of 5
        // returns 2, and storing 3 again returns 0.
        int old = GetInt(key, 0);
        SetInt(key, value);
        // Done before the caller announces the change, so that listeners don't read old stats.
        if (changesSpec) RecalculateAll();
        SetDirty();
        return value - old;
    }

    private void RecalculateAll()
    {
        // In a lane, the lane recalculates instead of the character, as in CompleteProperties.
        // That happens at once, while an arena lane is only marked for later.
        if (Slot is { } slot) slot.RecalculateSpec();
        else RecalculateSpec();
        ArenaSlot?.SetSpecDirty();
    }

    private void Announce<TEvent>(TEvent change)
    {
        // The specific event goes first, then the general one for listeners that only need to know
        // that saved data of this character has changed.
        PingSystem.Ping(this, change);
        PingSystem.Ping(this, new CharacterSaveDataChangedEvent(Id));
    }
}
