namespace Stellan.Beta;

/// <summary>One way to upgrade characters.</summary>
public abstract class UICharacterUpgradeDisplayAbstractPanel : Component
{
    /// <summary>Shows the chosen character to everything below it.</summary>
    [Authored] public CharacterContextHolder? contextHolder;

    private UICharacterUpgradeDisplay? _display;

    public abstract CharacterUpgradeType UpgradeType { get; }

    public Character? Character => _display?.Character;

    public abstract bool IsInvokeAllPossible(List<Character> characters);

    /// <summary>Upgrades each as far as the currencies go, the first ones first.</summary>
    public abstract void InvokeAll(List<Character> characters);

    public void SetCharacter(Character? character)
    {
        if (character != null) contextHolder!.SetContext(character);
        else RemoveCharacter();
    }

    public void RemoveCharacter() => contextHolder!.RemoveContext();

    protected override void OnCreate() => _display = Owner.GetAbove<UICharacterUpgradeDisplay>();

    protected override void OnEnable() => _display!.OnPanelSelect(this);

    /// <summary>A rule's try on the chosen character; says why it can't be.</summary>
    protected bool Try(TryUpgrade upgrade)
    {
        string key = SettingHub.I.Character.notSelectedMsgKey;
        if (Character != null && upgrade(Character, out key)) return true;
        UIMessageOverlay.ShowRefusal(key);
        return false;
    }

    protected delegate bool TryUpgrade(Character character, out string messageKey);
}
