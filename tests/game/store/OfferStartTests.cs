using Scenes.Game;

namespace Tests.Store;

/// <summary>Offers that begin with events of the player's story.</summary>
public sealed class OfferStartTests : StoreTest
{
    protected override bool HasGoals => true;

    private static ProjectManager.GuideModule Guide => ProjectManager.I.Guide;

    [Fact]
    public void Whoever_is_found_at_the_forge_brings_an_offer_once_he_has_been_seen()
    {
        Play();
        GoTo("FireTalk");
        Follow(static () => World.Find<UIDialogueOverlay>() == null);
        Guide.Current!.Invoke();
        Follow(static () => World.Find<UIGrantOverlay>() != null);
        Assert.Equal((true, false), (CharacterFactory.Instance.Instances.ContainsKey("Karrog"), Offer("Scholar").IsActive));
        CloseRewards();
        Until(static () => Offer("Scholar").IsActive);
        Offer("Scholar").OpenPopup();
        Run(1);
        Assert.Equal("Karrog", Popup<UIPopupDetailPopup>().Owner.AllBelow<CharacterContextHolder>(false)[0].Definition?.Id);
    }

    /// <summary>He may come by luck long before, when nobody needs his books.</summary>
    [Fact]
    public void Whoever_came_early_brings_no_offer_before_his_time()
    {
        Play();
        GameScene.Own("Karrog");
        foreach (var (goal, isMeant) in new[] { ("SoftSoles", false), ("FireTalk", true) })
        {
            GoTo(goal);
            Follow(static () => World.Find<UIDialogueOverlay>() == null);
            WrapperExtensions.Grant([new CurrencyWrapper("Rune", 1)], null, null);
            UntilOpen<UIGrantOverlay>();
            CloseRewards();
            Run(1);
            Assert.Equal(isMeant, Offer("Scholar").IsActive);
        }
    }

    [Fact]
    public void Guests_who_were_called_for_a_goal_bring_an_offer_when_it_is_complete()
    {
        Play();
        GoTo("DustedChairs");
        Guide.Current!.Achieve();
        Run(1);
        Assert.False(Offer("Host").IsActive);
        Guide.Current!.Complete();
        Until(static () => Offer("Host").IsActive);
    }

    [Fact]
    public void The_first_lane_that_is_sent_to_the_canyon_brings_an_offer_once()
    {
        Play();
        GameScene.Send("Lane0", "AmberOrchard", 0, "Bram");
        Assert.False(Offer("Traveller").IsActive);
        GameScene.Send("Lane0", "EchoCanyon", 0);
        Assert.True(Offer("Traveller").IsActive);
        Offer("Traveller").Invalidate();
        GameScene.Send("Lane0", "EchoCanyon", 1);
        Restart(FirstDay.AddMonths(1));
        Play();
        Assert.Equal((false, 1), (Offer("Traveller").IsActive, Offer("Traveller").InvokeCount));
    }

    private static void GoTo(string goal) => Guide.GoTo(SettingHub.I.Guide[goal]);

    /// <summary>Skips what is said and shown until the condition is true.</summary>
    private static void Follow(Func<bool> isThere)
    {
        Touch();
        Until(() =>
        {
            World.Find<UIDialogueOverlay>()?.OnSkip();
            World.Find<UISummonDisplay>()?.Escape();
            World.Find<UIStampPopup>()?.Escape();
            return isThere();
        }, 30);
    }
}
