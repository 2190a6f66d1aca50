/// <summary>Enables reports of crashes, except in builds for developers.</summary>
public sealed class CrashReportManager : Component
{
    protected override void OnStart()
    {
        // In development not even the dependency check runs.
        if (SettingHub.Essential.App.environment == Environments.Development) return;
        var services = GameServices.Current;
        // The setting waits for this callback, because the service may be used only once its
        // dependencies are resolved; any status but 0 leaves it unchanged.
        services.Analytics.CheckDependencies(status =>
        {
            if (status != 0)
            {
                Log.Error($"[{nameof(CrashReportManager)}] the service's dependencies are not resolved; status = {status}");
                return;
            }
            services.CrashReports.ReportUncaughtExceptionsAsFatal = true;
            Log.Info($"[{nameof(CrashReportManager)}] crash reporting initialized");
        });
    }
}
