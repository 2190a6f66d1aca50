using Corvane.EngineTools.FiniteStateMachine;

namespace Corvane.Halcyte.AppStates;

/// <summary>One state of the start-up. Entering and leaving it are reported to analytics.</summary>
public abstract class AbstractAppState : StateMachine.State, IPingSender
{
    protected AbstractAppState(AppStateMachine machine, int index)
    {
        (Machine, Index, Id) = (machine, index, GetType().Name);
        ProgressMessageKey = $"Progress.{Id}.Desc";
    }

    public sealed override string Id { get; }

    public sealed override int Index { get; }

    /// <summary>Text key of the message beside the title screen's progress bar.</summary>
    public string ProgressMessageKey { get; }

    protected AppStateMachine Machine { get; }

    protected App App => Machine.App;

    public sealed override void Enter()
    {
        App.Owner.Name = $"App [{Id}]";
        Report(EventData.ParamValues.Enter);
        OnEnter();
    }

    public sealed override void Exit()
    {
        OnExit();
        Report(EventData.ParamValues.Exit);
    }

    public override void Update() { }

    /// <summary>Not supported, because the state machine exists as long as the process.</summary>
    public override void Dispose() => throw new NotImplementedException();

    protected abstract void OnEnter();

    protected abstract void OnExit();

    protected void MoveNext() => Machine.MoveNext(Index);

    /// <summary>Runs loading steps on a component. If they fail, the player is told and the program ends.</summary>
    protected void StartLoading(Component host, IEnumerator<Wait?> steps) => host.StartRoutine(steps, _ => App.OnLoadingFailed());

    private void Report(string step) => App.AnalyticsEventLogger?.SendEventV2(EventData.EventNames.AppState,
    [
        new EventData(EventData.ParamNames.AppStateId, Id),
        new EventData(EventData.ParamNames.Step, step),
    ]);
}
