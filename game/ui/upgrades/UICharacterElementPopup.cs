namespace Stellan.Beta;

public readonly record struct UICharacterElementRegistry(SceneObject Prefab, Character Character) : IUICanvasRegistry;

/// <summary>Raises a character's element level at the price of a currency.</summary>
public sealed class UICharacterElementPopup : AbstractCharacterRaisePopup<UICharacterElementPopup, UICharacterElementRegistry, CharacterElementLevelUpEvent>
{
    /// <summary>Raised when an attempt has succeeded.</summary>
    [Authored] public BindableEvent onElementUpEvent { get; } = new();

    public override Character Character => Registry.Character;

    protected override Currency? Price => CharacterElementLevelUpTools.GetElementLevelUpCurrency(Character, out var currency) ? currency : null;

    protected override string IdOf(CharacterElementLevelUpEvent message) => message.CharacterId;

    protected override void OnRaised() => onElementUpEvent.Invoke();
}
