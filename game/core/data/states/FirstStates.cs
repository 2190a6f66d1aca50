/*
 * Covers the start-up from creating permanent objects to starting the sign-in and the feature
 * modules. AppStart and the manager states run a routine that calls MoveNext at its end, while
 * Authenticate and LoadManager start their work and move on at once. Each state pings its event on
 * leaving.
 */
namespace Corvane.Halcyte.AppStates;

/// <summary>Creates the pools and the other permanent objects, one in each frame.</summary>
public sealed class AppStart(AppStateMachine machine, int index) : AbstractAppState(machine, index)
{
    protected override void OnEnter() => StartLoading(App, MakeObjects());

    protected override void OnExit() => PingSystem.Ping(this, new AppStartedEvent());

    private IEnumerator<Wait?> MakeObjects()
    {
        // The pause after each copy spreads the cost over several frames.
        foreach (var template in App.SceneObjectBanks.Concat(App.PersistantObjects))
        {
            template.Copy();
            yield return null;
        }
        foreach (string path in App.Paths)
        {
            // A path without a template throws, which ends the routine and leads to
            // App.OnLoadingFailed through StartLoading.
            var load = Content.LoadLater<SceneObject>(path);
            yield return load;
            (load.Value ?? throw new KeyNotFoundException($"No template named {path}")).Copy();
            yield return null;
        }
        App.applicationValidator?.Initialize();
        // Must come last, so that AppStartedEvent is pinged only after the objects exist.
        MoveNext();
    }
}

/// <summary>Starts a manager and waits until it is initialized.</summary>
public abstract class AbstractManagerState(AppStateMachine machine, int index) : AbstractAppState(machine, index)
{
    /// <summary>
    /// Read from App when the state runs and not when it is constructed, since the state machine
    /// creates its states up front.
    /// </summary>
    protected abstract AbstractHalcyteManager Manager { get; }

    protected override void OnEnter() => StartLoading(App, WaitForManager());

    private IEnumerator<Wait?> WaitForManager()
    {
        Manager.Initialize();
        while (!Manager.IsInitialized) yield return null;
        MoveNext();
    }
}

/// <summary>
/// Holds the start-up until the server validator is initialized.
/// </summary>
public sealed class ValidateServer(AppStateMachine machine, int index) : AbstractManagerState(machine, index)
{
    protected override AbstractHalcyteManager Manager => App.ServerValidator;

    protected override void OnExit() => PingSystem.Ping(this, new ServerValidated());
}

/// <summary>
/// Holds the start-up until the agreements validator is initialized.
/// </summary>
public sealed class ValidateAgreements(AppStateMachine machine, int index) : AbstractManagerState(machine, index)
{
    protected override AbstractHalcyteManager Manager => App.AgreementsValidator;

    protected override void OnExit() => PingSystem.Ping(this, new AgreementsValidated());
}

/// <summary>Starts to sign the player in. This continues during the next states.</summary>
public sealed class Authenticate(AppStateMachine machine, int index) : AbstractAppState(machine, index)
{
    protected override void OnEnter()
    {
        App.Authenticator.Initialize();
        MoveNext();
    }

    /// <summary>
    /// Tells that this step was left, not that the sign-in is complete. Code that needs the result
    /// must wait for the authenticator's IsInitialized, as WaitForManagers does.
    /// </summary>
    protected override void OnExit() => PingSystem.Ping(this, new AuthenticatedEvent());
}

/// <summary>Starts to create the modules of all features. This continues during the next states.</summary>
public sealed class LoadManager(AppStateMachine machine, int index) : AbstractAppState(machine, index)
{
    protected override void OnEnter()
    {
        App.ManagerInitializer.Initialize();
        MoveNext();
    }

    /// <summary>
    /// As with the sign-in, the modules may still be loading here; WaitForManagers waits for them.
    /// </summary>
    protected override void OnExit() => PingSystem.Ping(this, new ManagerLoadedEvent());
}
