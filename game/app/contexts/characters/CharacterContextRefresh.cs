/*
 * Copies the state of an owned character, and the answers of the upgrade tools, into the Property
 * fields. Handlers compare the character id of an event with ID and then run only the refreshes
 * that the event affects. Most upgrades have two steps: one method for levels and bounds, and one
 * ending in Currency for cost and affordability, which can skip its work. Currency events find
 * that second method through two parallel arrays filled by FindCurrencies. These methods need
 * Instance, so they can't serve a context that holds only a definition.
 */
using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.EventTypes;
using Corvane.Halcyte.FactoryTypes;
using Stellan.Beta;
using Stellan.UI;
using Wendmoor.Fablewick;

namespace Stellan.DataBind;

public sealed partial class CharacterContext
{
    /// <summary>
    /// Runs parallel to _currencyRefreshes: the id at a position belongs to the method at the same
    /// position. Both are empty before FindCurrencies runs, so currency events are ignored until
    /// then.
    /// </summary>
    private string?[] _currencyIds = [];
    private Action<int>[] _currencyRefreshes = [];

    /// <summary>
    /// Brings everything up to date but the refund, which has its own trigger. The currencies come
    /// first, so that later currency events can find their refresh.
    /// </summary>
    private void RefreshAll()
    {
        FindCurrencies();
        RefreshData();
        RefreshSlot();
        RefreshNode();
        RefreshArenaSlot();
        RefreshLevel();
        // Zero stands for no known direction. It is passed when the character itself changed, not
        // the purse.
        RefreshLevelCurrency(0);
        RefreshGrowth();
    }

    /// <summary>All that a grade opens or closes.</summary>
    private void RefreshGrowth()
    {
        // The bounds are refreshed before the prices throughout this method.
        RefreshGrade();
        RefreshGradeContextualCurrency(0);
        RefreshGradeStaticCurrency(0);
        RefreshSkill();
        RefreshSkillCurrency(0);
        RefreshLimit();
        RefreshLimitCurrency(0);
        RefreshElement();
        RefreshElementCurrency(0);
    }

    /// <summary>
    /// Must stay in step with Unlisten: a handler added here needs its counterpart there, with the
    /// same event type and method, or it would keep being called after the context is done.
    /// </summary>
    private void Listen()
    {
        PingSystem.Listen<CharacterSpecChangedEvent>(this, OnSpecChanged);
        PingSystem.Listen<CharacterFavedEvent>(this, OnFaved);
        PingSystem.Listen<CharacterSetSlotEvent>(this, OnSetSlot);
        PingSystem.Listen<CharacterUnsetSlotEvent>(this, OnUnsetSlot);
        PingSystem.Listen<CharacterSetNodeEvent>(this, OnSetNode);
        PingSystem.Listen<CharacterUnsetNodeEvent>(this, OnUnsetNode);
        PingSystem.Listen<CharacterSetArenaSlotEvent>(this, OnSetArenaSlot);
        PingSystem.Listen<CharacterUnsetArenaSlotEvent>(this, OnUnsetArenaSlot);
        PingSystem.Listen<CharacterLevelChangedEvent>(this, OnLevelChanged);
        PingSystem.Listen<CharacterLevelResetEvent>(this, OnLevelReset);
        // Carries a canvas and not a character id, so its handler tests the type of the popup
        // first.
        PingSystem.Listen<UICanvasActivateBegin>(this, OnCanvasActivate);
        PingSystem.Listen<CharacterUpgradeEvent>(this, OnUpgrade);
        PingSystem.Listen<CharacterSkillLevelUpEvent>(this, OnSkillLevelUp);
        PingSystem.Listen<CharacterLimitLevelUpEvent>(this, OnLimitLevelUp);
        PingSystem.Listen<CharacterElementLevelUpEvent>(this, OnElementLevelUp);
        PingSystem.Listen<CharacterElementLevelUpTryCountChangedEvent>(this, OnElementTry);
        PingSystem.Listen<CurrencyEarnedEvent>(this, OnEarned);
        PingSystem.Listen<CurrencyConsumedEvent>(this, OnConsumed);
    }

