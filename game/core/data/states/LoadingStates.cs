namespace Corvane.Halcyte.AppStates;

/// <summary>Base of the states that load data.</summary>
public abstract class AbstractLoadingState(AppStateMachine machine, int index) : AbstractAppState(machine, index)
{
    protected IEnumerator<Wait?> WaitForManagers()
    {
        while (!App.Authenticator.IsInitialized) yield return null;
        while (!App.ManagerInitializer.IsInitialized) yield return null;
    }

    /// <summary>Loads the title data, then the player's rows, unless they have been loaded already.</summary>
    protected IEnumerator<Wait?> LoadTables()
    {
        var handler = App.BackEndDataHandler;
        handler.TitleDatabase.LoadTitleData();
        while (!handler.TitleDatabase.IsInitialized) yield return null;
        handler.Load();
        while (!handler.IsLoaded) yield return null;
    }
}

/// <summary>Loads the title data and the player's rows, then all definitions.</summary>
public sealed class LoadGameData(AppStateMachine machine, int index) : AbstractLoadingState(machine, index)
{
    protected override void OnEnter() => StartLoading(App, Load());

    protected override void OnExit() => PingSystem.Ping(this, new GameDataLoadedEvent());

    private IEnumerator<Wait?> Load()
    {
        yield return Wait.For(WaitForManagers());
        yield return Wait.For(LoadTables());
        yield return Wait.For(GameDatabase.Instance.LoadDefinitions(null));
        yield return Wait.For(GameDatabase.Instance.PostProcessDefinitions(null));
        MoveNext();
    }
}

/// <summary>Loads what the player owns, phase by phase.</summary>
public sealed class LoadPlayerData(AppStateMachine machine, int index) : AbstractLoadingState(machine, index)
{
    protected override void OnEnter() => StartLoading(PlayerDatabase.Instance, Load());

    protected override void OnExit() => PingSystem.Ping(this, new PlayerDataLoadedEvent());

    private IEnumerator<Wait?> Load()
    {
        var database = PlayerDatabase.Instance;
        yield return Wait.For(WaitForManagers());
        App.Defaults.EnqueueInternalPolyFills();
        yield return Wait.For(LoadTables());
        yield return Wait.For(database.WaitFactoriesReloadingSavedInstances(null));
        yield return Wait.For(database.WaitFactoriesInternalPolyFill(null));
        yield return Wait.For(database.WaitFactoriesExternalPolyFill(null));
        yield return Wait.For(database.WaitFactoriesPostProcessingInstances(null));
        yield return Wait.For(database.WaitFactoriesCompletingInstances(null));
        MoveNext();
    }
}

/// <summary>Asks modules to load additional data, such as products and push messages, and gives them some real time for it.</summary>
public sealed class LoadExtraData(AppStateMachine machine, int index, float interval) : AbstractAppState(machine, index)
{
    private float _delta;

    public override void Update()
    {
        if (interval > _delta) _delta += Clock.RealDelta;
        else MoveNext();
    }

    protected override void OnEnter()
    {
        _delta = 0;
        PingSystem.Ping(this, new LoadExtraDataEvent());
    }

    protected override void OnExit() { }
}
