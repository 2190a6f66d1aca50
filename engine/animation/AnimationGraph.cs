/*
 * Turns a controller's authored names into indexes and references, so that animators sharing it
 * need not resolve them while playing. The constructor's order matters: parameters come first,
 * because conditions look them up, then layers, whose states hand out slot numbers for the values
 * their tracks move, and the slot list last. Doubled parameters and unknown names in transitions
 * throw a FormatException during construction. Parameter values and playback times live in the
 * animators, not here.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>An <see cref="AnimationController"/> prepared to run: names are resolved once for all animators that share it.</summary>
internal sealed partial class AnimationGraph
{
    private readonly string _id;
    private readonly Dictionary<int, int> _parameterIndex = [];
    private readonly Dictionary<(string Target, string Member), int> _slotIndex = [];

    public AnimationGraph(AnimationController controller)
    {
        _id = controller.Id;
        Parameters = [.. controller.Parameters];
        for (int i = 0; i < Parameters.Length; i++)
            if (!_parameterIndex.TryAdd(Animator.HashOf(Parameters[i].Name), i)) throw Fault($"has two parameters \"{Parameters[i].Name}\"");
        // Layers without states are dropped, so AnimatorLayer can start in the first state; layer
        // indexes count only those that remain. ToArray runs the query now, which hands out the
        // slot numbers that the next line reads.
        Layers = controller.Layers.Where(l => l.States.Count > 0).Select(ReadLayer).ToArray();
        // Sorted by number, so that a slot's position here equals the number that states hold.
        Slots = [.. _slotIndex.OrderBy(p => p.Value).Select(p => p.Key)];
    }

    public AnimationParameter[] Parameters { get; }

    public Layer[] Layers { get; }

    /// <summary>Every value that any clip moves: the object's path and the property's name.</summary>
    public (string Target, string Member)[] Slots { get; }

    public int FindParameter(int hash) => _parameterIndex.GetValueOrDefault(hash, -1);

    private Layer ReadLayer(AnimationLayer layer)
    {
        // All states must exist before transitions are read, because one may lead to a later state
        // or back to its own.
        var states = layer.States.Select(s => new State(s, this)).ToArray();
        foreach (var state in states) state.Transitions = ReadTransitions(state.Source.Transitions, states);
        return new Layer(states, ReadTransitions(layer.Transitions, states));
    }

    /// <summary>
    /// The conditions between commas must all hold; an empty text gives none, so that the
    /// transition holds whatever the parameters are.
    /// </summary>
    private Transition[] ReadTransitions(List<AnimationTransition> transitions, State[] states) => transitions.Select(t => new Transition(
        Array.Find(states, s => s.Source.Name == t.To) ?? throw Fault($"leads to the unknown state \"{t.To}\""),
        t.When.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(ReadCondition).ToArray(),
        t.AtEnd)).ToArray();

    /// <summary>
    /// "!grounded" becomes Equal 0, "speed &gt;= 0.5" becomes AtLeast 0.5, and a bare "jump"
    /// becomes NotEqual 0. Only the bare form on a trigger uses it up.
    /// </summary>
    private Condition ReadCondition(string text)
    {
        var parts = ConditionForm().Match(text).Groups;
        string name = parts["name"].Value, sign = parts["sign"].Value;
        int parameter = FindParameter(Animator.HashOf(name));
        if (parameter < 0) throw Fault($"asks for the unknown parameter \"{name}\"");
        if (parts["not"].Length > 0) return new Condition(parameter, Comparison.Equal, 0, false);
        if (sign == "") return new Condition(parameter, Comparison.NotEqual, 0, Parameters[parameter].Kind == ParameterKind.Trigger);
        return new Condition(parameter, sign switch
        {
            "<" => Comparison.Less,
            "<=" => Comparison.AtMost,
            ">" => Comparison.More,
            ">=" => Comparison.AtLeast,
            "!=" => Comparison.NotEqual,
            _ => Comparison.Equal,
        }, double.Parse(parts["value"].Value, CultureInfo.InvariantCulture), false);
    }

    private int SlotOf(AnimationTrack track)
    {
        var key = (track.Target, track.Member);
        // The count before adding is the new number, starting at 0. Tracks of different states or
        // layers that move the same value share one slot.
        if (!_slotIndex.TryGetValue(key, out int slot)) _slotIndex.Add(key, slot = _slotIndex.Count);
        return slot;
    }

    /// <summary>
    /// If the comparison doesn't fit, as in "speed &gt; fast", the whole text becomes the name,
    /// which ReadCondition then looks up as a parameter.
    /// </summary>
    [GeneratedRegex(@"^(?<not>!)?\s*(?<name>.*?)\s*((?<sign><=|>=|==|!=|=|<|>)\s*(?<value>-?[0-9.]+))?$")]
    private static partial Regex ConditionForm();

    private FormatException Fault(string what) => new($"The animation controller {_id} {what}");

    internal sealed record Layer(State[] States, Transition[] FromAny)
    {
        public State? Find(int hash)
        {
            foreach (var state in States)
                if (state.Hash == hash) return state;
            return null;
        }
    }

    internal sealed class State(AnimationState source, AnimationGraph graph)
    {
        public AnimationState Source => source;
        public int Hash { get; } = Animator.HashOf(source.Name);
        public float Length { get; } = source.Clip?.Length ?? 0;
        /// <summary>
        /// A clip of length 0 doesn't count as looping, because AnimatorLayer divides by the length
        /// of looping states.
        /// </summary>
        public bool Loops { get; } = source.Clip is { Loops: true, Length: > 0 };
        public AnimationEvent[] Events { get; } = source.Clip?.Events.OrderBy(e => e.At).ToArray() ?? [];
        public AnimationTrack[] Tracks { get; } = source.Clip?.Tracks.ToArray() ?? [];

        /// <summary>Index in <see cref="AnimationGraph.Slots"/> of the value that each track moves.</summary>
        public int[] Slots { get; } = source.Clip?.Tracks.Select(graph.SlotOf).ToArray() ?? [];

        public Transition[] Transitions { get; set; } = [];
    }

    internal sealed record Transition(State To, Condition[] Conditions, bool AtEnd);

    internal enum Comparison
    {
        Less,
        AtMost,
        Equal,
        NotEqual,
        AtLeast,
        More,
    }

    internal readonly record struct Condition(int Parameter, Comparison Comparison, double Value, bool UsesUpTrigger)
    {
        public bool Holds(double value) => Comparison switch
        {
            Comparison.Less => value < Value,
            Comparison.AtMost => value <= Value,
            Comparison.Equal => value == Value,
            Comparison.NotEqual => value != Value,
            Comparison.AtLeast => value >= Value,
            _ => value > Value,
        };
    }
}