    /// <summary>
    /// Mirrors Listen entry by entry.
    /// </summary>
    private void Unlisten()
    {
        PingSystem.Unlisten<CharacterSpecChangedEvent>(this, OnSpecChanged);
        PingSystem.Unlisten<CharacterFavedEvent>(this, OnFaved);
        PingSystem.Unlisten<CharacterSetSlotEvent>(this, OnSetSlot);
        PingSystem.Unlisten<CharacterUnsetSlotEvent>(this, OnUnsetSlot);
        PingSystem.Unlisten<CharacterSetNodeEvent>(this, OnSetNode);
        PingSystem.Unlisten<CharacterUnsetNodeEvent>(this, OnUnsetNode);
        PingSystem.Unlisten<CharacterSetArenaSlotEvent>(this, OnSetArenaSlot);
        PingSystem.Unlisten<CharacterUnsetArenaSlotEvent>(this, OnUnsetArenaSlot);
        PingSystem.Unlisten<CharacterLevelChangedEvent>(this, OnLevelChanged);
        PingSystem.Unlisten<CharacterLevelResetEvent>(this, OnLevelReset);
        PingSystem.Unlisten<UICanvasActivateBegin>(this, OnCanvasActivate);
        PingSystem.Unlisten<CharacterUpgradeEvent>(this, OnUpgrade);
        PingSystem.Unlisten<CharacterSkillLevelUpEvent>(this, OnSkillLevelUp);
        PingSystem.Unlisten<CharacterLimitLevelUpEvent>(this, OnLimitLevelUp);
        PingSystem.Unlisten<CharacterElementLevelUpEvent>(this, OnElementLevelUp);
        PingSystem.Unlisten<CharacterElementLevelUpTryCountChangedEvent>(this, OnElementTry);
        PingSystem.Unlisten<CurrencyEarnedEvent>(this, OnEarned);
        PingSystem.Unlisten<CurrencyConsumedEvent>(this, OnConsumed);
    }

    // Every character hears of every other: the id decides first.
    private bool OnSpecChanged(CharacterSpecChangedEvent e) => e.CharacterId == ID && Do(RefreshData);
    /// <summary>
    /// The &amp;&amp; keeps the refresh from running for another character. The result is true only
    /// when the event was for this one, and Do supplies that true.
    /// </summary>
    private bool OnFaved(CharacterFavedEvent e) => e.CharacterId == ID && Do(RefreshData);
    private bool OnSetSlot(CharacterSetSlotEvent e) => e.CharacterId == ID && Do(RefreshSlot);
    private bool OnUnsetSlot(CharacterUnsetSlotEvent e) => e.CharacterId == ID && Do(RefreshSlot);
    private bool OnSetNode(CharacterSetNodeEvent e) => e.CharacterId == ID && Do(RefreshNode);
    private bool OnUnsetNode(CharacterUnsetNodeEvent e) => e.CharacterId == ID && Do(RefreshNode);
    private bool OnSetArenaSlot(CharacterSetArenaSlotEvent e) => e.CharacterId == ID && Do(RefreshArenaSlot);
    private bool OnUnsetArenaSlot(CharacterUnsetArenaSlotEvent e) => e.CharacterId == ID && Do(RefreshArenaSlot);
    /// <summary>
    /// Takes the whole growth group, because a grade can open further skill, limit and element
    /// levels.
    /// </summary>
    private bool OnUpgrade(CharacterUpgradeEvent e) => e.CharacterId == ID && Do(RefreshGrowth);

    /// <summary>
    /// The slot, the node and the other upgrades are left alone, because only the level and its
    /// price are read again.
    /// </summary>
    private bool OnLevelChanged(CharacterLevelChangedEvent e)
    {
        if (e.CharacterId != ID) return false;
        RefreshLevel();
        RefreshLevelCurrency(0);
        return true;
    }

    private bool OnLevelReset(CharacterLevelResetEvent e) => e.CharacterId == ID && Do(RefreshRefund);

    /// <summary>What a refund gives back is only computed for the popup that shows it.</summary>
    private bool OnCanvasActivate(UICanvasActivateBegin e) => e.canvas is UICharacterRefundPopup popup && popup.Character.Id == ID && Do(RefreshRefund);

    /// <summary>
    /// Refreshes the two bounds first and then whether another skill level can be bought.
    /// </summary>
    private bool OnSkillLevelUp(CharacterSkillLevelUpEvent e)
    {
        if (e.CharacterId != ID) return false;
        RefreshSkill();
        RefreshSkillCurrency(0);
        return true;
    }

