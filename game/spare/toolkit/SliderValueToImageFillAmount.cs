/// <summary>Fills a picture according to a slider's value. The slider's lowest value counts as 0.</summary>
public sealed class SliderValueToImageFillAmount : Component
{
    /// <summary>Whether there is a slider.</summary>
    [Authored] public bool hasSlider;

    /// <summary>The slider whose value is shown.</summary>
    [Authored(Required = true)] public ProgressBar slider;

    /// <summary>Whether there is a picture.</summary>
    [Authored] public bool hasImage;

    /// <summary>The picture that is filled.</summary>
    [Authored] public Image? image;

    protected override void OnLateFrame()
    {
        if (hasSlider && hasImage) image!.FillAmount = slider.Value / slider.Max;
    }
}
