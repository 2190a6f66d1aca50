namespace Stellan.Beta;

public readonly record struct UICharacterRefundRegistry(SceneObject Prefab, Character Character) : IUICanvasRegistry;

/// <summary>Takes a character's levels back and returns what they cost.</summary>
public sealed class UICharacterRefundPopup : AbstractUIPopupCanvas<UICharacterRefundPopup, UICharacterRefundRegistry>
{
    /// <summary>Shows the character to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    public Character Character => Registry.Character;

    protected override void ConstructPopup() => launchAction += () =>
    {
        contextHolder.SetContext(Character);
    };
}