    /// <summary>
    /// RefreshLimit also renews the level cap and CanLevelUp, so no call to RefreshLevel is made
    /// for them.
    /// </summary>
    private bool OnLimitLevelUp(CharacterLimitLevelUpEvent e)
    {
        if (e.CharacterId != ID) return false;
        RefreshLimit();
        RefreshLimitCurrency(0);
        return true;
    }

    /// <summary>
    /// Shares one path with the try count event below, since both change the same element values.
    /// </summary>
    private bool OnElementLevelUp(CharacterElementLevelUpEvent e) => RefreshElement(e.CharacterId);

    private bool OnElementTry(CharacterElementLevelUpTryCountChangedEvent e) => RefreshElement(e.CharacterId);

    /// <summary>
    /// This overload checks the id and reports whether it matched. The one without parameters does
    /// the reading.
    /// </summary>
    private bool RefreshElement(string characterId)
    {
        if (characterId != ID) return false;
        RefreshElement();
        RefreshElementCurrency(0);
        return true;
    }

    /// <summary>
    /// The sign gives the direction of the purse: 1 after earning, -1 after spending. It lets a
    /// refresh stop early when its answer can't have changed.
    /// </summary>
    private bool OnEarned(CurrencyEarnedEvent e) => OnCurrency(e.CurrencyId, 1);

    private bool OnConsumed(CurrencyConsumedEvent e) => OnCurrency(e.CurrencyId, -1);

    /// <summary>The first upgrade that takes the currency is looked at again.</summary>
    private bool OnCurrency(string id, int direction)
    {
        // Gives -1 for a currency that none of the upgrades take, and the event then counts as not
        // handled. An id found at position 2, for instance, runs RefreshGradeContextualCurrency.
        int index = Array.IndexOf(_currencyIds, id);
        if (index >= 0) _currencyRefreshes[index](direction);
        return index >= 0;
    }

    /// <summary>What each upgrade takes never changes for a character. Battles pay all the time, so it is looked up once.</summary>
    private void FindCurrencies()
    {
        // The bool results are ignored, because the out values are tested for null below.
        CharacterLevelUpTools.GetLevelUpCurrency(Instance, out var level);
        CharacterLevelUpTools.GetLevelRefundCurrency(Instance, out var refund);
        CharacterGradeUpTools.GetContextualUpgradeCurrency(Instance!, out var souls);
        CharacterGradeUpTools.GetStaticUpgradeCurrency(Instance, out var grade);
        CharacterSkillLevelUpTools.GetSkillLevelUpCurrency(Instance!, out var skill);
        CharacterLimitLevelUpTools.GetLimitLevelUpCurrency(Instance!, out var limit);
        CharacterElementLevelUpTools.GetElementLevelUpCurrency(Instance!, out var element);
        // A lookup without a currency leaves null at its position instead of being dropped.
        // Otherwise the later ids would move up and run the wrong refresh.
        _currencyIds = [level?.Id, refund?.Id, souls?.Id, grade?.Id, skill?.Id, limit?.Id, element?.Id];
        // Must keep the order of the ids above: level, refund, contextual grade, static grade,
        // skill, limit, element.
        _currencyRefreshes =
        [
            RefreshLevelCurrency, RefreshRefundCurrency, RefreshGradeContextualCurrency, RefreshGradeStaticCurrency,
            RefreshSkillCurrency, RefreshLimitCurrency, RefreshElementCurrency,
        ];
    }

    /// <summary>
    /// Turns a refresh without a result into a true, so that the handlers above fit on one line
    /// after their id check.
    /// </summary>
    private static bool Do(Action refresh)
    {
        refresh();
        return true;
    }

    /// <summary>
    /// Sends nothing when the upgrade isn't possible, so listeners learn from this ping only that
    /// one may have become available.
    /// </summary>
    private void TellPossible(CharacterUpgradeType type, bool isPossible)
    {
        if (isPossible) PingSystem.Ping(ProjectManager.I, new CharacterPropertyChanged(type));
    }

    /// <summary>
    /// Both values are read for either event, a changed spec or a changed favourite mark.
    /// </summary>
    private void RefreshData() => (_isFaved.Value, _battleScore.Value) = (Instance!.IsFaved, Instance.BattleScore);

