using Wendmoor.Fablewick.BackEndSingletons;

namespace Stellan.Beta;

/// <summary>Tries to raise elements: each try is paid, not each succeeds. Saved at once.</summary>
public sealed class UICharacterUpgradeDisplayElementPanel : UICharacterUpgradeDisplayAbstractPanel, IPingReceiver
{
    /// <summary>Shows what taking the levels back costs.</summary>
    [Authored] public Label? resetCost;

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
            SettingHub.I.UI.OpenConfirmPopup(Localization.Get(table.levelResetTitleKey), Localization.Get(table.levelResetMessageKey, table.GetResetCost(), currency), Reset, null, false);
        }
    }

    public override bool IsInvokeAllPossible(List<Character> characters) => characters.Exists(static c => CharacterElementLevelUpTools.CanElementLevelUp(c));

    public override void InvokeAll(List<Character> characters)
    {
        foreach (var character in characters)
            while (CharacterElementLevelUpTools.CanElementLevelUp(character) && CharacterElementLevelUpTools.TryElementLevelUp(character, out _)) { }
        Flush();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (resetCost != null) resetCost.Text = CharacterElementLevelTable.Instance.GetResetCost().ToString("N0", CultureInfo.InvariantCulture);
        PingSystem.Listen<CharacterElementLevelUpEvent>(this, OnLevelUp);
    }

    protected override void OnDisable() => PingSystem.Unlisten<CharacterElementLevelUpEvent>(this, OnLevelUp);

    private static void Flush() => BackEndTransactionManager.Instance.FlushAll(null);

    private void Reset()
    {
        if (Try(CharacterElementLevelUpTools.TryResetElementLevel)) Flush();
    }

    private bool OnLevelUp(CharacterElementLevelUpEvent message)
    {
        if (Character?.Id != message.CharacterId) return false;
        onLevelUpEvent.Invoke();
        return true;
    }
}
