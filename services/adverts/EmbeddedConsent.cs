/*
 * Answers all three consent requests in the same way: the fault is taken at the call, and a later
 * poll delivers the result.
 */
namespace Services;

/// <summary>Consent for the simulated adverts. They collect no data, so the player isn't asked.</summary>
internal sealed class EmbeddedConsent(AnswerQueue answers, Faults faults) : IConsent
{
    public bool CanRequestAds { get; private set; }
    public bool IsPrivacyOptionsRequired => false;

    public void UpdateConsentInfo(Action<string?> onDone) => Answer(nameof(UpdateConsentInfo), onDone);
    public void LoadAndShowConsentFormIfRequired(Action<string?> onDone) => Answer(nameof(LoadAndShowConsentFormIfRequired), onDone);
    public void ShowPrivacyOptionsForm(Action<string?> onDone) => Answer(nameof(ShowPrivacyOptionsForm), onDone);

    private void Answer(string operation, Action<string?> onDone)
    {
        string? error = faults.TakeAnswer(operation)?.Message;
        answers.Add(() =>
        {
            // One success is enough, and a later error doesn't withdraw it. The flag is set before
            // the callback, which can rely on it.
            CanRequestAds |= error == null;
            onDone(error);
        }, faults.TakeDelay(operation));
    }
}