    private void RefreshSlot() => ShowPlace(Instance!.Slot, _hasSlot, _slotId, _slotName, _slotDescription);

    /// <summary>
    /// Does for the node what ShowPlace does for a slot, including the empty texts when the
    /// character stands nowhere.
    /// </summary>
    private void RefreshNode()
    {
        var node = Instance!.Node;
        _hasNode.Value = node != null;
        (_nodeId.Value, _nodeName.Value, _nodeDescription.Value) = (node?.Id ?? "", node?.Definition.NameKey ?? "", node?.Definition.DescKey ?? "");
    }

    private void RefreshArenaSlot()
    {
        ShowPlace(Instance!.ArenaSlot, _hasArenaSlot, _arenaSlotId, _arenaSlotName, _arenaSlotDescription);
        // Set beforehand because the ?. below skips the call, and with it the out value, when
        // there is no roster popup. The reserved entries are then cleared.
        GameSlot? reserved = null;
        // Asks by the id of the definition, not by ID.
        UIArenaRosterPopup.Instance?.TryGetCharacterSlot(Definition.Id, out reserved);
        ShowPlace(reserved, _hasReservedArenaSlot, _reservedArenaSlotId, _reservedArenaSlotName, _reservedArenaSlotDescription);
    }

    /// <summary>
    /// A null slot clears the texts as well as the flag, so nothing of the former place stays on
    /// screen.
    /// </summary>
    private static void ShowPlace(GameSlot? slot, Property<bool> has, Property<string> id, Property<string> name, Property<string> description)
    {
        has.Value = slot != null;
        (id.Value, name.Value, description.Value) = (slot?.Id ?? "", slot?.Definition.NameKey ?? "", slot?.Definition.DescKey ?? "");
    }

    /// <summary>
    /// Shows levels from one: a stored level of 4 gives Level 5.
    /// </summary>
    private void RefreshLevel()
    {
        var character = Instance!;
        _level.Value = character.Level + 1;
        _isLevelMost.Value = CharacterLevelUpTools.IsLevelMost(character);
        // Reads the flag set just above, so that line must come first. A stored level of 4 gives 6
        // as the next level, or 5, the present one, when the cap is reached.
        _levelNext.Value = character.Level + (_isLevelMost.Value ? 1 : 2);
        _levelMax.Value = CharacterLevelUpTools.LevelMax(character) + 1;
        _isLevelMax.Value = CharacterLevelUpTools.IsLevelMax(character);
        _hasAnyLevels.Value = character.HasAnyLevels();
        // The icon is cleared when the lookup fails, so the icon of another currency can't remain.
        _levelUpCurrencyIcon.Value = CharacterLevelUpTools.GetLevelUpCurrency(character, out var currency) ? currency.Definition.Icon : null;
        _levelUpCost.Value = CharacterLevelUpTools.GetLevelUpCost(character);
    }

    /// <summary>
    /// MayChange gets the present answer and the direction, and decides whether the tools need to
    /// be asked again. That matters because currency events can come often.
    /// </summary>
    private void RefreshLevelCurrency(int direction)
    {
        if (!Upgrades.MayChange(_canLevelUp.Value, direction)) return;
        _levelUpCost.Value = CharacterLevelUpTools.GetLevelUpCost(Instance!);
        // Having enough and being able to level up are separate questions to the tools, so a
        // screen can tell a lack of money from another obstacle.
        _enoughLevelUpCost.Value = CharacterLevelUpTools.CheckLevelUpCost(Instance!, out _);
        _canLevelUp.Value = CharacterLevelUpTools.CanLevelUp(Instance!, out _);
    }

    /// <summary>
    /// Reads the icon and the amount, then passes 0 to have the cost and its flag worked out as
    /// well.
    /// </summary>
    private void RefreshRefund()
    {
        _levelRefundCurrencyIcon.Value = CharacterLevelUpTools.GetLevelRefundCurrency(Instance, out var currency) ? currency.Definition.Icon : null;
        _levelRefundAmount.Value = CharacterLevelUpTools.GetLevelRefundAmount(Instance!);
        RefreshRefundCurrency(0);
    }

