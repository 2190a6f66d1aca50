/*
 * Covers the first start of the game, from the touch on the title to the story and on to the home
 * screen. Setting IntroPlayCount to 0 makes the story play, and the tests then tap Next or Skip at
 * chosen times of its timeline. The recurring question is whether a tap right after a page has
 * turned by itself is ignored, while skipping still works.
 */
namespace Tests.Start;

public sealed class FirstPlayTests : GameTest
{
    private const double SecondsToSee = 0.9, PageSeconds = 10;

    protected override bool HasGoals => true;

    /// <summary>The pages of the story turn by themselves every ten seconds.</summary>
    [Theory]
    [InlineData(0.3)]
    [InlineData(10.1)]
    [InlineData(30.4)]
    public void The_story_can_be_skipped_at_any_moment_but_no_page_is_turned_twice(double moment)
    {
        Preferences.SetInt("IntroPlayCount", 0);
        Until(static () => App.HasSingleton && App.Instance.IsReady && World.Find("Touch") != null);
        Tap("Touch");
        Until(static () => World.Find<FablewickAppIntro>() != null);
        var story = World.Find<FablewickAppIntro>()!;
        // The latest moment is 30.4 seconds, so the wait is allowed 40.
        Until(() => story.timeline.Time >= moment, 40);
        // The other two moments lie just after a page has turned by itself. Next must then leave
        // the timeline where it is, instead of jumping ahead a page.
        if (moment > PageSeconds)
        {
            Assert.True(Pointer.Tap(World.Find("Next")!));
            Run(0.1);
            Assert.InRange(story.timeline.Time, moment, moment + 0.3);
        }
        Assert.True(Pointer.Tap(World.Find("Skip")!));
        Run(0.2);
        Assert.Equal(1, AbstractHalcyteIntroPlayer.IntroPlayCount);
    }

    [Fact]
    public void Whoever_skips_the_story_sees_home_before_anybody_speaks_there()
    {
        BeginStory();
        Tap("Skip");
        double seenAt = 0;
        Until(() =>
        {
            // Renewed on every poll, so in the end it holds the last time the title was seen.
            // Speech must begin at least 0.9 seconds later.
            if (World.Find<UITitleWindow>() != null) seenAt = Clock.RealSeconds;
            return World.Find<UIDialogueOverlay>() != null;
        });
        Assert.InRange(Clock.RealSeconds - seenAt, SecondsToSee, double.MaxValue);
        Assert.True(UIToursWindow.IsFilled);
    }

    [Fact]
    public void A_page_that_has_just_turned_by_itself_is_not_turned_again_but_skipping_is_heard()
    {
        var story = BeginStory();
        Until(() => story.timeline.Time >= PageSeconds, 2 * PageSeconds);
        Tap("Next");
        // A second turn would put the timeline at about 20 seconds, far outside this range.
        Assert.InRange(story.timeline.Time, PageSeconds, PageSeconds + 0.5);
        Tap("Skip");
        Until(() => !story.Exists);
    }

    /// <summary>
    /// The title can only be touched once the app is ready, so both are awaited before the tap that
    /// starts the story.
    /// </summary>
    private static FablewickAppIntro BeginStory()
    {
        Preferences.SetInt("IntroPlayCount", 0);
        Until(static () => App.HasSingleton && App.Instance.IsReady && World.Find("Touch") != null);
        Tap("Touch");
        Until(static () => World.Find<FablewickAppIntro>() != null);
        return World.Find<FablewickAppIntro>()!;
    }
}
