/*
 * Checks how long a ParticleSystem runs, how many particles it holds, and when it tells an
 * IParticleListener on its object that it has stopped. The tests choose rate, bursts and life so
 * that the counts follow by arithmetic, let the world run and compare; Listener counts the calls.
 */
using System.Numerics;
using Tests;

namespace Engine.Tests.Particles;

public sealed class ParticleSystemTests : WorldTest
{
    private readonly Listener _listener = new();

    [Theory]
    [InlineData(1 / 240.0)]
    [InlineData(1 / 30.0)]
    [InlineData(0.9)]
    public void Ends_once_when_the_last_particle_has_gone(double frame)
    {
        var system = new ParticleSystem { Duration = 1, Rate = 20, Life = new Vector2(0.5f, 0.5f) };
        _ = new SceneObject("Effect", null, null, system, _listener);
        double endedAt = 0;
        for (double t = frame; t < 5; t += frame)
        {
            World.Step(frame);
            if (_listener.Count > 0 && endedAt == 0) endedAt = t;
        }
        Assert.Equal(1, _listener.Count);
        // The last particle is born at about 0.95 to 1 second and lives 0.5. Up to two frames may
        // be added, as steps of 0.9 notice the end at 1.8. The loop runs on towards 5 so that a
        // second call would be counted.
        Assert.InRange(endedAt, 1.44, 1.5 + 2 * frame);
    }

    [Fact]
    public void Stands_still_with_game_time_and_loops_until_stopped()
    {
        var system = new ParticleSystem { Duration = 0.5f, Loops = true, Bursts = "0: 3", Life = new Vector2(0.2f, 0.2f) };
        _ = new SceneObject("Effect", null, null, system, _listener);
        Run(0.1);
        Assert.Equal(3, system.Count);
        Clock.TimeScale = 0;
        Run(1);
        Assert.Equal(3, system.Count);
        Clock.TimeScale = 1;
        // At 0.4 of game time the burst's three are gone. At 0.6 the next round, begun at 0.5, has
        // made three more.
        Run(0.3);
        Assert.Equal(0, system.Count);
        Run(0.2);
        Assert.Equal(3, system.Count);
        system.Stop();
        Assert.Equal(0, _listener.Count);
        Run(1);
        Assert.Equal(1, _listener.Count);
    }

    [Fact]
    public void Those_that_still_live_when_it_begins_anew_keep_their_age()
    {
        var system = new ParticleSystem { Duration = 100, Loops = true, Rate = 10, Life = new Vector2(0.5f, 0.5f) };
        _ = new SceneObject("Weather", null, null, system);
        Run(5);
        system.IsEmitting = false;
        Run(0.1);
        Assert.True(system.Count > 0);
        system.IsEmitting = true;
        Run(1);
        // 10 a second that live 0.5 each make about 5 at a time.
        Assert.InRange(system.Count, 4, 6);
    }

    [Fact]
    public void Waits_for_the_systems_below_and_ends_silently_when_hidden()
    {
        var system = new ParticleSystem { Duration = 0.1f, Bursts = "0: 1", Life = new Vector2(0.1f, 0.1f) };
        var effect = new SceneObject("Effect", null, null, system, _listener);
        _ = new SceneObject("Smoke", effect, null, new ParticleSystem { Duration = 1, Rate = 10 });
        // The system itself is over after about 0.2, but Smoke below it emits for 1 second.
        Run(0.5);
        Assert.Equal(0, _listener.Count);
        Run(2);
        Assert.Equal(1, _listener.Count);

        // Showing it again starts the effect anew. It is hidden while Smoke still emits, so this
        // run ends without a call.
        effect.ActiveSelf = false;
        effect.ActiveSelf = true;
        Run(0.5);
        effect.ActiveSelf = false;
        Run(3);
        Assert.Equal(1, _listener.Count);
    }

    private sealed class Listener : Component, IParticleListener
    {
        public int Count { get; private set; }

        public void OnParticlesStopped(ParticleSystem system) => Count++;
    }
}
