/// <summary>Keeps a picture filled as far as a slider stands. The slider's lower end counts as 0.</summary>
public sealed class SliderValueToImageFillAmount : Component
{
    /// <summary>There is a slider.</summary>
    [Authored] public bool hasSlider;

    /// <summary>Whose value is shown.</summary>
    [Authored(Required = true)] public ProgressBar slider;

    /// <summary>There is a picture.</summary>
    [Authored] public bool hasImage;

    /// <summary>What is filled.</summary>
    [Authored] public Image? image;

    protected override void OnLateFrame()
    {
        if (hasSlider && hasImage) image!.FillAmount = slider.Value / slider.Max;
    }
}
