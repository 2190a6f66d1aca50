using Corvane.EngineTools.FiniteStateMachine;

namespace Corvane.Halcyte.AppStates;

/// <summary>One stretch of start-up; entering and leaving are reported to analytics.</summary>
public abstract class AbstractAppState : StateMachine.State, IPingSender
{
    protected AbstractAppState(AppStateMachine machine, int index)
    {
        (Machine, Index, Id) = (machine, index, GetType().Name);
        ProgressMessageKey = $"Progress.{Id}.Desc";
    }

    public sealed override string Id { get; }

    public sealed override int Index { get; }

    /// <summary>What the title screen shows beside its bar.</summary>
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

    /// <summary>The machine lives as long as the process.</summary>
    public override void Dispose() => throw new NotImplementedException();

    protected abstract void OnEnter();

    protected abstract void OnExit();

    protected void MoveNext() => Machine.MoveNext(Index);

    /// <summary>Runs loading steps on a component. When they fail the game can't go on: the player is told, and the program ends.</summary>
    protected void StartLoading(Component host, IEnumerator<Wait?> steps) => host.StartRoutine(steps, _ => App.OnLoadingFailed());

    private void Report(string step) => App.AnalyticsEventLogger?.SendEventV2(EventData.EventNames.AppState,
    [
        new EventData(EventData.ParamNames.AppStateId, Id),
        new EventData(EventData.ParamNames.Step, step),
    ]);
}
