namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public TimerSettings Timer = new();
}

/// <summary>Where the last hour that the game saw is kept.</summary>
public sealed class TimerSettings : AbstractAsset
{
    /// <summary>Keeps the hour that was last seen.</summary>
    [Authored(Required = true)] public UserDataDefinition saveDefinition;

    /// <summary>Names the item in that storage.</summary>
    [Authored] public string saveId = "Timer";

    /// <summary>Minutes that the developers' action sets the clock back.</summary>
    [Authored] public int rollbackAmount = 60;

    public override string ID => Id;

    /// <summary>As if the game had never been played.</summary>
    public void ResetLastTicks() => SetTimestamp(nameof(ResetLastTicks), DateTime.MinValue);

    /// <summary>As if the player had been away.</summary>
    public void RollbackLastTicks() => SetTimestamp(nameof(RollbackLastTicks), ProjectManager.I.ServerTime.UtcNow.AddMinutes(-rollbackAmount));

    private static void SetTimestamp(string action, DateTime value)
    {
        if (!App.HasSingleton || !App.Instance.IsPlaying) return;
        var timer = ProjectManager.I.Timer;
        timer.Timestamp = value;
        timer.Refresh();
        UIMessageOverlay.ShowMessage(MessageType.System, $"[{nameof(TimerSettings)}.{action}] {nameof(timer.Timestamp)} = {timer.Timestamp:O}, utcNowTicks = {ProjectManager.I.ServerTime.UtcNow.Ticks}", "");
    }
}
