namespace Stellan.Beta;

public readonly record struct UICharacterSimpleDetailRegistry(SceneObject Prefab, CharacterDefinition Definition) : IUICanvasRegistry;

/// <summary>A character as it is when it joins.</summary>
public sealed class UICharacterSimpleDetailPopup : AbstractUIPopupCanvas<UICharacterSimpleDetailPopup, UICharacterSimpleDetailRegistry>
{
    /// <summary>Shows the character to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    protected override void ConstructPopup() => launchAction += () =>
    {
        contextHolder.SetContext(Registry.Definition, 0, 0);
    };
}
