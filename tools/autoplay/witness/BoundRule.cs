using Stellan.DataBind;

namespace Autoplay;

/// <summary>Checks that everything a screen shows of the game's data is up to date, and therefore the same in all places.</summary>
public sealed class BoundRule(Witness witness) : Rule(witness)
{
    private const double SecondsBetweenReadings = 2;

    /// <summary>
    /// Current values of what was shown wrongly at the last reading. Only those that are still the same at the next reading are reported,
    /// because values that change all the time are drawn a moment later.
    /// </summary>
    private Dictionary<(AbstractContext, string), object?> _stale = [];

    private double _readAt;

    public override void Begin() => (_stale, _readAt) = ([], 0);

    public override void Look()
    {
        // While the load layer is open, the game still waits for an answer, so the server may know more than the screen.
        if (Clock.RealSeconds < _readAt + SecondsBetweenReadings || UILoadOverlay.I is { IsActive: true }) return;
        _readAt = Clock.RealSeconds;
        var stale = new Dictionary<(AbstractContext, string), object?>();
        foreach (var view in Witness.Top?.Owner.AllBelow<ContextFollower>(false) ?? [])
        {
            if (view.contextHolder?.Context is not { } context) continue;
            foreach (string key in KeysOf(view))
            {
                if (!context.IsStale(key, out object? shown, out object? now) || !stale.TryAdd((context, key), now)) continue;
                if (_stale.TryGetValue((context, key), out object? before) && Equals(before, now))
                    Tell($"{view.Owner.Path} shows {key} of {context.GetType().Name} {context.ID} as {shown}; it is {now}");
            }
        }
        _stale = stale;
    }

    private static IEnumerable<string> KeysOf(ContextFollower view) => view switch
    {
        AbstractSetter setter => [setter.key],
        GameObjectFirstTrueSetter setter => setter.choices.Select(static c => GameObjectFirstTrueSetter.NameOf(c.key)),
        _ => [],
    };
}
