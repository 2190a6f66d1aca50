/*
 * Puts a queue between the game's code and AnalyticsManager. Each call is wrapped in an action and
 * queued, and the queue is emptied straight away if the manager is ready. Otherwise OnFrame looks
 * again each frame and empties it once the manager has been initialized.
 */
namespace Wendmoor.Fablewick;

/// <summary>
/// Accepts events at any time of the start-up. They are kept in order until the analytics are ready; if that never happens, they are never
/// sent.
/// </summary>
public sealed class FablewickAnalyticsEventLogger : AbstractAnalyticsEventLogger
{
    private readonly Queue<Action> _held = new();

    private static AnalyticsManager Manager => AnalyticsManager.I;

    /// <summary>
    /// HasInstance is tested first, so that the manager isn't looked up before there is a
    /// ProjectManager.
    /// </summary>
    private static bool IsReady => ProjectManager.HasInstance && Manager.IsInitialized;

    protected override void OnFrame()
    {
        if (_held.Count > 0 && IsReady) Release();
    }

    public override void SendEvent(string eventName) => Send(() => Manager.SendEvent(eventName));
    public override void SendEvent(string eventName, string paramName, double value) => Send(() => Manager.SendEvent(eventName, paramName, value));
    public override void SendEvent(string eventName, string paramName, int value) => Send(() => Manager.SendEvent(eventName, paramName, value));
    public override void SendEvent(string eventName, string paramName, long value) => Send(() => Manager.SendEvent(eventName, paramName, value));
    public override void SendEvent(string eventName, string paramName, string value) => Send(() => Manager.SendEvent(eventName, paramName, value));
    /// <summary>
    /// The action holds a reference to the array, so callers must not change it afterwards: an
    /// event still in the queue would show the change.
    /// </summary>
    public override void SendEvent(string eventName, EventData[] data) => Send(() => Manager.SendEvent(eventName, data));
    /// <summary>
    /// The manager takes the elapsed time when the action runs, not when this is called. Of two
    /// events released together, the second carries nearly 0 seconds.
    /// </summary>
    public override void SendEventV2(string eventName) => Send(() => Manager.SendEventV2(eventName));
    public override void SendEventV2(string eventName, string paramName, double value) => Send(() => Manager.SendEventV2(eventName, paramName, value));
    public override void SendEventV2(string eventName, string paramName, int value) => Send(() => Manager.SendEventV2(eventName, paramName, (long)value));
    public override void SendEventV2(string eventName, string paramName, long value) => Send(() => Manager.SendEventV2(eventName, paramName, value));
    public override void SendEventV2(string eventName, string paramName, string value) => Send(() => Manager.SendEventV2(eventName, paramName, value));
    public override void SendEventV2(string eventName, EventData[] data) => Send(() => Manager.SendEventV2(eventName, data));

    private void Send(Action send)
    {
        // Queued even when the manager is ready, so that a new event can't overtake those still
        // held.
        _held.Enqueue(send);
        if (IsReady) Release();
    }

    /// <summary>
    /// Each action is removed before it runs. If one throws, it isn't repeated, and the rest wait
    /// for the next event or frame.
    /// </summary>
    private void Release()
    {
        while (_held.TryDequeue(out var send)) send();
    }
}
