namespace Stellan.Beta;

/// <summary>One of the two is set.</summary>
public readonly record struct UICharacterSkillRegistry(SceneObject Prefab, CharacterDefinition? definition, Character? character) : IUICanvasRegistry
{
    public UICharacterSkillRegistry(SceneObject prefab, CharacterDefinition definition) : this(prefab, definition, null) { }

    public UICharacterSkillRegistry(SceneObject prefab, Character character) : this(prefab, null, character) { }
}

/// <summary>A character's skills, explained.</summary>
public sealed class UICharacterSkillPopup : AbstractUIPopupCanvas<UICharacterSkillPopup, UICharacterSkillRegistry>
{
    /// <summary>Shows the character to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    protected override void ConstructPopup() => launchAction += () =>
    {
        if (Registry.character != null) contextHolder.SetContext(Registry.character);
        else contextHolder.SetContext(Registry.definition, 0, 0);
    };
}
