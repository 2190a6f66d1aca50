using Corvane.EngineTools.InstanceFactorySystem;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>Base of the factories of owned things, through which the databases load them.</summary>
public abstract class AbstractInstanceFactory : Component, IInstanceFactory, IDefinitionFactory
{
    public abstract IEnumerator<Wait?> LoadDefinitions_Pass01();
    public abstract IEnumerator<Wait?> LoadDefinitions_Pass02();
    public abstract IEnumerator<Wait?> ReloadSavedInstances();
    public abstract void EnqueueInternalPolyFill(IEnumerator<Wait?> processor);
    public abstract void EnqueueExternalPolyFill(IEnumerator<Wait?> processor);
    public abstract IEnumerator<Wait?> PolyFillInternally();
    public abstract IEnumerator<Wait?> PolyFillExternally();
    public abstract IEnumerator<Wait?> PostProcessInstances();
    public abstract IEnumerator<Wait?> CompleteInstances();

    /// <summary>Saves all changed instances now.</summary>
    public abstract void ResolveDirties();
}
