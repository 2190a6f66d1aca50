namespace Tests.Start;

public sealed class FirstPlayTests : GameTest
{
    private const double SecondsToSee = 0.9;

    protected override bool HasGoals => true;

    [Fact]
    public void Whoever_skips_the_story_sees_home_before_anybody_speaks_there()
    {
        BeginStory();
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

    [Fact]
    public void A_page_that_has_just_turned_by_itself_is_not_turned_again_but_skipping_is_heard()
    {
        const double PageSeconds = 5;
        var story = BeginStory();
        Until(() => story.timeline.Time >= PageSeconds);
        Tap("Next");
        Assert.InRange(story.timeline.Time, PageSeconds, PageSeconds + 0.5);
        Tap("Skip");
        Until(() => !story.Exists);
    }

    private static FablewickAppIntro BeginStory()
    {
        Preferences.SetInt("IntroPlayCount", 0);
        Until(static () => App.HasSingleton && App.Instance.IsReady && World.Find("Touch") != null);
        Tap("Touch");
        Until(static () => World.Find<FablewickAppIntro>() != null);
        return World.Find<FablewickAppIntro>()!;
    }
}
