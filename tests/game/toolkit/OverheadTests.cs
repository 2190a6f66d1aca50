/*
 * Checks what floats over characters in a scene, health bars, chat balloons and damage texts, and
 * also projectiles and particle effects. The tests take instances from banks reached through their
 * Instance, drive them by calls, let time pass with Run and then read sizes, texts and activity.
 * An instance that has been released or has run out goes inactive, and its bank may hand it out
 * again. That is why several tests look at both the callbacks and the state after the end.
 */
using Corvane.EngineTools.GameObjectHelper;

namespace Tests.Toolkit;

public sealed class OverheadTests : WorldTest
{
    /// <summary>
    /// xUnit builds a new object of the class for each test case, so the ViewBanks object is copied
    /// into the world before each body runs. The bodies rely on it when they use a bank's Instance.
    /// </summary>
    public OverheadTests() => Content.Get<SceneObject>("ViewBanks").Copy();

    /// <summary>
    /// The width is the share of the maximum in maximum plus shield: 100 / (100 + 25) = 0.8. The
    /// filling is health over maximum: 50 / 100 = 0.5, held at 1 for 150 of 100. With a maximum of
    /// zero both are 0 instead of a division by zero. In the fourth row the sum is 3,000,000,000,
    /// which doesn't fit an int, so it must be added in a wider type.
    /// </summary>
    [Theory]
    [InlineData(50, 100, 25, 0.8, 0.5)]
    [InlineData(150, 100, 0, 1, 1)]
    [InlineData(0, 0, 0, 0, 0)]
    [InlineData(1_500_000_000, 1_500_000_000, 1_500_000_000, 0.5, 1)]
    [InlineData(100, 100, 0, 1, 1)]
    public void A_shield_narrows_the_bar(int health, int healthMax, int shield, double width, double filled)
    {
        // Without a buffer no spare bars are made while frames run, so the one released below is
        // the one that comes back.
        HealthBarBank.Instance.bufferSize = 0;
        var bar = Bar("PlayerHealthBar");
        bar.UpdateHealthBar(new Client { Health = health, HealthMax = healthMax, Shield = shield });
        Assert.Equal(width, bar.rectTransform!.Transform.Scale.X, 0.0001);
        Assert.Equal(filled, bar.slider!.Amount, 0.0001);
        // The same values are shown again, on a bar that was used before.
        Run();
        bar.Release();
        var again = Bar("PlayerHealthBar");
        Assert.Same(bar, again);
        again.UpdateHealthBar(new Client { Health = health, HealthMax = healthMax, Shield = shield });
        // Tuples compare exactly, so the floats are rounded to four places first.
        Assert.Equal((width, filled), (Math.Round(again.rectTransform!.Transform.Scale.X, 4), Math.Round(again.slider!.Amount, 4)));
    }

    [Fact]
    public void Level_lives_and_their_colour_show_where_there_are_any()
    {
        var bar = Bar("BossHealthBar");
        bar.UpdateHealthBar(new Client { Health = 5, HealthMax = 10, HasLevel = true, Level = 9, HasLives = true, Lives = 5 });
        // Level 9 is shown as 10, so levels count from zero in the data and from one on the bar.
        Assert.Equal(("10", "×5", "5 / 10"), (bar.levelText!.Words, bar.livesText!.Words, bar.healthLabel!.Words));
        Assert.Equal(bar.colorByLives[1], bar.foreground!.Colour);
        // The same bar now gets a client without level or lives, so the containers switched on
        // before have to be switched off again.
        bar.UpdateHealthBar(new Client { Health = 5, HealthMax = 10 });
        Assert.False(bar.levelContainer!.ActiveSelf || bar.livesContainer!.ActiveSelf);
        // Big numbers are shortened, while the 5 and 10 above are written out.
        bar.UpdateHealthBar(new Client { Health = 15_000_000, HealthMax = 2_000_000_000 });
        Assert.Equal("15M / 2B", bar.healthLabel.Words);
    }

