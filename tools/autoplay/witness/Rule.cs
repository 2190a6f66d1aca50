using Corvane.EngineTools.GameEventSystem;

namespace Autoplay;

/// <summary>One kind of promise that the game makes on its screens, compared with what happens. It knows the game's data and what can be read, not the screens.</summary>
public abstract class Rule(Witness witness) : IPingReceiver
{
    /// <summary>A contradiction that has stood long enough to be read.</summary>
    protected void Tell(string what) => witness.Tell(what);

    /// <summary>A new run: the bus is empty, and nothing is known yet.</summary>
    public virtual void Begin() { }

    /// <summary>Somebody presses something that can be used; nothing has come of it yet.</summary>
    public virtual void Press(SceneObject target) { }

    /// <summary>After each frame of play.</summary>
    public virtual void Look() { }

    protected void Listen<TMessage>(Action<TMessage> hear) => PingSystem.Listen<TMessage>(this, message =>
    {
        hear(message);
        return false;
    });
}
