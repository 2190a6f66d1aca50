using Wendmoor.Fablewick.BackEndSingletons;

namespace Stellan.Beta;

/// <summary>
/// Gives whatever the player claims or buys: checks it, takes the price, marks it as taken, gives the goods, saves, and only then shows
/// them. Price, mark and goods change within one call and are saved together, so that nothing is lost or given twice after a second click,
/// a failure or a crash.
/// </summary>
public sealed class Bargain
{
    /// <summary>Returns whether it is still available. If not, tells the player the reason.</summary>
    public Func<bool> Test { get; init; } = static () => true;

    /// <summary>The price; empty if it has been earned.</summary>
    public CurrencyExpression[] Price { get; init; } = [];

    /// <summary>Marks it as taken, so that the next <see cref="Test"/> fails. Left out if it can be taken again at once.</summary>
    public Action? Mark { get; init; }

    /// <summary>The goods; empty if only the mark changes.</summary>
    public List<AbstractWrapper?> Goods { get; init; } = [];

    /// <summary>Called when all goods have been given, before they are saved.</summary>
    public Action? OnGiven { get; init; }

    /// <summary>Called when the player has closed the last screen that shows the goods, or after saving if there are none.</summary>
    public Action? OnSeen { get; init; }

    /// <summary>
    /// Condition for showing the goods, if another screen has to open first. They are given and saved without waiting for it.
    /// </summary>
    public Func<bool>? MayShow { get; init; }

    /// <summary>Whether the player doesn't know the goods yet. They are then revealed one after the other, like summoned heroes.</summary>
    public bool IsFind { get; init; }

    /// <summary>Starts the exchange. Returns false, without any change, if it isn't available or the player can't pay.</summary>
    public bool Begin()
    {
        if (!Test()) return false;
        if (!Payment.TryPay(out string message, [.. Price.Select(static p => (p.Currency, p.ValueFiltered))]))
        {
            UIMessageOverlay.ShowRefusal(message);
            return false;
        }
        Mark?.Invoke();
        if (Goods.Count > 0) WrapperExtensions.Grant(Goods, OnGiven, (Price.Length > 0 ? IgnoreLateClicks() : null) + OnSeen, alwaysSaves: true, MayShow, IsFind);
        else
        {
            OnGiven?.Invoke();
            BackEndTransactionManager.Instance.FlushAll(_ => OnSeen?.Invoke());
        }
        return true;
    }

    /// <summary>
    /// Returns what to call when the player has seen what was bought on the page that is open now. Players who are still clicking then mean
    /// the screens that have shown the goods. They don't want to pay again.
    /// </summary>
    internal static Action IgnoreLateClicks()
    {
        var page = ProjectManager.I.UI.FindOpen<AbstractUICanvas>();
        return () =>
        {
            if (page is { Exists: true }) Pointer.IgnoreLate(page.Owner);
        };
    }

    /// <summary>Shows an advert first, and starts the exchange when it has been watched to its end.</summary>
    /// <param name="hostType">Type of what the advert pays for, as named in the reports.</param>
    /// <param name="hostId">Id of what the advert pays for.</param>
    public void BeginAfterAdvert(string hostType, string hostId)
    {
        if (Test()) ProjectManager.I.Advertisement.PlayFor(hostType, hostId, Begin);
    }
}
