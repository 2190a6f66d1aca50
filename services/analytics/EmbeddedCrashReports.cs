/*
 * Writes an unhandled exception to a text file named after the UTC time, while reporting is
 * switched on. Dispose switches it off, which removes the handler from the process-wide event.
 */
using System.Globalization;

namespace Services;

/// <summary>Writes unhandled exceptions to text files, which the player can send.</summary>
internal sealed class EmbeddedCrashReports(string folder) : ICrashReports, IDisposable
{
    private bool _isReporting;

    public bool ReportUncaughtExceptionsAsFatal
    {
        get => _isReporting;
        set
        {
            // Removing the handler first keeps it subscribed at most once, even if true is set
            // twice. Removing an absent handler does nothing.
            AppDomain.CurrentDomain.UnhandledException -= Write;
            if (value)
                AppDomain.CurrentDomain.UnhandledException += Write;
            _isReporting = value;
        }
    }

    public void Dispose() => ReportUncaughtExceptionsAsFatal = false;

    private void Write(object sender, UnhandledExceptionEventArgs e)
    {
        string time = TimeProvider.System.GetUtcNow().ToString("yyyyMMdd-HHmmss", CultureInfo.InvariantCulture);
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, $"{time}.txt"), e.ExceptionObject.ToString());
    }
}
