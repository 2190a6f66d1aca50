using Corvane.EngineTools.GameObjectHelper;

namespace Corvane.Halcyte.Components.Characters;

/// <summary>Particles that a stage shows at certain events.</summary>
public sealed class ContextualParticleSettings : Asset
{
    /// <summary>Particles for each event; the first entry for an event counts.</summary>
    [Authored] public State[] states = [];

    public enum Context
    {
        PlayerDeath = 0,
        BossDeath = 1,
    }

    public void PlayParticle(CharacterGameObject characterGameObject, Context context)
    {
        if (Array.Find(states, s => s.context == context) is not { } state) return;
        var scale = characterGameObject.Pivot.Scale;
        if (state.prefabForCenter != null) characterGameObject.PlayParticleAtCenter(state.prefabForCenter, scale, 1);
        if (state.prefabForPivot != null) characterGameObject.PlayParticleAtPivot(state.prefabForPivot, scale, 1);
    }

    public sealed class State
    {
        /// <summary>Event at which the particles play.</summary>
        [Authored] public Context context;

        /// <summary>Particles in the middle of the body.</summary>
        [Authored] public ParticleGameObject? prefabForCenter;

        /// <summary>Particles at the feet.</summary>
        [Authored] public ParticleGameObject? prefabForPivot;
    }
}
