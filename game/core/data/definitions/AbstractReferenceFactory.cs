using Corvane.EngineTools.InstanceFactorySystem;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>Base of reference tables, through which the game database loads them.</summary>
public abstract class AbstractReferenceFactory : Component, IDefinitionFactory
{
    public abstract IEnumerator<Wait?> LoadDefinitions_Pass01();

    public abstract IEnumerator<Wait?> LoadDefinitions_Pass02();
}

/// <summary>A table of definitions by id. <see cref="Instance"/> is the table that was created last.</summary>
public abstract class AbstractReferenceFactory<TFactory, TDefinition> : AbstractReferenceFactory, IDefinitionFactory<TDefinition>
    where TFactory : AbstractReferenceFactory<TFactory, TDefinition>
    where TDefinition : AbstractReference<TDefinition>
{
    /// <summary>Definitions in the order of the table; all existing ones when left out.</summary>
    [Authored] public TDefinition[] definitions = [];

    private readonly Dictionary<string, TDefinition> _definitionDictionary = new(StringComparer.Ordinal);

    static AbstractReferenceFactory() => World.Resetting += static () => Instance = null!;

    public static TFactory Instance { get; private set; } = null!;

    public virtual IReadOnlyDictionary<string, TDefinition> Definitions => _definitionDictionary;

    public sealed override IEnumerator<Wait?> LoadDefinitions_Pass01()
    {
        DefinitionTable.Index(ref definitions, _definitionDictionary);
        yield break;
    }

    public sealed override IEnumerator<Wait?> LoadDefinitions_Pass02()
    {
        foreach (var definition in _definitionDictionary.Values) definition.DoPostProcess();
        yield break;
    }

    protected override void OnCreate() => Instance = (TFactory)this;
}

/// <summary>Indexing of definitions, shared by both kinds of factories.</summary>
internal static class DefinitionTable
{
    /// <summary>Adds the definitions to a dictionary, or all existing ones if the list is empty. Throws if an id occurs twice.</summary>
    public static void Index<TDefinition>(ref TDefinition[] definitions, Dictionary<string, TDefinition> byId) where TDefinition : Asset
    {
        if (definitions.Length == 0) definitions = [.. Content.All<TDefinition>()];
        foreach (var definition in definitions) byId.Add(definition.Id, definition);
    }
}
