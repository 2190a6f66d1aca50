namespace Stellan.Beta;

/// <summary>The appearance of the button that changes the sorting.</summary>
public sealed class UICharacterSelectDisplaySortGroupItem : Component
{
    /// <summary>Plays the button's animations.</summary>
    [Authored] public Animator? animator;
}
