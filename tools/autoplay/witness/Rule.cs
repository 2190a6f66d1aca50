using Corvane.EngineTools.GameEventSystem;

namespace Autoplay;

/// <summary>
/// Compares one kind of promise that the game makes on its screens with what happens. A rule knows the game's data and the texts that can
/// be read, but no particular screens.
/// </summary>
public abstract class Rule(Witness witness) : IPingReceiver
{
    /// <summary>Reports a contradiction that has lasted long enough to be read.</summary>
    protected void Tell(string what) => witness.Tell(what);

    /// <summary>Called at the beginning of each run, when the message bus has no listeners and nothing is known yet.</summary>
    public virtual void Begin() { }

    /// <summary>Called when the player presses an enabled control, before that has any effect.</summary>
    public virtual void Press(SceneObject target) { }

    /// <summary>Called after each frame of play.</summary>
    public virtual void Look() { }

    protected void Listen<TMessage>(Action<TMessage> hear) => PingSystem.Listen<TMessage>(this, message =>
    {
        hear(message);
        return false;
    });
}
