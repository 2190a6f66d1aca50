namespace Engine;

/// <summary>The stages of a component's life, in the order in which they are reached.</summary>
public enum LifeStage
{
    /// <summary>Constructed, with authored fields set or being set. Components of a template stay in this stage.</summary>
    Made,

    /// <summary>The object's whole tree exists. Reached on hidden objects, too.</summary>
    Created,

    /// <summary>
    /// The object is visible and the component is switched on. Reached again at each showing until the component has started.
    /// </summary>
    Enabled,

    /// <summary>Running, from just before the first frame on.</summary>
    Started,

    /// <summary>Hidden, switched off, or about to be destroyed.</summary>
    Disabled,

    /// <summary>Gone. Never comes back.</summary>
    Destroyed,
}
