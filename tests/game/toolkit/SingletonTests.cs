/*
 * Checks the base class for components of which one may exist at a time. The first instance to
 * wake claims Instance, a later one is removed with its object, and destroying the holder frees
 * the place. The callbacks are delegates, attached here before the component joins a scene object
 * so that the early ones aren't missed.
 */
using Corvane.EngineTools.Components;

namespace Tests.Toolkit;

public sealed class SingletonTests : WorldTest
{
    [Fact]
    public void The_first_one_stays_and_its_end_makes_room_for_the_next()
    {
        var first = new Only();
        var second = new Only();
        _ = new SceneObject("First", null, null, first);
        var later = new SceneObject("Second", null, null, second);
        Assert.Same(first, Only.Instance);
        // The latecomer is turned away before its awake routine, so that routine can safely set up
        // things that exist once.
        Assert.Equal((1, 0), (first.Awakenings, second.Awakenings));
        Run();
        Assert.False(later.Exists);
        Assert.Same(first, Only.Instance);
        // The place is kept per type, so a living Only doesn't fill the one for Another.
        Assert.False(Another.HasSingleton);

        int ends = 0;
        first.OnDestroyDelegate += () => ends++;
        first.Owner.Destroy();
        Run();
        Assert.Equal((1, false), (ends, Only.HasSingleton));

        var third = new Only();
        _ = new SceneObject("Third", null, null, third);
        Assert.Same(third, Only.Instance);
    }

    [Fact]
    public void Hands_its_callbacks_on_in_order()
    {
        var only = new Only();
        string calls = "";
        only.OnStartDelegate += () => calls += "start ";
        only.OnUpdateDelegate += () => calls += "update1 ";
        only.OnUpdateDelegate += () => calls += "update2 ";
        only.OnLateUpdateDelegate += () => calls += "late ";
        only.OnDisableDelegate += () => calls += "disable";
        var o = new SceneObject("Only", null, null, only);
        // One frame brings start, update and late update, with the two update handlers in the
        // order they were added.
        Run();
        o.ActiveSelf = false;
        Assert.Equal("start update1 update2 late disable", calls);
    }

    private sealed class Only : AbstractSingleton<Only>
    {
        public int Awakenings { get; private set; }

        protected override void OnAwakeRoutine() => Awakenings++;
    }

    private sealed class Another : AbstractSingleton<Another>
    {
        protected override void OnAwakeRoutine() { }
    }
}
