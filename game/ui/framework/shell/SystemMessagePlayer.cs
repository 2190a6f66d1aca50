namespace Wendmoor.Fablewick.UI.Assets;

/// <summary>Shows a text as the game's own toast.</summary>
public sealed class SystemMessagePlayer : AbstractStringSetterAsset
{
    /// <summary>Whether the given text is a text key.</summary>
    [Authored] public bool localizeMessage;

    public override void Invoke(string message) => UIMessageOverlay.Refuse(localizeMessage ? Localization.Get(message) : message);
}
