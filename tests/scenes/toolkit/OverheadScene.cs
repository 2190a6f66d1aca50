/*
 * Takes health bars, damage texts, particles, a chat balloon and an arrow from their banks, shows
 * them around two figures, and finally checks that every view in the banks is inactive again. The
 * bars are kept in a list and released by a step, while the other views get no release here and
 * must be back by the time of the last check.
 */
using Corvane.EngineTools.GameObjectHelper;

namespace Scenes.Toolkit;

/// <summary>Shows everything that battles show above fighters for a moment, taken from the pools and returned there.</summary>
public sealed class OverheadScene : TestScene
{
    private readonly SceneObject _banks;
    /// <summary>
    /// The arguments are health, its maximum, shield, level and lives. The three cover different
    /// mixes: the hero has a shield but no level, the creep a level but no shield, and the boss has
    /// everything.
    /// </summary>
    private readonly Fighter _hero = new(80, 100, 25, 0, 0), _creep = new(60, 100, 0, 9, 0), _boss = new(700, 1000, 300, 29, 3);
    private bool _isHeroHit;

    public OverheadScene()
    {
        ShowWorld(640);
        Show("figures/Wren", -170, -100);
        Show("figures/Mossback", 240, -100);
        // Kept in a field so that the last check can go through the pooled views below it.
        _banks = Content.Get<SceneObject>("ViewBanks").Copy(Root);
        var bars = new List<HealthBar>();

        AddStep("Health bars", () =>
        {
            bars.Add(Bar("PlayerHealthBar", -170, -130, _hero));
            bars.Add(Bar("CreepHealthBar", 240, -130, _creep));
            bars.Add(Bar("BossHealthBar", 0, 300, _boss));
        });
        AddStep("Damage", () =>
        {
            var texts = FloatingTextBank.Instance;
            texts.PlayDamageText(Template<FloatingText>("DamageText"), "128", new Vector3(240, 90, 0), Vector2.One);
            texts.PlayDamageText(Template<FloatingText>("CriticalText"), "2,048", new Vector3(240, 160, 0), Vector2.One);
            texts.PlayDamageText(Template<FloatingText>("HealText"), "64", new Vector3(-170, 120, 0), Vector2.One);
            Template<ParticleGameObject>("BurstOfPlain").Spawn(new Vector3(240, 0, 0), true, Vector3.One, 1);
            Template<ParticleGameObject>("HealGlow").Spawn(new Vector3(-170, -60, 0), false, Vector3.One, 1);
        }, 0.3);
        AddStep("Talk", () =>
        {
            var balloon = ChatBalloonBank.Instance.Get(ChatBalloonBank.Instance.defaultTemplate!, new Vector3(-170, 170, 0), Quaternion.Identity, Vector3.One);
            balloon.InitializeChatBalloon("Two arrows left. That will have to be enough!", 1, null);
        });
        // Creating the object is all the step does; its result is dropped. The arrow flies from
        // beside the left figure to the right one, and the callback sets the flag that a later
        // check reads.
        AddStep("Shoot", () => _ = new ProjectilePlayData(Template<ParticleGameObject>("FlyingArrow"), new Vector3(-110, 0, 0), new Vector3(240, 30, 0), false,
            Vector3.One, 600, static () => 1, _ => _isHeroHit = true, null), 0.4);
        // Gives the arrow, the texts and the balloon time to finish before the checks.
        AddStep("Wait", () => { }, 2);
        AddCheck("the arrow arrived", () => _isHeroHit);
        AddStep("Take the bars away", () => bars.ForEach(static b => b.Release()));
        // A bank without children passes as well, so this fails only on a view that is still
        // active.
        AddCheck("all are back", () => _banks.Children.All(static bank => bank.Children.All(static view => !view.ActiveSelf)));
    }

    /// <summary>
    /// The caller owns the bar it gets and must call Release on it, or the last check finds it
    /// active.
    /// </summary>
    private static HealthBar Bar(string template, float x, float y, IHealthBarClient client)
    {
        var bar = HealthBarBank.Instance.Get(Template<HealthBar>(template), new Vector3(x, y, 0), Quaternion.Identity, Vector3.One);
        bar.UpdateHealthBar(client);
        return bar;
    }

    private static T Template<T>(string id) where T : Component => Content.Get<T>(id);

    private void Show(string sprite, float x, float y) =>
        _ = new SceneObject(sprite, Root, new Transform { Position = new Vector3(x, y, 0) }, new SpriteView { Sprite = Sprite.Find(sprite) });

    private sealed record Fighter(int Health, int HealthMax, int Shield, int Level, int Lives) : IHealthBarClient
    {
        /// <summary>
        /// Zero means that the fighter lacks the feature: the creep's shield of 0 gives false, its
        /// level of 9 true.
        /// </summary>
        public bool HasShield => Shield > 0;
        public bool HasLevel => Level > 0;
        public bool HasLives => Lives > 0;
    }
}
