/*
 * Declares the changeable values of a character and publishes them by name next to its fixed ones.
 * GetDictionary writes the facts of the definition first, then lets the helpers add the kind, the
 * places, the levels, the upgrades and the actions. The changeable entries hold the very Property
 * objects kept in the fields, so a new Value shows through the dictionary without building it
 * again. The string names are the contract: Get, Set and the Prices table use them, and several
 * differ from the field names. Definition must be set before the dictionary is built.
 */
using Engine;

namespace Stellan.DataBind;

public sealed partial class CharacterContext
{
    /// <summary>
    /// Tell whether there is a place at all. The texts below are empty when there is none, so test
    /// these flags rather than the texts.
    /// </summary>
    private readonly Property<bool> _isFaved = new(), _hasSlot = new(), _hasArenaSlot = new(), _hasReservedArenaSlot = new(), _hasNode = new();
    /// <summary>
    /// Names and descriptions of places hold localisation keys, not finished text.
    /// </summary>
    private readonly Property<string> _slotId = new(), _slotName = new(), _slotDescription = new();
    private readonly Property<string> _arenaSlotId = new(), _arenaSlotName = new(), _arenaSlotDescription = new();
    /// <summary>
    /// The reserved arena slot comes from the open roster popup and not from the character, so it
    /// can differ from the arena slot above.
    /// </summary>
    private readonly Property<string> _reservedArenaSlotId = new(), _reservedArenaSlotName = new(), _reservedArenaSlotDescription = new();
    private readonly Property<string> _nodeId = new(), _nodeName = new(), _nodeDescription = new();
    private readonly Property<int> _battleScore = new();

    /// <summary>
    /// Levels are stored from zero and shown from one, so these hold the stored number plus one,
    /// apart from the cost. LevelMost is the cap at the present limit level, and LevelMax the cap
    /// over all limit levels.
    /// </summary>
    private readonly Property<int> _level = new(), _levelNext = new(), _levelMost = new(), _levelNextMost = new(), _levelMax = new(), _levelUpCost = new();
    /// <summary>
    /// The flags for the cap and for levelling up depend on the limit level as well as on the
    /// level, so RefreshLimit writes them too.
    /// </summary>
    private readonly Property<bool> _isLevelMost = new(), _isLevelMax = new(), _hasAnyLevels = new(), _enoughLevelUpCost = new(), _canLevelUp = new();
    /// <summary>
    /// Null when the currency lookup finds nothing.
    /// </summary>
    private readonly Property<Sprite> _levelUpCurrencyIcon = new(), _levelRefundCurrencyIcon = new();
    /// <summary>
    /// The cost is what the refund takes and the amount is what it gives back. Both stay at their
    /// defaults until a refund is worked out.
    /// </summary>
    private readonly Property<int> _levelRefundCost = new(), _levelRefundAmount = new();
    private readonly Property<bool> _enoughLevelRefundCost = new();

    /// <summary>
    /// A grade up takes two currencies, and each has its own cost here and its own flag on the next
    /// line. Grades are shown without adding one.
    /// </summary>
    private readonly Property<int> _gradeLevel = new(), _gradeLevelPlusOne = new(), _gradeContextualCost = new(), _gradeStaticCost = new();
    private readonly Property<bool> _isGradeLevelMax = new(), _enoughGradeContextualCost = new(), _enoughGradeStaticCost = new(), _enoughGradeCost = new(), _canGradeLevelUp = new();
    /// <summary>
    /// Skills have no cost here, only the answer whether one can be levelled up.
    /// </summary>
    private readonly Property<bool> _isSkillLevelMost = new(), _isSkillLevelMax = new(), _canSkillLevelUp = new();
    private readonly Property<int> _limitLevel = new(), _limitLevelNext = new(), _limitLevelMost = new(), _limitLevelMax = new(), _limitLevelUpCost = new();
    private readonly Property<bool> _isLimitLevelMost = new(), _isLimitLevelMax = new(), _enoughLimitLevelUpCost = new(), _canLimitLevelUp = new();
    /// <summary>
    /// Element levels are shown as stored, without adding one. The tries are counted apart from the
    /// level, because they can change while it stays the same.
    /// </summary>
    private readonly Property<int> _elementLevel = new(), _elementLevelMost = new(), _elementLevelMax = new(), _elementLevelUpCost = new(), _elementTryCount = new(), _elementTryCountMax = new();
    private readonly Property<bool> _isElementLevelMost = new(), _isElementLevelMax = new(), _enoughElementLevelUpCost = new(), _canElementLevelUp = new(), _isElementTryCountMax = new();
    /// <summary>
    /// Follow from the grade: the first two compare it with what the item asks for, and the third
    /// is true only when both are.
    /// </summary>
    private readonly Property<bool> _isWeaponApplied = new(), _isArmorApplied = new(), _isItemsApplied = new();

    /// <summary>
    /// Whether there is an instance is written as a plain value, so it holds for the character that
    /// was set when the dictionary was built.
    /// </summary>
    protected override Dictionary<string, object?> GetDictionary()
    {
        var entries = new Dictionary<string, object?>
        {
            ["HasInstance"] = Instance != null,
            ["NameKey"] = Definition.NameKey,
            ["DescriptionKey"] = Definition.DescKey,
            ["Id"] = ID,
            ["DefinitionId"] = Definition.Id,
            ["Icon"] = Definition.Icon,
            ["HasPortrait"] = Definition.HasPortrait,
            ["Portrait"] = Definition.Portrait,
        };
        // Values of the kind are plain too, since they come from the definition and not from the
        // player's progress.
        AddKind(entries, Definition);
        AddPlaces(entries);
        AddLevels(entries);
        AddUpgrades(entries);
        AddActions(entries);
        return entries;
    }

