namespace Stellan.Beta;

/// <summary>A lesson that consists only of a few lines.</summary>
public sealed class IntroductionTutorialGuideData : AbstractGuideData
{
    /// <summary>The lines that have to be read.</summary>
    [Authored] public List<Dialogue> opening = [];

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new IntroductionTutorialGuide(this, instance);
}

public sealed class IntroductionTutorialGuide(IntroductionTutorialGuideData data, GuideAssetInstance owner) : AbstractGuide(owner)
{
    public override void Activate()
    {
        if (Owner.IsAchieved) GuideComplete();
        else StartText();
    }

    private void StartText() => SettingHub.I.UI.OpenDialogueOverlay(data.opening, () =>
    {
        if (!Owner.IsActive) return;
        Owner.Achieve();
        GuideComplete();
    }, null, () => Owner is { IsActive: true, IsAchieved: false });

    private void GuideComplete() => GuidePointer.Begin(new GuidePointing(TrackerType.GuideComplete) { IsInvitation = true, IsWanted = () => Owner is { IsActive: true, IsComplete: false } });
}
