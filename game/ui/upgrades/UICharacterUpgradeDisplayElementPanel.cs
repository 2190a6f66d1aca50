using Wendmoor.Fablewick.BackEndSingletons;

namespace Stellan.Beta;

/// <summary>Raises elements, sometimes by more than one level. Saved at once.</summary>
public sealed class UICharacterUpgradeDisplayElementPanel : UICharacterUpgradeDisplayAbstractPanel, IPingReceiver
{
    /// <summary>Show what taking the levels back costs.</summary>
    [Authored] public Label[] resetCosts = [];

    /// <summary>The button that takes them back, when it can be paid and would do something.</summary>
    [Authored] public SceneObject? resetEnabled;

    /// <summary>The same button, when it can't or wouldn't.</summary>
    [Authored] public SceneObject? resetDisabled;

    /// <summary>The chosen character's element rose.</summary>
    [Authored] public BindableEvent onLevelUpEvent { get; } = new();

    public override CharacterUpgradeType UpgradeType => CharacterUpgradeType.ElementLevel;

    public void Invoke()
    {
        if (Try(CharacterElementLevelUpTools.TryElementLevelUp)) Flush();
    }

    /// <summary>Takes all levels of the element back, once the player agrees.</summary>
    public void Return()
    {
        if (Character == null) UIMessageOverlay.ShowRefusal(SettingHub.I.Character.notSelectedMsgKey);
        else if (Character.ElementLevel == 0) UIMessageOverlay.ShowRefusal(CharacterElementLevelUpTools.ElementHasNoLevelMessageKey(Character));
        else
        {
            var table = CharacterElementLevelTable.Instance;
            string currency = table.GetResetCurrency(out var price) ? Localization.Get(price.Definition.NameKey) : "";
            SettingHub.I.UI.OpenConfirmPopup(Localization.Get(table.levelResetTitleKey), Localization.Get(table.levelResetMessageKey, table.GetResetCost(), currency), Reset, null, false, "Upgrade.Return");
        }
    }

    public override void Show(Character? thing)
    {
        base.Show(thing);
        ShowReset(thing);
    }

    public override bool IsDue(Character thing) => CharacterElementLevelUpTools.CanElementLevelUp(thing);

    public override string InvokeAllMessageKey => "Upgrade.AllElementsMessage";

    /// <summary>Scores don't tell of it.</summary>
    public override string GainsKey => "Upgrade.GainsByElement";

    /// <summary>The most that it can take: an attempt that brings several levels saves others.</summary>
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
