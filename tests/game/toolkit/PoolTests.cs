/*
 * Checks how banks lend out and take back scene objects: filling the pool, reuse, double release,
 * clearing and use after destruction. Each test puts a bank of its own on a new scene object, so
 * counts start at zero. Get takes an idle instance or makes one, Release gives it back, and frames
 * passed by Run let the pool refill.
 */
using Corvane.EngineTools.GameObjectHelper;

namespace Tests.Toolkit;

public sealed class PoolTests : WorldTest, IPingReceiver
{
    [Fact]
    public void A_pool_fills_by_one_a_frame_and_uses_its_objects_again()
    {
        var bank = Bank(new FloatingTextBank { bufferSize = 5 });
        var template = Content.Get<FloatingText>("DamageText");
        int made = 0;
        bank.onAllocateInstanceEvent.Add(_ => made++);
        // A bank makes nothing ahead until a template has been asked for.
        Run(0.2);
        Assert.Equal((0, 0), (made, bank.PoolCount));

        var first = Get(bank, template);
        Assert.Equal((1, "DamageText"), (made, first.Name));
        Step(3);
        Assert.Equal(4, made);
        // One is out and the buffer holds five, so filling stops at 6 although eight frames have
        // passed.
        Step(5);
        Assert.Equal(6, made);
        first.Release();
        // The second release must not count. The pool then holds 6, two are taken, 4 remain and
        // one is made, 7 in total. Counted twice, the pool would stay at 5 and nothing would be
        // made.
        first.Release();
        Get(bank, template);
        Get(bank, template);
        Step(5);
        Assert.Equal(7, made);
        Assert.Equal(7, bank.Owner.Children.Distinct().Count());
    }

    [Fact]
    public void An_object_given_back_twice_has_one_owner()
    {
        var bank = Bank(new FloatingTextBank());
        var text = Get(bank, Content.Get<FloatingText>("DamageText"));
        text.Release();
        text.Release();
        Assert.Same(text, Get(bank, Content.Get<FloatingText>("DamageText")));
        Assert.NotSame(text, Get(bank, Content.Get<FloatingText>("DamageText")));
    }

    [Fact]
    public void After_a_clear_what_was_out_never_comes_back()
    {
        var bank = Bank(new HealthBarBank());
        var template = Content.Get<HealthBar>("PlayerHealthBar");
        // Three fates: one is released after the clear, one is destroyed while out and one lies in
        // the pool during the clear.
        HealthBar late = Get(bank, template), destroyed = Get(bank, template), idle = Get(bank, template);
        idle.Release();
        int clears = 0;
        PingSystem.Listen<HealthBarBankClearEvent>(this, _ =>
        {
            clears++;
            return bank.PoolCount == 0;
        });
        string? warning = null;
        void Note(LogEntry entry) => warning = entry.Message;
        bank.Clear();
        // Listening only around this release keeps other messages from overwriting the warning.
        Log.Written += Note;
        late.Release();
        Log.Written -= Note;
        Assert.Equal("[Bank.Release] discarding instance while pool not found; pool = (PlayerHealthBar)", warning);
        bank.DestroyExistingInstances();
        var next = Get(bank, template);
        // By now a new pool exists for the template, and the destroyed bar must not slip into it.
        destroyed.Release();
        Run();
        Assert.Equal((1, false, false, false, true), (clears, late.Exists, idle.Exists, destroyed.Exists, next.Exists));
        Assert.NotSame(destroyed, Get(bank, template));
        Assert.Equal(2, HealthBar.Collection.Count + 1);
    }

    [Fact]
    public void A_destroyed_bank_refuses_by_name()
    {
        var bank = Bank(new FloatingTextBank());
        bank.Owner.Destroy();
        Run();
        var e = Assert.Throws<InvalidOperationException>(() => Get(bank, Content.Get<FloatingText>("DamageText")));
        Assert.Equal($"[AbstractSceneObjectBank.Get] Already disposed... Bank({bank.Owner.Number})", e.Message);
    }

    private static TBank Bank<TBank>(TBank bank) where TBank : Component => new SceneObject("Bank").Add(bank);

    private static T Get<T>(Corvane.EngineTools.SceneObjectBankSystem.AbstractSceneObjectBank<T> bank, T template)
        where T : Corvane.EngineTools.SceneObjectBankSystem.AbstractSceneObject<T> => bank.Get(template, new Vector3(1, 2, 0), Quaternion.Identity, Vector3.One);

    private static void Step(int frames)
    {
        for (int i = 0; i < frames; i++) Run();
    }
}
