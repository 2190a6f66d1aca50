namespace Corvane.EngineTools.LocalizationSystem;

/// <summary>Shows the picture that a localised text names.</summary>
public sealed class LocalizeImage : LocalizeComponent<Image>
{
    protected override Image? FindComponent() => Get<Image>();

    protected override void OnLocalize() => Component!.Sprite = Localization.GetLocalizedAsset<Sprite>(this, key);
}

/// <summary>Sets the sound clip that a localised text names.</summary>
public sealed class LocalizeAudioSource : LocalizeComponent<SoundSource>
{
    protected override SoundSource? FindComponent() => Get<SoundSource>();

    protected override void OnLocalize() => Component!.Clip = Localization.Get<SoundClip>(key);
}