    /// <summary>
    /// Judges by the flag for the cost, as the refund has no separate entry for being possible.
    /// </summary>
    private void RefreshRefundCurrency(int direction)
    {
        if (!Upgrades.MayChange(_enoughLevelRefundCost.Value, direction)) return;
        _levelRefundCost.Value = CharacterLevelUpTools.GetLevelRefundCost(Instance);
        _enoughLevelRefundCost.Value = CharacterLevelUpTools.CheckLevelRefundCost(Instance);
    }

    /// <summary>
    /// Grades are shown as stored: grade 3 gives GradeLevel 3 and GradeLevelPlusOne 4.
    /// </summary>
    private void RefreshGrade()
    {
        var character = Instance!;
        (_gradeLevel.Value, _gradeLevelPlusOne.Value) = (character.Grade, character.Grade + 1);
        _isGradeLevelMax.Value = CharacterGradeUpTools.IsGradeMax(character);
        _gradeContextualCost.Value = CharacterGradeUpTools.GetContextualUpgradeCost(character);
        _gradeStaticCost.Value = CharacterGradeUpTools.GetStaticUpgradeCost(character);
        // Position 0 is the weapon and position 1 the armour in the definition's items, so their
        // order there matters.
        _isWeaponApplied.Value = IsItemApplied(0);
        _isArmorApplied.Value = IsItemApplied(1);
        // Uses the two values just written and so has to follow them.
        _isItemsApplied.Value = _isWeaponApplied.Value && _isArmorApplied.Value;
    }

    /// <summary>
    /// The length is tested first, so a character with fewer items gets false and no index error.
    /// An item that asks for grade 3 applies at grades 3 and 4 but not at 2.
    /// </summary>
    private bool IsItemApplied(int index) => index < Definition.items.Length && Instance!.Grade >= Definition.items[index].gradeForMainOptions;

    /// <summary>
    /// Judges by its own flag and not by CanGradeLevelUp, because the other currency may be what is
    /// missing. The common answer is renewed afterwards.
    /// </summary>
    private void RefreshGradeContextualCurrency(int direction)
    {
        if (!Upgrades.MayChange(_enoughGradeContextualCost.Value, direction)) return;
        _gradeContextualCost.Value = CharacterGradeUpTools.GetContextualUpgradeCost(Instance!);
        _enoughGradeContextualCost.Value = CharacterGradeUpTools.CheckUpgradeContextualCost(Instance!);
        RefreshCanGradeUp();
    }

    /// <summary>
    /// Works like the contextual one for the second currency. Neither method reads the other's cost
    /// again.
    /// </summary>
    private void RefreshGradeStaticCurrency(int direction)
    {
        if (!Upgrades.MayChange(_enoughGradeStaticCost.Value, direction)) return;
        _gradeStaticCost.Value = CharacterGradeUpTools.GetStaticUpgradeCost(Instance!);
        _enoughGradeStaticCost.Value = CharacterGradeUpTools.CheckUpgradeStaticCost(Instance!);
        RefreshCanGradeUp();
    }

    /// <summary>
    /// Called after either currency changed, since a grade up needs both. The ping goes last, when
    /// the entries already hold the new answer.
    /// </summary>
    private void RefreshCanGradeUp()
    {
        _enoughGradeCost.Value = CharacterGradeUpTools.CheckUpgradeCosts(Instance!);
        _canGradeLevelUp.Value = CharacterGradeUpTools.CanUpgrade(Instance!);
        TellPossible(CharacterUpgradeType.GradeLevel, _canGradeLevelUp.Value);
    }

    /// <summary>
    /// Asks about the character as a whole, not about a single skill.
    /// </summary>
    private void RefreshSkill()
    {
        _isSkillLevelMost.Value = CharacterSkillLevelUpTools.IsSkillLevelMost(Instance!);
        _isSkillLevelMax.Value = CharacterSkillLevelUpTools.IsSkillLevelMax(Instance!);
    }

    /// <summary>
    /// Keeps only the final answer, and unlike grade, limit and element it sends no ping.
    /// </summary>
    private void RefreshSkillCurrency(int direction)
    {
        if (Upgrades.MayChange(_canSkillLevelUp.Value, direction)) _canSkillLevelUp.Value = CharacterSkillLevelUpTools.CanSkillLevelUp(Instance!);
    }

