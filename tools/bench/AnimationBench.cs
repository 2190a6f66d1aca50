/*
 * Times World.Step without drawing over 250 animators that share one controller, first while they
 * keep their state, then with a parameter flipped before each step. MakeController builds the two
 * layers, and their tracks find the limbs by the names that Run gives them. The world is then
 * reset, so the last figure covers only particle systems.
 */
using System.Numerics;
using Engine;

namespace Bench;

/// <summary>Measures marching fighters, each with ten limbs that are animated on two layers.</summary>
public static class AnimationBench
{
    private const int Fighters = 250;

    [Bench("animation")]
    public static void Run()
    {
        var controller = MakeController();
        var animators = new List<Animator>();
        for (int i = 0; i < Fighters; i++)
        {
            var animator = new Animator { Controller = controller };
            var fighter = new SceneObject("Fighter", null, null, animator);
            for (int limb = 0; limb < 10; limb++) _ = new SceneObject("Limb" + limb, fighter);
            // Comes after the limbs are made, because the tracks address them by name.
            animator.Rebind();
            animators.Add(animator);
        }
        Figures.Measure($"{Fighters} animators, one frame", () => World.Step(1 / 60.0, draws: false), budgetMilliseconds: 1, warmUp: 3000);

        int walking = Animator.HashOf("Is Walking");
        bool isWalking = true;
        Figures.Measure($"{Fighters} animators change their state", () =>
        {
            // Flipped on each call, so that every call gives all animators a new value. It starts
            // as true to match the parameter's default of 1, so even the first call is a change.
            isWalking = !isWalking;
            foreach (var animator in animators) animator.SetBool(walking, isWalking);
            World.Step(1 / 60.0, draws: false);
        }, warmUp: 1000);

        World.Reset();
        // At 60 particles a second and a mean life of 0.75 seconds, each system holds about 45.
        for (int i = 0; i < 50; i++) _ = new SceneObject("Effect", null, null, new ParticleSystem { Loops = true, Rate = 60, Life = new Vector2(0.5f, 1) });
        Figures.Measure("50 particle systems, 45 particles each, one frame", () => World.Step(1 / 60.0, draws: false), budgetMilliseconds: 1, warmUp: 3000);
    }

    private static AnimationController MakeController()
    {
        // Makes a clip of 0.8 seconds for ten limbs. Limbs 0, 3, 6 and 9 move and the other six
        // turn, so the argument serves as a distance for the former.
        AnimationClip Move(float degrees) => new()
        {
            Loops = true,
            Tracks =
            [
                .. Enumerable.Range(0, 10).Select(i => new AnimationTrack
                {
                    Target = "Limb" + i,
                    Member = i % 3 == 0 ? "Position" : "Rotation",
                    Keys = $"0: 0, 0.4: {degrees}, 0.8: 0",
                    Ease = Ease.InOut,
                }),
            ],
        };
        return new AnimationController
        {
            Id = "Bench",
            Parameters = [new() { Name = "Is Walking", Default = 1 }],
            Layers =
            [
                new() { States = [new() { Name = "Breathe", Clip = new() { Loops = true, Tracks = [new() { Member = "Scale", Keys = "0: 1, 1: 1.02 1, 2: 1" }] } }] },
                new()
                {
                    States =
                    [
                        new() { Name = "Stand", Clip = Move(3), Transitions = [new() { To = "Walk", When = "Is Walking" }] },
                        new() { Name = "Walk", Clip = Move(30), Transitions = [new() { To = "Stand", When = "!Is Walking" }] },
                    ],
                },
            ],
        };
    }
}
