/*
 * Creates the start-up states and moves through them: Begin enters the first, and each state calls
 * MoveNext with its own index when its work is done.
 */
using Corvane.EngineTools.FiniteStateMachine;

namespace Corvane.Halcyte.AppStates;

/// <summary>State machine of the start-up. It runs through its states in order and stays in the last one.</summary>
public sealed class AppStateMachine : StateMachine
{
    private const float ExtraDataSeconds = 1;
    private const float TourDelaySeconds = 0.4f;

    public AppStateMachine(App app)
    {
        App = app;
        // The index given to each state must equal its place in this list, because MoveNext looks
        // up the successor at index + 1.
        InitializeStates(
        [
            new AppStart(this, 0),
            new ValidateServer(this, 1),
            new ValidateAgreements(this, 2),
            new Authenticate(this, 3),
            new LoadManager(this, 4),
            new LoadGameData(this, 5),
            new LoadPlayerData(this, 6),
            new LoadExtraData(this, 7, ExtraDataSeconds),
            new AppReady(this, 8),
            new AppPlaying(this, 9, TourDelaySeconds),
        ]);
    }

    public App App { get; }

    public void Begin() => SetState(AvailableStates[0].Id);

    public void MoveNext(int currentIndex)
    {
        // In the last state the call has no effect.
        if (currentIndex + 1 < AvailableStates.Count) SetState(AvailableStates[currentIndex + 1].Id);
    }
}
