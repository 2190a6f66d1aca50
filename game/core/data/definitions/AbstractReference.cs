using Corvane.EngineTools.Assets.ContextAssets;
using Corvane.EngineTools.InstanceFactorySystem;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>A definition that can inherit from a prototype of its own type and belong to a context.</summary>
public abstract class AbstractReference<TDefinition> : AbstractDefinitionAsset, IInstanceDefinition<TDefinition>
    where TDefinition : AbstractReference<TDefinition>
{
    /// <summary>Whether the definition inherits from prototype.</summary>
    [Authored] public bool hasPrototype;

    /// <summary>Definition from which this one inherits. Chains of prototypes must have an end.</summary>
    [Authored] public TDefinition? prototype;

    /// <summary>Whether the definition belongs to context.</summary>
    [Authored] public bool hasContext;

    /// <summary>Context to which the definition belongs. Counts only with hasContext.</summary>
    [Authored] public SimpleContextAsset? context;

    public bool HasPrototype => hasPrototype;

    public TDefinition? Prototype => prototype;

    public bool HasContext => hasContext;

    public IContext? Context => context;

    public void DoPostProcess() { }

    /// <summary>Returns whether this definition has the given id or inherits from the one that has it.</summary>
    public bool PrototypeEquals(string id)
    {
        for (var definition = this; ; definition = definition.prototype!)
        {
            if (definition.Id == id) return true;
            if (!definition.hasPrototype) return false;
        }
    }

    /// <summary>Returns whether this definition is one of the given ones or inherits from one.</summary>
    public bool IsAnyOf(TDefinition[] kinds)
    {
        foreach (var kind in kinds)
            if (PrototypeEquals(kind.Id)) return true;
        return false;
    }

    /// <summary>
    /// Returns the first definition with a value of its own, starting with this one and continuing with its prototypes; null for none.
    /// </summary>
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
    /// <summary>Whether storageDefinition names the storage rather than the factory.</summary>
    [Authored] public bool hasStorageOverride;

    /// <summary>Storage that contains the item, if its factory uses several.</summary>
    [Authored] public UserDataDefinition? storageDefinition;
}
