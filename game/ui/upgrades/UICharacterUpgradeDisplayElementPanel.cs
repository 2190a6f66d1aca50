using Wendmoor.Fablewick.BackEndSingletons;

namespace Stellan.Beta;

/// <summary>Raises element levels, sometimes by more than one at once. Each attempt is saved at once.</summary>
public sealed class UICharacterUpgradeDisplayElementPanel : UICharacterUpgradeDisplayAbstractPanel, IPingReceiver
{
    /// <summary>Show what it costs to take back the levels.</summary>
    [Authored] public Label[] resetCosts = [];

    /// <summary>The button that takes back the levels, shown while the player can pay for it and there are levels to take back.</summary>
    [Authored] public SceneObject? resetEnabled;

    /// <summary>The disabled form of the same button.</summary>
    [Authored] public SceneObject? resetDisabled;

    /// <summary>Raised when the element level of the chosen character has risen.</summary>
    [Authored] public BindableEvent onLevelUpEvent { get; } = new();

    public override CharacterUpgradeType UpgradeType => CharacterUpgradeType.ElementLevel;

    public void Invoke()
    {
        if (Try(CharacterElementLevelUpTools.TryElementLevelUp)) Flush();
    }

    /// <summary>Takes back all levels of the element after the player has agreed.</summary>
    public void Return()
    {
        if (Character == null) UIMessageOverlay.ShowRefusal(SettingHub.I.Character.notSelectedMsgKey);
        else if (Character.ElementLevel == 0) UIMessageOverlay.ShowRefusal(CharacterElementLevelUpTools.ElementHasNoLevelMessageKey(Character));
        else
        {
            var table = CharacterElementLevelTable.Instance;
            string currency = table.GetResetCurrency(out var price) ? Localization.Get(price.Definition.NameKey) : "";
            SettingHub.I.UI.OpenConfirmPopup(Localization.Get(table.levelResetTitleKey),
                Localization.Get(table.levelResetMessageKey, table.GetResetCost(), currency), Reset, null, false, "Upgrade.Return");
        }
    }

    public override void Show(Character? thing)
    {
        base.Show(thing);
        ShowReset(thing);
    }

    public override bool IsDue(Character thing) => CharacterElementLevelUpTools.CanElementLevelUp(thing);

    public override string InvokeAllMessageKey => "Upgrade.AllElementsMessage";

    /// <summary>Uses a text without points, because battle scores don't include element levels.</summary>
    public override string GainsKey => "Upgrade.GainsByElement";

    /// <summary>Plans the highest possible cost. An attempt that brings several levels makes others unnecessary.</summary>
    public override RisePlan Reckon(List<Character> characters)
    {
        var (plan, table) = (new RisePlan(), CharacterElementLevelTable.Instance);
        foreach (var character in characters)
        {
            CharacterElementLevelUpTools.GetElementLevelUpCurrency(character, out var shards);
            int tries = character.ElementLevelUpTryCount;
            for (int level = character.ElementLevel; !table.IsLevelMost(level, character.Grade) && !table.IsTryCountMax(tries); level++, tries++)
                if (!plan.TryAdd(character, () => CharacterElementLevelUpTools.TryElementLevelUp(character, out _), (shards, table.GetPromotionCost(tries)))) break;
        }
        return plan;
    }

    public override void InvokeAll(RisePlan plan)
    {
        base.InvokeAll(plan);
        Flush();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        foreach (var cost in resetCosts) cost.Text = $"{CharacterElementLevelTable.Instance.GetResetCost():N0}";
        this.Listen<CharacterElementLevelUpEvent>(OnLevelUp);
        this.Listen<CurrencyAmountChangedEvent>(OnCurrencyAmountChanged);
    }

    private static void Flush() => BackEndTransactionManager.Instance.FlushAll(null);

    private void Reset()
    {
        if (Try(CharacterElementLevelUpTools.TryResetElementLevel)) Flush();
    }

    private bool OnLevelUp(CharacterElementLevelUpEvent message)
    {
        if (Character?.Id != message.CharacterId) return false;
        ShowReset(Character);
        if (message.ElementalLevelUpAmount > 0) onLevelUpEvent.Invoke();
        return true;
    }

    private bool OnCurrencyAmountChanged(CurrencyAmountChangedEvent message)
    {
        if (!CharacterElementLevelTable.Instance.GetResetCurrency(out var price) || price.Id != message.CurrencyId) return false;
        ShowReset(Character);
        return true;
    }

    private void ShowReset(Character? character)
    {
        bool canReset = character != null && CharacterElementLevelUpTools.CanResetElementLevel(character);
        if (resetEnabled != null) resetEnabled.ActiveSelf = canReset;
        if (resetDisabled != null) resetDisabled.ActiveSelf = !canReset;
    }
}