    [Fact]
    public void A_balloon_leaves_when_its_time_is_over_and_says_so_once()
    {
        int releases = 0;
        var balloon = ChatBalloonBank.Instance.Get(ChatBalloonBank.Instance.defaultTemplate!, Vector3.Zero, Quaternion.Identity, Vector3.One);
        balloon.InitializeChatBalloon("Hm", 1, () => releases++);
        float narrow = balloon.root!.Size.X;
        Run(0.9);
        // The update swaps text and callback but doesn't start the time anew. The balloon is gone
        // at 1.5 seconds, though a fresh second from 0.9 would last to 1.9. The count ends at 10,
        // not 11, so the first callback is dropped.
        balloon.UpdateChatBalloon("Hm, hm, hm", () => releases += 10);
        Assert.True(balloon.root.Size.X > narrow);
        Run(0.2);
        Assert.Equal((0, true), (releases, balloon.IsLive));
        Run(0.4);
        Assert.Equal((10, false, false), (releases, balloon.IsLive, balloon.Go.IsActive));
        Run(1);
        Assert.Equal(10, releases);
    }

    /// <summary>
    /// The short pause before a balloon appears doesn't shorten the time in which it is visible, because many texts are short.
    /// </summary>
    [Fact]
    public void A_balloon_is_seen_for_its_whole_time()
    {
        var balloon = ChatBalloonBank.Instance.Get(ChatBalloonBank.Instance.defaultTemplate!, Vector3.Zero, Quaternion.Identity, Vector3.One);
        balloon.InitializeChatBalloon("Hm", 0.5f, null);
        double seen = 0;
        // A balloon is already live during the pause, so the loop runs on IsLive but adds time
        // only while the root's owner is active.
        for (; balloon.IsLive; Run(0.05))
            if (balloon.root!.Owner.IsActive) seen += 0.05;
        Assert.InRange(seen, 0.6, 0.75);
    }

    /// <summary>A text in the sky or the speaker's death may follow in the next frame. The balloon must not flash up then.</summary>
    [Theory]
    [InlineData(0.1, false)]
    [InlineData(0.3, true)]
    public void Whoever_is_hushed_at_once_has_said_nothing(double seconds, bool isSeen)
    {
        var balloon = ChatBalloonBank.Instance.Get(ChatBalloonBank.Instance.defaultTemplate!, Vector3.Zero, Quaternion.Identity, Vector3.One);
        balloon.InitializeChatBalloon("Behind me!", 1, null);
        Assert.False(balloon.root!.Owner.IsActive);
        Run(seconds);
        Assert.Equal(isSeen, balloon.root.Owner.IsActive);
        // At 0.1 seconds the balloon is still in its pause and hushing ends it at once. At 0.3 it
        // is visible, stays live for a moment and is gone within 0.2 seconds.
        balloon.Hush();
        Assert.Equal(isSeen, balloon.IsLive);
        Run(0.2);
        Assert.False(balloon.IsLive);
    }

    [Theory]
    [InlineData("Hm")]
    [InlineData("Nobody who has heard this tale will ever forget how long it was")]
    public void A_balloon_finds_its_place_however_wide_it_is(string text)
    {
        var balloon = ChatBalloonBank.Instance.Get(ChatBalloonBank.Instance.defaultTemplate!, Vector3.Zero, Quaternion.Identity, Vector3.One);
        balloon.InitializeChatBalloon(text, 1, null);
        // Centred on -90, a balloon wider than 20 would cross the left bound of -100. It is pushed
        // right until its left edge lies on the bound, so its centre is at half its width minus
        // 100.
        balloon.PlaceOver(new Vector3(-90, 0, 0), -100, 100, 50);
        Assert.Equal(balloon.root!.Size.X / 2 - 100, balloon.Pivot.WorldPosition.X, 3);
    }

