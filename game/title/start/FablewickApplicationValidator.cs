/*
 * Starts the debug console in every environment except Production, and reports itself initialized
 * after Initialize has run, whether or not the console was started.
 */
namespace Stellan.Beta;

/// <summary>Enables the debug console in builds for developers.</summary>
public sealed class FablewickApplicationValidator : AbstractHalcyteManager
{
    private bool _isInitialized;

    public override bool IsInitialized => _isInitialized;

    public override void Initialize()
    {
        if (SettingHub.Essential.App.environment != Environments.Production) DebugConsole.Initialize();
        _isInitialized = true;
    }
}
