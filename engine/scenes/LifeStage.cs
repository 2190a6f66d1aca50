namespace Engine;

/// <summary>The stages of a component's life, in the order in which they are reached.</summary>
public enum LifeStage
{
    /// <summary>Built, with authored fields set or being set. Parts of a template stay here for ever.</summary>
    Made,

    /// <summary>The object's tree is whole. Runs for hidden objects too.</summary>
    Created,

    /// <summary>Object and component are visible and switched on. Comes again at every showing.</summary>
    Enabled,

    /// <summary>Once, before the first frame.</summary>
    Started,

    /// <summary>Hidden, switched off, or about to be destroyed.</summary>
    Disabled,

    /// <summary>Gone. Never comes back.</summary>
    Destroyed,
}
