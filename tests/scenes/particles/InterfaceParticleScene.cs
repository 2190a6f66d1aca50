/*
 * Builds a canvas with a panel and puts a particle system on it, drawn by a ParticlePicture as
 * part of the interface. One step plays it, an empty one lets time pass, and a check confirms that
 * no particle is left.
 */
namespace Scenes.Particles;

/// <summary>Sparks on a button, in the interface.</summary>
public sealed class InterfaceParticleScene : TestScene
{
    public InterfaceParticleScene()
    {
        var screen = new SceneObject("Screen", Root, new RectShape(), new Canvas(), new CanvasScaler(), new Box { Colour = Palette.Find("Teal") });
        var panel = new SceneObject("Panel", screen, new RectShape { Size = new Vector2(500, 200) }, new Box { Colour = Palette.Find("Cream") });
        // Two bursts, 30 at the start and 20 at 0.15. It doesn't loop, so it ends without a call
        // to Stop.
        var sparks = new ParticleSystem
        {
            Bursts = "0: 30, 0.15: 20", Area = new(240, 90), Velocity = new(60, 260), Gravity = new(0, -200), Size = new(14, 30),
            ColourOverLife = "0: #FFFFFF, 0.4: #F2B83B", SizeOverLife = "0: 0.3, 0.2: 1, 1: 0",
        };
        _ = new SceneObject("Sparks", panel, new RectShape(), sparks, new ParticlePicture());
        AddStep("Sparks", sparks.Play, 0.35);
        AddStep("Wait", () => { }, 2);
        AddCheck("they have gone", () => !sparks.IsAlive);
    }
}
