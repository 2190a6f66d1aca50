using Corvane.EngineTools.Components;

namespace Corvane.Halcyte.AppComponents;

/// <summary>
/// Creates all factories and lets them load their definitions: first the reference tables, then the factories of owned things.
/// </summary>
public sealed class GameDatabase : AbstractSingleton<GameDatabase>
{
    /// <summary>Templates of the reference tables, in the order of loading.</summary>
    [Authored] public AbstractReferenceFactory[] definitionFactoryPrefabs = [];

    /// <summary>Templates of the factories of owned things, in the order of loading.</summary>
    [Authored] public AbstractInstanceFactory[] instanceFactoryPrefabs = [];

    public IReadOnlyList<AbstractReferenceFactory> DefinitionFactories { get; private set; } = [];

    public IReadOnlyList<AbstractInstanceFactory> InstanceFactories { get; private set; } = [];

    public bool IsAllocated { get; set; }

    public bool IsPostProcessed { get; set; }

    public IEnumerator<Wait?> LoadDefinitions(Action? onCompleteCallback)
    {
        Log.Info("[GameDatabase.LoadDefinitions] begin...");
        DefinitionFactories = [.. definitionFactoryPrefabs.Select(static f => f.Copy())];
        InstanceFactories = [.. instanceFactoryPrefabs.Select(static f => f.Copy())];
        foreach (var factory in DefinitionFactories) yield return Wait.For(factory.LoadDefinitions_Pass01());
        foreach (var factory in InstanceFactories) yield return Wait.For(factory.LoadDefinitions_Pass01());
        onCompleteCallback?.Invoke();
        IsAllocated = true;
        Log.Info("[GameDatabase.LoadDefinitions] done.");
    }

    public IEnumerator<Wait?> PostProcessDefinitions(Action? onCompleteCallback)
    {
        Log.Info("[GameDatabase.PostProcessDefinitions] begin...");
        foreach (var factory in DefinitionFactories) yield return Wait.For(factory.LoadDefinitions_Pass02());
        foreach (var factory in InstanceFactories) yield return Wait.For(factory.LoadDefinitions_Pass02());
        onCompleteCallback?.Invoke();
        IsPostProcessed = true;
        Log.Info("[GameDatabase.PostProcessDefinitions] done.");
    }

    protected override void OnAwakeRoutine() { }
}
