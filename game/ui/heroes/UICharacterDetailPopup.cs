namespace Stellan.Beta;

public readonly record struct UICharacterDetailRegistry(SceneObject Prefab, Character character, ICharacterListable? root) : IUICanvasRegistry
{
    public UICharacterDetailRegistry(UICharacterDetailPopup popup, Character character, ICharacterListable? root) : this(popup.Owner, character, root) { }
}

/// <summary>Shows one of the player's characters in large size, with the button that levels it up.</summary>
public sealed class UICharacterDetailPopup : AbstractUIPopupCanvas<UICharacterDetailPopup, UICharacterDetailRegistry>
{
    /// <summary>Provides the character to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    /// <summary>The buttons for the previous and the next character.</summary>
    [Authored] public SceneObject? navigator;

    /// <summary>Leads to other upgrades, which the first character can't have.</summary>
    [Authored] public SceneObject? upgradeRect;

    /// <summary>Raised when the level of the shown character has risen. A refund raises nothing.</summary>
    [Authored] public BindableEvent onCharacterLevelUpEvent { get; } = new();

    private readonly CharacterLevelUpHold _levelUp;

    public UICharacterDetailPopup() => _levelUp = new CharacterLevelUpHold(this, () => IsActive ? Character : null, LevelUp);

    public Character? Character { get; private set; }

    public void SetCharacter(Character character)
    {
        Character = character;
        contextHolder.SetContext(character);
        if (upgradeRect != null) upgradeRect.ActiveSelf = character.Id != SettingHub.I.Character.defaultCharacter.Id;
    }

    public void OpenSkillPopup() => SettingHub.I.UI.OpenCharacterSkillPopup(Character!);

    /// <summary>Called when the level-up button is pressed or released.</summary>
    public void OnLevelUpPress(bool isPress) => _levelUp.Press(isPress);

    public void LevelUp() => _levelUp.LevelUp();

    public void InvokeRepeat(bool isInvoke) => _levelUp.Repeat(isInvoke);

    public void OnNextCharacterClick() => Step(1);

    public void OnPrevCharacterClick() => Step(-1);

    protected override void ConstructPopup()
    {
        Listen<CharacterLevelChangedEvent>(CharacterLevelChangedEvent);
        launchAction += Launch;
    }

    private void Launch()
    {
        SetCharacter(Registry.character);
        if (navigator != null) navigator.ActiveSelf = Registry.root != null && SettingHub.I.App.environment == Environments.Development;
    }

    private void Step(int by)
    {
        if (!IsActive || Registry.root is not { } root) return;
        if (root.GetCharacter(root.GetCharacterIndex(Character!) + by) is { } next) SetCharacter(next);
    }

    private bool CharacterLevelChangedEvent(CharacterLevelChangedEvent message)
    {
        if (!IsActive || Character?.Id != message.CharacterId) return false;
        if (message.LevelChangedAmount > 0) onCharacterLevelUpEvent.Invoke();
        return true;
    }
}
