namespace Engine;

/// <summary>A component on a particle system's object that wants to know of its end.</summary>
public interface IParticleListener
{
    /// <summary>
    /// Once for each time it played: the system gives out no more particles and all are gone, those of the systems
    /// below it too. Not called when it was hidden before.
    /// </summary>
    void OnParticlesStopped(ParticleSystem system);
}
