namespace Tests.Start;

public sealed class FirstPlayTests : GameTest
{
    private const double SecondsToSee = 0.9;

    protected override bool HasGoals => true;

    [Fact]
    public void Whoever_skips_the_story_sees_home_before_anybody_speaks_there()
    {
        Preferences.SetInt("IntroPlayCount", 0);
        Until(static () => App.HasSingleton && App.Instance.IsReady && World.Find("Touch") != null);
        Tap("Touch");
        Until(static () => World.Find<FablewickAppIntro>() != null);
        Tap("Skip");
        double seenAt = 0;
        Until(() =>
        {
            if (World.Find<UITitleWindow>() != null) seenAt = Clock.RealSeconds;
            return World.Find<UIDialogueOverlay>() != null;
        });
        Assert.InRange(Clock.RealSeconds - seenAt, SecondsToSee, double.MaxValue);
        Assert.True(UIToursWindow.IsFilled);
    }
}
