/*
 * Places three particle systems in one world: a single burst, a looping fountain and a looping
 * trail that moves. The steps play the burst, move the trail, stop them all and then check that
 * none is alive.
 */
namespace Scenes.Particles;

/// <summary>Shows several kinds of effects side by side, and one that leaves its particles behind.</summary>
public sealed class ParticleScene : TestScene
{
    public ParticleScene()
    {
        ShowWorld(500);
        var spark = Place(-150, 250, new ParticleSystem
        {
            Bursts = "0: 40", Velocity = new(150, 400), Drag = 2, Gravity = new(0, -300), ColourOverLife = "0: #FFF2B0, 1: #E2665C", SizeOverLife = "0: 1, 1: 0.2",
        });
        var fountain = Place(150, 100, new ParticleSystem { Loops = true, Rate = 60, Spread = 30, Velocity = new(400, 500), Gravity = new(0, -800), Colour = Colour.Parse("#7FC8FF") });
        // In world space the particles stay where they were born, so the moving source draws a
        // trail behind it.
        var trail = Place(-200, -250, new ParticleSystem { Loops = true, Rate = 50, Velocity = new(0, 30), IsWorldSpace = true, SizeOverLife = "0: 1, 1: 0", Colour = Colour.Parse("#B48CFF") });
        AddStep("Burst", spark.Play, 0.3);
        AddStep("Move", () => trail.StartRoutine(Move(trail.Transform)), 0.7);
        // The two looping systems would go on without this, and the final check could not hold.
        AddStep("Stop all", () => World.FindAll<ParticleSystem>().ForEach(p => p.Stop()), 2);
        AddCheck("all have gone", () => !spark.IsAlive && !fountain.IsAlive && !trail.IsAlive);
    }

    private ParticleSystem Place(float x, float y, ParticleSystem system)
    {
        Add(system).Transform.Position = new Vector3(x, y, 0);
        return system;
    }

    /// <summary>
    /// Covers 400 units at 500 a second, about 0.8 s, whatever the frame rate. The height swings by
    /// 60 around -250: at x = -200 it is about -192, at x = 0 exactly -250.
    /// </summary>
    private static IEnumerator<Wait?> Move(Transform transform)
    {
        for (float x = -200; x < 200; x += Clock.Delta * 500)
        {
            transform.Position = new Vector3(x, -250 + 60 * MathF.Sin(x / 40), 0);
            yield return null;
        }
    }
}
