/*
 * Flushes through BackEndTransactionManager and continues from its callback, showing the waiting
 * screen in between if useOverlay is set.
 */
using Corvane.EngineTools.Assets.AsyncAssets;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Wendmoor.Fablewick;

/// <summary>Saves all changes, then continues.</summary>
public sealed class BackEndFlushAsset : AbstractAsyncActionAsset
{
    /// <summary>Whether the waiting screen is shown meanwhile.</summary>
    [Authored] public bool useOverlay;

    public override void Invoke(Action? callback)
    {
        if (useOverlay) PingSystem.Ping(null, new UILoadActivateRequest("", 0));
        BackEndTransactionManager.Instance.FlushAll(_ =>
        {
            // Not reached while the write stays refused, so the overlay stays up and callback
            // waits.
            if (useOverlay) PingSystem.Ping(null, new UILoadDeactivateRequest(0));
            callback?.Invoke();
        });
    }
}
