namespace Stellan.Beta;

public readonly record struct UICharacterElementRegistry(SceneObject Prefab, Character Character) : IUICanvasRegistry;

/// <summary>Raises a character's element, with the currency that it takes.</summary>
public sealed class UICharacterElementPopup : AbstractUIPopupCanvas<UICharacterElementPopup, UICharacterElementRegistry>
{
    /// <summary>Shows the character to everything below it.</summary>
    [Authored] public CharacterContextHolder? characterContextHolder;

    /// <summary>Shows what the player has of the currency.</summary>
    [Authored] public CurrencyContextHolder? currencyContextHolder;

    /// <summary>The element rose.</summary>
    [Authored] public BindableEvent onElementUpEvent { get; } = new();

    public Character Character => Registry.Character;

    protected override void ConstructPopup()
    {
        activateAction += () => PingSystem.Listen<CharacterElementLevelUpEvent>(this, OnLevelUp);
        deactivateAction += () => PingSystem.Unlisten<CharacterElementLevelUpEvent>(this, OnLevelUp);
        launchAction += Launch;
    }

    private void Launch()
    {
        characterContextHolder!.SetContext(Character);
        if (CharacterElementLevelUpTools.GetElementLevelUpCurrency(Character, out var currency)) currencyContextHolder!.SetContext(currency);
    }

    private bool OnLevelUp(CharacterElementLevelUpEvent message)
    {
        if (!IsActive || message.CharacterId != Character.Id) return false;
        onElementUpEvent.Invoke();
        return true;
    }
}
