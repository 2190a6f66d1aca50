namespace Services;

/// <summary>The player's agreement to personal adverts. Callbacks get an error's message, or null.</summary>
public interface IConsent
{
    bool CanRequestAds { get; }

    /// <summary>Whether the settings must offer <see cref="ShowPrivacyOptionsForm"/>.</summary>
    bool IsPrivacyOptionsRequired { get; }

    void UpdateConsentInfo(Action<string?> onDone);
    void LoadAndShowConsentFormIfRequired(Action<string?> onDone);
    void ShowPrivacyOptionsForm(Action<string?> onDone);
}
