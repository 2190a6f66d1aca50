namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public TimerSettings Timer = new();
}

/// <summary>Settings of the module that reports hours and days.</summary>
public sealed class TimerSettings : AbstractAsset
{
    /// <summary>The storage that contains the hour of the last check.</summary>
    [Authored(Required = true)] public UserDataDefinition saveDefinition;

    /// <summary>Name of the item in that storage.</summary>
    [Authored] public string saveId = "Timer";

    /// <summary>Time in minutes by which <see cref="RollbackLastTicks"/> sets the last check back.</summary>
    [Authored] public int rollbackAmount = 60;

    public override string ID => Id;

    /// <summary>Developer action: behaves as if the game had never been played.</summary>
    public void ResetLastTicks() => SetTimestamp(nameof(ResetLastTicks), DateTime.MinValue);

    /// <summary>Developer action: behaves as if the player had been away.</summary>
    public void RollbackLastTicks() => SetTimestamp(nameof(RollbackLastTicks), ProjectManager.I.ServerTime.UtcNow.AddMinutes(-rollbackAmount));

    private static void SetTimestamp(string action, DateTime value)
    {
        if (!App.HasSingleton || !App.Instance.IsPlaying) return;
        var timer = ProjectManager.I.Timer;
        timer.Timestamp = value;
        timer.Refresh();
        UIMessageOverlay.ShowMessage(MessageType.System, $"[{nameof(TimerSettings)}.{action}] "
            + $"{nameof(timer.Timestamp)} = {timer.Timestamp:O}, utcNowTicks = {ProjectManager.I.ServerTime.UtcNow.Ticks}", "");
    }
}