    /// <summary>
    /// The three kinds of slot and the node use the same set of four entries: a flag, an id, a name
    /// and a description.
    /// </summary>
    private void AddPlaces(Dictionary<string, object?> entries)
    {
        entries["IsFaved"] = _isFaved;
        entries["BattleScore"] = _battleScore;
        entries["HasSlot"] = _hasSlot;
        entries["SlotId"] = _slotId;
        entries["SlotName"] = _slotName;
        entries["SlotDescription"] = _slotDescription;
        entries["HasArenaSlot"] = _hasArenaSlot;
        entries["ArenaSlotId"] = _arenaSlotId;
        entries["ArenaSlotName"] = _arenaSlotName;
        entries["ArenaSlotDescription"] = _arenaSlotDescription;
        entries["HasReservedArenaSlot"] = _hasReservedArenaSlot;
        entries["ReservedArenaSlotId"] = _reservedArenaSlotId;
        entries["ReservedArenaSlotName"] = _reservedArenaSlotName;
        entries["ReservedArenaSlotDescription"] = _reservedArenaSlotDescription;
        entries["HasNode"] = _hasNode;
        entries["NodeId"] = _nodeId;
        entries["NodeName"] = _nodeName;
        entries["NodeDescription"] = _nodeDescription;
    }

    /// <summary>
    /// LevelMost and LevelNextMost are listed with the levels but filled by RefreshLimit, because
    /// raising the limit is what moves them.
    /// </summary>
    private void AddLevels(Dictionary<string, object?> entries)
    {
        entries["Level"] = _level;
        entries["LevelNext"] = _levelNext;
        entries["LevelMost"] = _levelMost;
        entries["LevelNextMost"] = _levelNextMost;
        entries["IsLevelMost"] = _isLevelMost;
        entries["LevelMax"] = _levelMax;
        entries["IsLevelMax"] = _isLevelMax;
        entries["HasAnyLevels"] = _hasAnyLevels;
        entries["LevelUpCurrencyIcon"] = _levelUpCurrencyIcon;
        entries["LevelUpCost"] = _levelUpCost;
        // Prices and the CanLevelUp property look these entries up by their text, so a renamed key
        // must be changed there as well.
        entries["EnoughLevelUpCost"] = _enoughLevelUpCost;
        entries["CanLevelUp"] = _canLevelUp;
        entries["LevelRefundCurrencyIcon"] = _levelRefundCurrencyIcon;
        entries["LevelRefundCost"] = _levelRefundCost;
        entries["LevelRefundAmount"] = _levelRefundAmount;
        entries["EnoughLevelRefundCost"] = _enoughLevelRefundCost;
    }

    /// <summary>
    /// The keys say GradeLevelUp or ElementLevelUp where the fields say only Grade or Element.
    /// Search for the key, not the field, when tracing a value used by a screen.
    /// </summary>
    private void AddUpgrades(Dictionary<string, object?> entries)
    {
        entries["GradeLevel"] = _gradeLevel;
        entries["GradeLevelPlusOne"] = _gradeLevelPlusOne;
        entries["IsGradeLevelMax"] = _isGradeLevelMax;
        entries["GradeLevelUpContextualCost"] = _gradeContextualCost;
        entries["GradeLevelUpStaticCost"] = _gradeStaticCost;
        entries["EnoughGradeLevelUpContextualCost"] = _enoughGradeContextualCost;
        entries["EnoughGradeLevelUpStaticCost"] = _enoughGradeStaticCost;
        // Speaks for both currencies together, while the two entries above speak for one each.
        entries["EnoughGradeLevelUpCost"] = _enoughGradeCost;
        entries["CanGradeLevelUp"] = _canGradeLevelUp;
        entries["IsSkillLevelMost"] = _isSkillLevelMost;
        entries["IsSkillLevelMax"] = _isSkillLevelMax;
        entries["CanSkillLevelUp"] = _canSkillLevelUp;
        entries["LimitLevel"] = _limitLevel;
        entries["LimitLevelNext"] = _limitLevelNext;
        entries["LimitLevelMost"] = _limitLevelMost;
        entries["IsLimitLevelMost"] = _isLimitLevelMost;
        entries["LimitLevelMax"] = _limitLevelMax;
        entries["IsLimitLevelMax"] = _isLimitLevelMax;
        entries["LimitLevelUpCost"] = _limitLevelUpCost;
        entries["EnoughLimitLevelUpCost"] = _enoughLimitLevelUpCost;
        entries["CanLimitLevelUp"] = _canLimitLevelUp;
        entries["ElementLevel"] = _elementLevel;
        entries["ElementLevelMost"] = _elementLevelMost;
        entries["IsElementLevelMost"] = _isElementLevelMost;
        entries["ElementLevelMax"] = _elementLevelMax;
        entries["IsElementLevelMax"] = _isElementLevelMax;
        entries["ElementLevelUpCost"] = _elementLevelUpCost;
        entries["EnoughElementLevelUpCost"] = _enoughElementLevelUpCost;
        entries["CanElementLevelUp"] = _canElementLevelUp;
        // The count is the character's own and the maximum comes from the upgrade rules, so a
        // screen can show them as a pair, such as 2 of 5.
        entries["ElementLevelUpTryCount"] = _elementTryCount;
        entries["ElementLevelUpTryCountMax"] = _elementTryCountMax;
        entries["IsElementLevelUpTryCountMax"] = _isElementTryCountMax;
        entries["IsWeaponApplied"] = _isWeaponApplied;
        entries["IsArmorApplied"] = _isArmorApplied;
        entries["IsItemsApplied"] = _isItemsApplied;
    }
}
