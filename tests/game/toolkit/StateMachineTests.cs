/*
 * Checks in which order a StateMachine calls its states. Each State writes its callback and id
 * into the list _calls that the test hands it, and Calls joins them into one text to compare. Use
 * has to run before SetState, since it gives the machine its states.
 */
using Corvane.EngineTools.FiniteStateMachine;

namespace Tests.Toolkit;

public sealed class StateMachineTests
{
    private readonly List<string> _calls = [];
    private readonly Machine _machine = new();

    [Fact]
    public void Leaves_and_enters_in_order_also_the_state_it_is_in()
    {
        Use("A", "B");
        _machine.SetState("A");
        _machine.Update();
        // An unknown id adds no call and A stays current, so the next SetState exits and enters
        // it.
        _machine.SetState("missing");
        _machine.SetState("A");
        _machine.SetState("B");
        _machine.FixedUpdate();
        Assert.Equal("enter A, update A, exit A, enter A, exit A, enter B", Calls());
    }

    [Fact]
    public void Of_two_states_with_one_id_the_last_stays()
    {
        Use("A", "A");
        _machine.SetState("A");
        Assert.Equal("enter A, exit A, enter A", Calls());
        Assert.Same(_machine.AvailableStates[1], _machine.CurrentState);
    }

    [Fact]
    public void Stopping_and_disposing_leave_no_state_properly()
    {
        Use("A", "B");
        _machine.SetState("A");
        // Neither Stop nor Dispose calls Exit, and the Update after Stop reaches no state. Dispose
        // goes through both states, though only A was entered.
        _machine.Stop();
        _machine.Update();
        _machine.Dispose();
        _machine.SetState("A");
        Assert.Equal("enter A, dispose A, dispose B", Calls());
    }

    private void Use(params string[] ids) => _machine.InitializeStates(ids.Select((id, i) => new State(id, i, _calls)));

    private string Calls() => string.Join(", ", _calls);

    private sealed class Machine : StateMachine;

    private sealed class State(string id, int index, List<string> calls) : StateMachine.State
    {
        public override string Id => id;
        public override int Index => index;
        public override void Enter() => calls.Add("enter " + id);
        public override void Update() => calls.Add("update " + id);
        public override void Exit() => calls.Add("exit " + id);
        public override void Dispose() => calls.Add("dispose " + id);
    }
}
