namespace Stellan.Beta;

/// <summary>
/// Keeps a slowly computed value for a few seconds, because pages read it many times at once and the purse changes with every foe.
/// </summary>
internal sealed class Recent<T> where T : class
{
    private const double SecondsKept = 3;

    private readonly Func<T> _find;
    private T? _found;
    private double _keptUntil;

    public Recent(Func<T> find)
    {
        _find = find;
        World.Resetting += Forget;
    }

    public T Value
    {
        get
        {
            if (_found == null || Clock.RealSeconds >= _keptUntil) (_found, _keptUntil) = (_find(), Clock.RealSeconds + SecondsKept);
            return _found;
        }
    }

    public void Forget() => _found = null;
}
