namespace Services;

/// <summary>Rewarded adverts.</summary>
public interface IAdverts
{
    /// <summary>The advert that covers the game right now; the host draws it and takes its close button.</summary>
    IAdvertScreen? Screen { get; }

    void DisableMediation();
    void InitializeAdverts(Action onDone);

    /// <summary>Gives an advert or an error, never both.</summary>
    void Load(string unitId, Action<IRewardedAdvert?, AdvertError?> onDone);
}

/// <summary>A loaded advert. It can be shown once.</summary>
public interface IRewardedAdvert
{
    /// <summary>Where the advert comes from, for the log.</summary>
    string ResponseInfo { get; }

    bool CanShow { get; }

    /// <summary>The screen has gone, with or without a reward.</summary>
    event Action? Closed;

    event Action<AdvertError>? ShowFailed;
    event Action<AdvertRevenue>? Paid;

    void Show(Action onRewardEarned);
    void Destroy();
}

/// <summary>An advert on screen. Whoever closes it before the end gets no reward.</summary>
public interface IAdvertScreen
{
    double SecondsLeft { get; }
    void Close();
}

public sealed record AdvertError(int Code, string Cause, string Domain, string Message);

/// <param name="Micros">Millionths of the currency's unit.</param>
public sealed record AdvertRevenue(long Micros, string CurrencyCode);