    /// <summary>
    /// The limit level decides how far the level can rise, so this method writes level entries as
    /// well as limit entries.
    /// </summary>
    private void RefreshLimit()
    {
        var character = Instance!;
        _levelMost.Value = CharacterLevelUpTools.LevelMost(character) + 1;
        // Set before the next line, which reads it.
        _isLimitLevelMax.Value = CharacterLimitLevelUpTools.IsLimitLevelMax(character);
        // The level cap after one more limit level, shown from one. If the tools give 29 for the
        // next limit level, this shows 30. At the last limit level there is no next one to ask
        // about, so the overall maximum is used.
        _levelNextMost.Value = (_isLimitLevelMax.Value ? CharacterLevelUpTools.LevelMax(character) : CharacterLevelUpTools.LevelMost(character, character.LimitLevel + 1)) + 1;
        // A higher limit can free a character that stood at its level cap, so both answers are
        // asked for again although the level is unchanged.
        _isLevelMost.Value = CharacterLevelUpTools.IsLevelMost(character);
        _canLevelUp.Value = CharacterLevelUpTools.CanLevelUp(character, out _);
        _limitLevel.Value = character.LimitLevel + 1;
        _isLimitLevelMost.Value = CharacterLimitLevelUpTools.IsLimitLevelMost(character);
        // A stored limit level of 1 is shown as 2 with 3 as the next, or with 2 again when no
        // further one is open. It depends on the flag set above.
        _limitLevelNext.Value = character.LimitLevel + (_isLimitLevelMost.Value ? 1 : 2);
        _limitLevelMost.Value = CharacterLimitLevelUpTools.LimitLevelMost(character);
        _limitLevelMax.Value = CharacterLimitLevelUpTools.LimitLevelMax(character);
        _limitLevelUpCost.Value = CharacterLimitLevelUpTools.GetLimitLevelUpCost(character);
    }

    /// <summary>
    /// Goes from cost to affordability to the final answer, and then sends the ping with that
    /// answer.
    /// </summary>
    private void RefreshLimitCurrency(int direction)
    {
        if (!Upgrades.MayChange(_canLimitLevelUp.Value, direction)) return;
        _limitLevelUpCost.Value = CharacterLimitLevelUpTools.GetLimitLevelUpCost(Instance!);
        _enoughLimitLevelUpCost.Value = CharacterLimitLevelUpTools.CheckLimitLevelUpCost(Instance!);
        _canLimitLevelUp.Value = CharacterLimitLevelUpTools.CanLimitLevelUp(Instance!);
        TellPossible(CharacterUpgradeType.LimitLevel, _canLimitLevelUp.Value);
    }

    /// <summary>
    /// Reads the tries together with the level, so one call serves both a new level and a changed
    /// count.
    /// </summary>
    private void RefreshElement()
    {
        var character = Instance!;
        _elementLevel.Value = character.ElementLevel;
        _elementLevelMost.Value = CharacterElementLevelUpTools.ElementLevelMost(character);
        _isElementLevelMost.Value = CharacterElementLevelUpTools.IsElementLevelMost(character);
        _elementLevelMax.Value = CharacterElementLevelUpTools.ElementLevelMax(character);
        _isElementLevelMax.Value = CharacterElementLevelUpTools.IsElementLevelMax(character);
        _elementLevelUpCost.Value = CharacterElementLevelUpTools.GetElementLevelUpCost(character);
        _elementTryCount.Value = character.ElementLevelUpTryCount;
        _elementTryCountMax.Value = CharacterElementLevelUpTools.ElementLevelUpTryCountMax(character);
        _isElementTryCountMax.Value = CharacterElementLevelUpTools.IsElementLevelUpTryCountMax(character);
    }

    /// <summary>
    /// Skipped when MayChange rules out a new answer, in which case no ping is sent either.
    /// </summary>
    private void RefreshElementCurrency(int direction)
    {
        if (!Upgrades.MayChange(_canElementLevelUp.Value, direction)) return;
        _elementLevelUpCost.Value = CharacterElementLevelUpTools.GetElementLevelUpCost(Instance!);
        _enoughElementLevelUpCost.Value = CharacterElementLevelUpTools.CheckElementLevelUpCost(Instance!);
        _canElementLevelUp.Value = CharacterElementLevelUpTools.CanElementLevelUp(Instance!);
        TellPossible(CharacterUpgradeType.ElementLevel, _canElementLevelUp.Value);
    }
}
