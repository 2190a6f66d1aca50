namespace Engine;

/// <summary>A component on a particle system's object that is told when the particles have ended.</summary>
public interface IParticleListener
{
    /// <summary>
    /// Called once for each time that the system has played, when it emits no more particles and all of them are gone, including those of
    /// the systems below it. Not called if the system was hidden before.
    /// </summary>
    void OnParticlesStopped(ParticleSystem system);
}
