namespace Stellan.Beta;

public readonly record struct UICharacterSimpleDetailRegistry(SceneObject Prefab, CharacterDefinition Definition) : IUICanvasRegistry;

/// <summary>Shows a character as they are when they join the player.</summary>
public sealed class UICharacterSimpleDetailPopup : AbstractUIPopupCanvas<UICharacterSimpleDetailPopup, UICharacterSimpleDetailRegistry>
{
    /// <summary>Provides the character to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    protected override void ConstructPopup() => launchAction += () =>
    {
        contextHolder.SetContext(Registry.Definition, 0, 0);
    };
}
