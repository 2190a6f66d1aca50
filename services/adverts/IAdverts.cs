namespace Services;

/// <summary>Rewarded adverts.</summary>
public interface IAdverts
{
    /// <summary>Advert that currently covers the game; null for none. The host draws it and handles its close button.</summary>
    IAdvertScreen? Screen { get; }

    void DisableMediation();
    void InitializeAdverts(Action onDone);

    /// <summary>Loads an advert. The callback gets either the advert or an error.</summary>
    void Load(string unitId, Action<IRewardedAdvert?, AdvertError?> onDone);
}

/// <summary>A loaded advert. It can be shown once.</summary>
public interface IRewardedAdvert
{
    /// <summary>Source of the advert, for the log.</summary>
    string ResponseInfo { get; }

    bool CanShow { get; }

    /// <summary>Raised when the advert has closed, with or without a reward.</summary>
    event Action? Closed;

    event Action<AdvertError>? ShowFailed;
    event Action<AdvertRevenue>? Paid;

    void Show(Action onRewardEarned);
    void Destroy();
}

/// <summary>An advert on the screen. A player who closes it before its end gets no reward.</summary>
public interface IAdvertScreen
{
    double SecondsLeft { get; }
    void Close();
}

public sealed record AdvertError(int Code, string Cause, string Domain, string Message);

/// <param name="Micros">Revenue in millionths of the currency's unit.</param>
public sealed record AdvertRevenue(long Micros, string CurrencyCode);
