namespace Stellan.Beta;

/// <summary>The parameters of the popup. Either the definition or the character is set.</summary>
public readonly record struct UICharacterSkillRegistry(SceneObject Prefab, CharacterDefinition? definition, Character? character) : IUICanvasRegistry
{
    public UICharacterSkillRegistry(SceneObject prefab, CharacterDefinition definition) : this(prefab, definition, null) { }

    public UICharacterSkillRegistry(SceneObject prefab, Character character) : this(prefab, null, character) { }
}

/// <summary>Explains a character's skills.</summary>
public sealed class UICharacterSkillPopup : AbstractUIPopupCanvas<UICharacterSkillPopup, UICharacterSkillRegistry>
{
    /// <summary>Provides the character to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    protected override void ConstructPopup() => launchAction += () =>
    {
        if (Registry.character != null) contextHolder.SetContext(Registry.character);
        else contextHolder.SetContext(Registry.definition, 0, 0);
    };
}
