namespace Services;

/// <summary>The player's consent to personalized adverts. Callbacks get an error message, or null on success.</summary>
public interface IConsent
{
    bool CanRequestAds { get; }

    /// <summary>Whether the settings must offer <see cref="ShowPrivacyOptionsForm"/>.</summary>
    bool IsPrivacyOptionsRequired { get; }

    void UpdateConsentInfo(Action<string?> onDone);
    void LoadAndShowConsentFormIfRequired(Action<string?> onDone);
    void ShowPrivacyOptionsForm(Action<string?> onDone);
}
