using Wendmoor.Fablewick.BackEndSingletons;

namespace Stellan.Beta;

/// <summary>
/// The road of whatever is claimed or bought: tested, paid, marked as taken, given, saved, and only then shown. Price,
/// mark and goods change within one call and leave in one flush, so that no tap, failure or kill in between loses or
/// doubles anything.
/// </summary>
public sealed class Bargain
{
    /// <summary>Whether it can still be had. It tells the player why not.</summary>
    public Func<bool> Test { get; init; } = static () => true;

    /// <summary>All that it costs; empty for what was earned.</summary>
    public CurrencyExpression[] Price { get; init; } = [];

    /// <summary>Writes down that it was taken: the next test has to know. Left out for what can be had again at once.</summary>
    public Action? Mark { get; init; }

    /// <summary>What comes for it; empty when the mark is all that changes.</summary>
    public List<AbstractWrapper?> Goods { get; init; } = [];

    /// <summary>Runs when all was given, before it is saved.</summary>
    public Action? OnGiven { get; init; }

    /// <summary>Runs when the player has closed the last screen that shows it; without goods when it is saved.</summary>
    public Action? OnSeen { get; init; }

    /// <summary>Holds back the first screen that shows it, for what opens before: everything is given and saved by then.</summary>
    public Func<bool>? MayShow { get; init; }

    /// <summary>The player learns only now what the goods are: they are revealed one after the other, as heroes are that were called.</summary>
    public bool IsFind { get; init; }

    /// <summary>False when it can't be had or paid: then nothing has changed.</summary>
    public bool Begin()
    {
        if (!Test()) return false;
        if (!Payment.TryPay(out string message, [.. Price.Select(static p => (p.Currency, p.ValueFiltered))]))
        {
            UIMessageOverlay.ShowRefusal(message);
            return false;
        }
        Mark?.Invoke();
        if (Goods.Count > 0) WrapperExtensions.Grant(Goods, OnGiven, OnSeen, alwaysSaves: true, MayShow, IsFind);
        else
        {
            OnGiven?.Invoke();
            BackEndTransactionManager.Instance.FlushAll(_ => OnSeen?.Invoke());
        }
        return true;
    }

    /// <summary>The same when an advert has been watched to its end.</summary>
    /// <param name="hostType">What the advert paid for, as the reports know it.</param>
    /// <param name="hostId">Which of its kind.</param>
    public void BeginAfterAdvert(string hostType, string hostId)
    {
        if (Test()) ProjectManager.I.Advertisement.PlayFor(hostType, hostId, Begin);
    }
}
