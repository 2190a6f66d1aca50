/*
 * Simulates one rewarded advert that runs for a fixed number of polled seconds. Show takes the
 * Screen slot that all adverts share and queues Finish, which pays and rewards only if this advert
 * still holds the slot. Closing or destroying it earlier frees the slot, so the queued Finish then
 * does nothing.
 */
namespace Services;

internal sealed class EmbeddedAdvert(EmbeddedAdverts adverts, AnswerQueue answers, Faults faults) : IRewardedAdvert, IAdvertScreen
{
    private const double ScreenSeconds = 5;
    private const long RevenueMicros = 1000;

    private bool _isUsed;
    private double _endsAt;

    public event Action? Closed;
    public event Action<AdvertError>? ShowFailed;
    public event Action<AdvertRevenue>? Paid;

    public string ResponseInfo => "embedded";
    public bool CanShow => !_isUsed && adverts.Screen == null;
    public double SecondsLeft => Math.Max(0, _endsAt - answers.PolledSeconds);

    public void Show(Action onRewardEarned)
    {
        // A fault is taken only if the advert can be shown, so a refused call leaves it for a
        // later one.
        var error = CanShow ? EmbeddedAdverts.ErrorOf(faults.TakeAnswer(nameof(Show))) : new AdvertError(0, "", "embedded", "The advert can't be shown.");
        _isUsed = true;
        if (error != null)
        {
            answers.Add(() => ShowFailed?.Invoke(error));
            return;
        }
        _endsAt = answers.PolledSeconds + ScreenSeconds;
        adverts.Screen = this;
        answers.Add(() => Finish(onRewardEarned), ScreenSeconds);
    }

    public void Close()
    {
        if (adverts.Screen != this)
            return;
        // The slot is freed before Closed is raised, so a handler can already show another advert.
        adverts.Screen = null;
        Closed?.Invoke();
    }

    public void Destroy()
    {
        _isUsed = true;
        if (adverts.Screen == this)
            adverts.Screen = null;
    }

    private void Finish(Action onRewardEarned)
    {
        if (adverts.Screen != this)
            return;
        Paid?.Invoke(new AdvertRevenue(RevenueMicros, "USD"));
        onRewardEarned();
        Close();
    }
}
