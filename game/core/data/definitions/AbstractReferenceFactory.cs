using Corvane.EngineTools.InstanceFactorySystem;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>A reference table, as the game database drives it.</summary>
public abstract class AbstractReferenceFactory : Component, IDefinitionFactory
{
    public abstract IEnumerator<Wait?> LoadDefinitions_Pass01();

    public abstract IEnumerator<Wait?> LoadDefinitions_Pass02();
}

/// <summary>One table of definitions by id. The one made last is the table.</summary>
public abstract class AbstractReferenceFactory<TFactory, TDefinition> : AbstractReferenceFactory, IDefinitionFactory<TDefinition>
    where TFactory : AbstractReferenceFactory<TFactory, TDefinition>
    where TDefinition : AbstractReference<TDefinition>
{
    /// <summary>The table in its authored order; all that exist when left out.</summary>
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

/// <summary>What both kinds of factories do with their definitions.</summary>
internal static class DefinitionTable
{
    /// <summary>An id that stands twice is an error.</summary>
    public static void Index<TDefinition>(ref TDefinition[] definitions, Dictionary<string, TDefinition> byId) where TDefinition : Asset
    {
        if (definitions.Length == 0) definitions = [.. Content.All<TDefinition>()];
        foreach (var definition in definitions) byId.Add(definition.Id, definition);
    }
}
