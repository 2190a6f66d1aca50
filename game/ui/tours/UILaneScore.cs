namespace Stellan.Beta;

/// <summary>
/// Replaces a lane's level for a while after its party has become stronger, and counts up by how much. Doesn't appear if the score is only
/// higher because the party is worth more at another level. Inactive while hidden, so that it costs no time.
/// </summary>
public sealed class UILaneScore : AbstractCountingSetter
{
    private const float SecondsShown = 2.5f;

    /// <summary>Plays the light effect with "Invoke Trigger" when the score has risen.</summary>
    [Authored(Required = true)] public Animator light;

    /// <summary>Shown while the score is hidden.</summary>
    [Authored] public SceneObject[] usual = [];

    private int _first, _battleScore;
    private bool _hasGrown;
    private float _secondsLeft;

    protected override string Write(int number) => Localization.Get("Heroes.LevelGain", $"{number - _first:N0}");

    protected override void OnValueChanged(object? from, object? to)
    {
        int before = _battleScore;
        _battleScore = ((GameSlotContext)contextHolder!.Context!).Progress.BattleScore;
        _hasGrown = _battleScore > before;
        base.OnValueChanged(from, to);
    }

    protected override void OnRise(int from, int to)
    {
        if (!_hasGrown || !Owner.Parent!.IsActive) return;
        if (!Owner.ActiveSelf)
        {
            _first = from;
            reference!.Text = Write(from);
            Show(true);
        }
        _secondsLeft = SecondsShown;
        light.SetTrigger("Invoke Trigger");
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (IsDone && (_secondsLeft -= Clock.RealDelta) <= 0) Show(false);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Show(false);
    }

    private void Show(bool value)
    {
        Owner.ActiveSelf = value;
        foreach (var other in usual) other.ActiveSelf = !value;
    }
}
