namespace Stellan.Beta;

/// <summary>The parameters of the popup. The character is null if the entry doesn't stand for one.</summary>
public readonly record struct UICollectibleDetailRegistry(SceneObject Prefab, CharacterDefinition? CharacterDefinition, Collectible? Collectible) : IUICanvasRegistry
{
    public UICollectibleDetailRegistry(SceneObject prefab, Collectible? collectible)
        : this(prefab, collectible?.Definition.target is { } target ? CharacterFactory.Instance.Definitions.GetValueOrDefault(target.Id) : null, collectible) { }
}

/// <summary>Shows an entry of the codex with its character.</summary>
public sealed class UICollectibleDetailPopup : AbstractUIPopupCanvas<UICollectibleDetailPopup, UICollectibleDetailRegistry>
{
    /// <summary>Provides the entry to everything below it.</summary>
    [Authored(Required = true)] public CollectibleContextHolder collectibleContextHolder;

    /// <summary>Provides the character to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder characterContextHolder;

    public void OpenSkillPopup()
    {
        if (Registry.CharacterDefinition is { } definition) SettingHub.I.UI.OpenCharacterSkillPopup(definition);
    }

    protected override void ConstructPopup() => launchAction += () =>
    {
        collectibleContextHolder.SetContext(Registry.Collectible);
        characterContextHolder.SetContext(Registry.CharacterDefinition, 0, 0);
    };
}
