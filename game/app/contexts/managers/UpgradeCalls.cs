namespace Stellan.DataBind;

/// <summary>Looks now and then which ways to rise call the player: prices, parties and levels all have a say, and none of them tells.</summary>
/// <param name="ways">How many there are.</param>
/// <param name="look">Whether one of them, by its number, is of use now.</param>
/// <param name="onChanged">Runs after a look that found something else than the one before.</param>
internal sealed class UpgradeCalls(int ways, Func<int, bool> look, Action onChanged)
{
    private const double SecondsBetweenLooks = 0.5;

    private readonly bool[] _calls = new bool[ways];
    private double _nextLook;

    public bool this[int way] => _calls[way];

    /// <summary>Every frame.</summary>
    public void Update()
    {
        if (Clock.RealSeconds < _nextLook) return;
        _nextLook = Clock.RealSeconds + SecondsBetweenLooks;
        bool hasChanged = false;
        for (int i = 0; i < ways; i++)
        {
            bool calls = look(i);
            hasChanged |= calls != _calls[i];
            _calls[i] = calls;
        }
        if (hasChanged) onChanged();
    }
}
