using Corvane.EngineTools.Assets.ContextAssets;
using Corvane.EngineTools.InstanceFactorySystem;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>A definition that may inherit from a prototype of its own kind and may belong to a place.</summary>
public abstract class AbstractReference<TDefinition> : AbstractDefinitionAsset, IInstanceDefinition<TDefinition>
    where TDefinition : AbstractReference<TDefinition>
{
    /// <summary>It inherits from the prototype below.</summary>
    [Authored] public bool hasPrototype;

    /// <summary>What it inherits from; chains end somewhere.</summary>
    [Authored] public TDefinition? prototype;

    /// <summary>It belongs to a place.</summary>
    [Authored] public bool hasContext;

    /// <summary>Where it belongs to; counts only with hasContext.</summary>
    [Authored] public SimpleContextAsset? context;

    public bool HasPrototype => hasPrototype;

    public TDefinition? Prototype => prototype;

    public bool HasContext => hasContext;

    public IContext? Context => context;

    public void DoPostProcess() { }

    /// <summary>It is that kind, or derives from it.</summary>
    public bool PrototypeEquals(string id)
    {
        for (var definition = this; ; definition = definition.prototype!)
        {
            if (definition.Id == id) return true;
            if (!definition.hasPrototype) return false;
        }
    }

    /// <summary>It is one of those kinds, or derives from one.</summary>
    public bool IsAnyOf(TDefinition[] kinds)
    {
        foreach (var kind in kinds)
            if (PrototypeEquals(kind.Id)) return true;
        return false;
    }

    /// <summary>The first definition of the prototype chain, this one first, that brings the value itself.</summary>
    protected TDefinition? FindUpwards(Predicate<TDefinition> hasOwn)
    {
        for (var definition = (TDefinition)this; ; definition = definition.prototype!)
        {
            if (hasOwn(definition)) return definition;
            if (!definition.hasPrototype) return null;
        }
    }
}

/// <summary>The definition of something that the player owns and that is saved.</summary>
public abstract class AbstractInstanceDefinition<TDefinition> : AbstractReference<TDefinition>
    where TDefinition : AbstractInstanceDefinition<TDefinition>;

/// <summary>The definition of something that is saved as an item of a storage.</summary>
public abstract class AbstractInstanceDefinitionKeyValueBased<TDefinition> : AbstractInstanceDefinition<TDefinition>
    where TDefinition : AbstractInstanceDefinitionKeyValueBased<TDefinition>
{
    /// <summary>It lies in a storage of its own choice.</summary>
    [Authored] public bool hasStorageOverride;

    /// <summary>The storage, where its factory uses several.</summary>
    [Authored] public UserDataDefinition? storageDefinition;
}
