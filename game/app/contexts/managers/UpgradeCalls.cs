namespace Stellan.DataBind;

/// <summary>Looks now and then how many call the player for each way to rise: prices, parties and levels all have a say, and none of them tells.</summary>
/// <param name="ways">How many there are.</param>
/// <param name="count">For how many one of them, by its number, is of use now.</param>
/// <param name="onChanged">Runs after a look that found others than the one before.</param>
internal sealed class UpgradeCalls(int ways, Func<int, int> count, Action onChanged)
{
    private readonly int[] _counts = new int[ways];
    private readonly Ticker _looks = new(0.5);

    public int this[int way] => _counts[way];

    /// <summary>Every frame.</summary>
    public void Update()
    {
        if (!_looks.Tick()) return;
        bool hasChanged = false;
        for (int i = 0; i < ways; i++)
        {
            int found = count(i);
            hasChanged |= found != _counts[i];
            _counts[i] = found;
        }
        if (hasChanged) onChanged();
    }
}