    [Fact]
    public void Damage_texts_scatter_and_go_back()
    {
        var bank = FloatingTextBank.Instance;
        var template = Content.Get<FloatingText>("DamageText");
        bank.damageTextPositionRange = new Vector2(36, 20);
        // The range is multiplied by the scale: 36 * 2 = 72 across and 20 * 1 = 20 up or down,
        // with Z untouched. ToList matters, because a lazy query would play twenty new texts for
        // each assertion below.
        var places = Enumerable.Range(0, 20).Select(_ => bank.PlayDamageText(template, "5", new Vector3(10, 20, 3), new Vector2(2, 1)).Pivot.WorldPosition).ToList();
        Assert.All(places, p => Assert.True(Math.Abs(p.X - 10) <= 72 && Math.Abs(p.Y - 20) <= 20 && p.Z == 3));
        // A text farther out than 36 shows that the scale widens the range.
        Assert.Contains(places, p => Math.Abs(p.X - 10) > 36);
        bank.damageTextPositionRange = default;
        Assert.Equal(new Vector3(10, 20, 3), bank.PlayDamageText(template, "5", new Vector3(10, 20, 3), new Vector2(2, 1)).Pivot.WorldPosition);
        Run(1);
        Assert.Empty(FloatingText.Collection);
    }

    [Fact]
    public void A_projectile_arrives_at_its_speed_or_is_called_off()
    {
        int arrivals = 0, ends = 0;
        float factor = 0.5f;
        ProjectilePlayData Shoot(float x) => new(Content.Get<ParticleGameObject>("FlyingArrow"), Vector3.Zero, new Vector3(x, 0, 0), false, new Vector3(3), 100,
            () => factor, _ => arrivals++, _ => ends++);

        var flight = Shoot(100);
        var effect = flight.Instance!;
        Assert.Equal(2, effect.Pivot.Scale.X);
        Run(1);
        // Speed 100 times factor 0.5 gives 50 after one second. The lower limit leaves room for a
        // little lag.
        Assert.InRange(effect.Pivot.WorldPosition.X, 48, 50);
        // The factor is asked for again during the flight, so a captured variable can stop the
        // projectile and set it going once more.
        factor = 0;
        Run(1);
        Assert.InRange(effect.Pivot.WorldPosition.X, 48, 50);
        factor = 1;
        Run(0.6);
        Assert.Equal((1, 1, true, false), (arrivals, ends, flight.IsComplete, effect.Go.IsActive));

        // Calling a flight off tells of its end but not of an arrival, even when its effect was
        // released beforehand.
        flight = Shoot(100);
        Run();
        flight.Instance!.Release();
        flight.Dispose();
        Assert.Equal((1, 2, false), (arrivals, ends, flight.IsComplete));

        // At speed 100 this way takes 0.002 seconds, yet an instance is still made and the arrival
        // comes within two frames.
        flight = Shoot(0.2f);
        Assert.True(flight.IsInstantiated);
        Step(2);
        Assert.Equal((2, 3), (arrivals, ends));
    }

    [Fact]
    public void An_effect_returns_when_its_particles_are_gone()
    {
        var effect = (ParticleGameObject)Content.Get<ParticleGameObject>("BurstOfPlain").Spawn(Vector3.Zero, true, Vector3.One, 1);
        Assert.True(effect.Pivot.IsMirrored);
        Run(0.1);
        Assert.True(effect.Go.IsActive);
        Run(1);
        Assert.False(effect.Go.IsActive);
    }

    private static HealthBar Bar(string template) => HealthBarBank.Instance.Get(Content.Get<HealthBar>(template), Vector3.Zero, Quaternion.Identity, Vector3.One);

    private static void Step(int frames)
    {
        for (int i = 0; i < frames; i++) Run();
    }

    private sealed class Client : IHealthBarClient
    {
        public int Health { get; init; }
        public int HealthMax { get; init; }
        /// <summary>
        /// Follows from the amount, unlike level and lives, whose flags a test has to set itself.
        /// </summary>
        public bool HasShield => Shield > 0;
        public int Shield { get; init; }
        public bool HasLevel { get; init; }
        public int Level { get; init; }
        public bool HasLives { get; init; }
        public int Lives { get; init; }
    }
}
