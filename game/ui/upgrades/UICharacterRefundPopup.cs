namespace Stellan.Beta;

public readonly record struct UICharacterRefundRegistry(SceneObject Prefab, Character Character) : IUICanvasRegistry;

/// <summary>Takes back a character's levels, and returns what they cost.</summary>
public sealed class UICharacterRefundPopup : AbstractUIPopupCanvas<UICharacterRefundPopup, UICharacterRefundRegistry>
{
    /// <summary>Provides the character to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    public Character Character => Registry.Character;

    protected override void ConstructPopup()
    {
        Listen<CharacterLevelResetEvent>(OnReset);
        Listen<CharacterLevelChangedEvent>(OnLevelChanged);
        launchAction += () =>
        {
            contextHolder.SetContext(Character);
            contextHolder.Context!.WorkOutRefund();
        };
    }

    private bool OnLevelChanged(CharacterLevelChangedEvent message)
    {
        if (!IsActive || message.CharacterId != Character.Id) return false;
        contextHolder.Context!.WorkOutRefund();
        return true;
    }

    /// <summary>Closes the popup, because nothing is left to take back.</summary>
    private bool OnReset(CharacterLevelResetEvent message)
    {
        if (message.CharacterId == Character.Id) OnExitClick();
        return false;
    }
}
