namespace Stellan.Beta;

/// <summary>The look of the button that changes the order.</summary>
public sealed class UICharacterSelectDisplaySortGroupItem : Component
{
    /// <summary>Plays its look.</summary>
    [Authored] public Animator? animator;
}
