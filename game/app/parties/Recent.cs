namespace Stellan.Beta;

/// <summary>What takes long to find out, while pages ask for it many times at once and gold comes with every foe: an answer counts for a few seconds.</summary>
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
