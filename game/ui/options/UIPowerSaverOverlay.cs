/*
 * Keeps the open overlay in a static field and has the preferences refresh the target frame rate
 * when it opens and closes.
 */
namespace Stellan.Beta;

public readonly record struct UIPowerSaverRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>While this overlay is open, the game draws fewer frames per second.</summary>
public sealed class UIPowerSaverOverlay : AbstractUIPopupCanvas<UIPowerSaverOverlay, UIPowerSaverRegistry>
{
    static UIPowerSaverOverlay() => World.Resetting += static () => Instance = null;

    public static UIPowerSaverOverlay? Instance { get; private set; }

    public static bool IsValid => Instance != null;

    public override bool IsEventDisposable => false;

    public override bool IsEscapeable => false;

    protected override void ConstructPopup()
    {
        activateAction += Activate;
        deactivateAction += Deactivate;
    }

    private void Activate()
    {
        // A second overlay closes itself before it takes Instance, so the check in Deactivate
        // keeps the first one registered.
        if (IsValid)
        {
            Dispose();
            return;
        }
        Instance = this;
        RefreshFrameRate();
    }

    private void Deactivate()
    {
        if (Instance != this) return;
        Instance = null;
        RefreshFrameRate();
    }

    /// <summary>
    /// The screen saver calls this, too, when it opens and closes. Without a ProjectManager nothing
    /// happens.
    /// </summary>
    internal static void RefreshFrameRate()
    {
        if (ProjectManager.HasInstance) ProjectManager.I.Preferences.RefreshTargetFrameRate();
    }
}
