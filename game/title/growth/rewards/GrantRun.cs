/*
 * Carries out one grant in two phases that share the flags of a single object. The Give overloads
 * apply rewards to the player's data and set a flag for each kind of result. A further copy of a
 * character or crafted item also goes through Convert, which pays out a currency for it.
 * WrapperExtensions then reads HasCreated to decide whether to save, and calls Show last, which
 * picks its screens from the flags. No flag is ever reset, so each grant needs a new object.
 */
namespace Stellan.Beta;

/// <summary>Gives the rewards of one grant and shows the results. The methods return false for a reward that can't be given.</summary>
internal sealed class GrantRun(Action? onFinish, bool isFind = false)
{
    private bool _isSummonCharacter, _isUpgradeCharacter, _isCraftItem, _isGrant;

    /// <summary>Whether a character or an item has been created, which must be saved at once.</summary>
    public bool HasCreated { get; private set; }

    public bool Give(CharacterSummonWrapper wrapper)
    {
        if (wrapper.definition is not { } definition) return false;
        bool isNew = CharacterPickUpTools.Summon(definition.CreateSaveData(0, wrapper.grade), out var character);
        if (character == null) return false;
        // Passing the hero lets Convert exchange echoes; the item overload passes none, so its
        // currency is paid out unchanged.
        if (!isNew) Convert(wrapper, definition.CurrencyEquivalent, CharacterGradeUpTools.GetSalvageAmount(character, wrapper.grade), definition.Id, character);
        // A duplicate sets HasCreated too, so it is also saved before it is shown.
        return HasCreated = _isSummonCharacter = _isGrant = true;
    }

    /// <summary>Only marks the upgrade to be shown, because it has already been made.</summary>
    public bool Give(CharacterUpgradeWrapper wrapper) => wrapper.character != null && (_isUpgradeCharacter = true);

    public bool Give(ItemCraftWrapper wrapper)
    {
        if (wrapper.definition is not { } definition) return false;
        bool isNew = ItemPickUpTools.Summon(definition.CreateSaveData(0, wrapper.grade), out var item);
        if (item == null) return false;
        if (!isNew) Convert(wrapper, definition.CurrencyEquivalent, ItemGradeUpTools.GetSalvageAmount(item, wrapper.grade), definition.Id);
        return HasCreated = _isCraftItem = _isGrant = true;
    }

    public bool Give(ArtifactCollectWrapper wrapper)
    {
        if (wrapper.definition is not { } definition) return false;
        wrapper.isDuplicate = !ItemPickUpTools.Summon(definition.CreateSaveData(0, 0), out _);
        if (definition.CurrencyEquivalent is { } currency) CurrencyTools.AddAmount(currency, 1);
        return HasCreated = _isGrant = true;
    }

    public bool Give(CurrencyWrapper wrapper)
    {
        if (wrapper.currency == null || wrapper.amount == 0) return false;
        wrapper.currency.AddAmount(wrapper.amount);
        return _isGrant = true;
    }

    /// <summary>Shows the results. Each screen opens when the previous one has been closed.</summary>
    public void Show(List<AbstractWrapper> data)
    {
        var ui = SettingHub.I.UI;
        // A step that isn't needed calls the next one at once, so onFinish is reached even when no
        // screen opens.
        ShowIf(_isSummonCharacter, (d, next) => ui.OpenSummonDisplay(d, next), () =>
            ShowIf(_isUpgradeCharacter, ui.OpenUpgradeOverlay, () =>
                ShowIf(_isCraftItem, (d, next) => ui.OpenCraftDisplay(d, next), () =>
                    ShowIf(isFind && data.Exists(static w => w is CurrencyWrapper), (d, next) => ui.OpenFindDisplay(d, next), () =>
                        ShowIf(_isGrant, ui.OpenGrantOverlay, onFinish)))));
        void ShowIf(bool isNeeded, Action<List<AbstractWrapper>, Action?> open, Action? next)
        {
            if (isNeeded) open(data, next);
            else next?.Invoke();
        }
    }

    private static void Convert(DuplicableWrapper wrapper, CurrencyDefinition? definition, int amount, string id, Character? hero = null)
    {
        wrapper.isDuplicate = true;
        // Without a currency the copy still counts as given: Give returns true, and the wrapper's
        // equivalent stays null.
        if (definition == null)
        {
            Log.Error($"[Grant] no currency stands for a second {id}");
            return;
        }
        var currency = CurrencyFactory.Instance.Instances[definition.Id];
        // This must precede AddAmount, because spare echoes are counted from the balance without
        // the new ones. With 40 echoes, 30 needed and 5 new, Exchange takes 10 away and returns 15
        // of the upgrade currency, if the hero has one.
        if (hero != null) (currency, amount) = Echoes.Exchange(hero, currency, amount);
        currency.AddAmount(amount);
        (wrapper.currencyEquivalent, wrapper.currencyEquivalentAmount) = (currency, amount);
    }
}
