/*
 * Loads simulated adverts and holds the single Screen slot that limits them to one at a time.
 * Results are decided at the call, but the callbacks run in a later poll.
 */
namespace Services;

/// <summary>Simulated adverts: a screen that closes by itself after some seconds.</summary>
internal sealed class EmbeddedAdverts(AnswerQueue answers, Faults faults) : IAdverts
{
    public IAdvertScreen? Screen { get; set; }

    public void DisableMediation() { }

    public void InitializeAdverts(Action onDone) => answers.Add(onDone, faults.TakeDelay(nameof(InitializeAdverts)));

    public void Load(string unitId, Action<IRewardedAdvert?, AdvertError?> onDone)
    {
        var error = ErrorOf(faults.TakeAnswer(nameof(Load)));
        var advert = error == null ? new EmbeddedAdvert(this, answers, faults) : null;
        answers.Add(() => onDone(advert, error), faults.TakeDelay(nameof(Load)));
    }

    /// <summary>
    /// Null means that no fault was queued. A status code of "503" becomes 503, and one that isn't
    /// a number becomes 0.
    /// </summary>
    public static AdvertError? ErrorOf(BackendReturnObject? failure) => failure == null
        ? null
        : new AdvertError(int.TryParse(failure.StatusCode, out int code) ? code : 0, failure.ErrorCode, "embedded", failure.Message);
}
