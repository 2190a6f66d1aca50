/*
 * Brings the player's saved things to life in five phases: reloading, internal filling, external
 * filling, post-processing and completion. Each phase is a routine that handles one factory after
 * another, then invokes its callback and sets its flag. The storages pass through all five inside
 * the first routine, and the later ones leave them out. Callers must start the phases in this
 * order, each after the one before has finished. GameDatabase must have created the factories by
 * then, because they are taken from its list.
 */
using Corvane.EngineTools.Components;
using Corvane.EngineTools.InstanceFactorySystem;

namespace Corvane.Halcyte.AppComponents;

/// <summary>
/// Loads what the player owns. Each phase runs for all factories before the next one begins. The storages run through all phases first,
/// because they contain the data of the other factories.
/// </summary>
public sealed class PlayerDatabase : AbstractSingleton<PlayerDatabase>
{
    /// <summary>
    /// The five flags follow the order of the phases. Each is set at the very end of its routine,
    /// so it is still unchanged while the callback runs and stays so if a factory or the callback
    /// throws.
    /// </summary>
    public bool IsReloaded { get; set; }
    public bool IsPolyFilledInternally { get; set; }
    public bool IsPolyFilledExternally { get; set; }
    public bool PostPolyFillDependenciesBuilt { get; set; }
    public bool IsInitialized { get; set; }

    /// <summary>
    /// Looked up in App on each access, so a handler that is replaced there takes effect here at
    /// once.
    /// </summary>
    public IPlayerDataHandler<IInstanceSaveData, BaseSaveResult> DataHandler => App.Instance.BackEndDataHandler;

    /// <summary>
    /// A lazy filter over the list that GameDatabase holds at the time of the access. Before
    /// GameDatabase.LoadDefinitions has filled that list it is empty, and a phase would finish
    /// without doing any work.
    /// </summary>
    private static IEnumerable<AbstractInstanceFactory> OtherFactories => GameDatabase.Instance.InstanceFactories.Where(static f => f is not UserDataFactory);

    public IEnumerator<Wait?> WaitFactoriesReloadingSavedInstances(Action? onCompleteCallback)
    {
        const string phase = nameof(ReloadSavedInstances);
        LogPhase(phase, "begin...");
        // The storages must be complete before the loop below, since the other factories read
        // their saved items out of them.
        var storages = UserDataFactory.Instance;
        yield return Wait.For(storages.ReloadSavedInstances());
        yield return Wait.For(storages.PolyFillInternally());
        yield return Wait.For(storages.PolyFillExternally());
        yield return Wait.For(storages.PostProcessInstances());
        yield return Wait.For(storages.CompleteInstances());
        foreach (var factory in OtherFactories) yield return Wait.For(factory.ReloadSavedInstances());
        onCompleteCallback?.Invoke();
        LogPhase(phase, "done.");
        IsReloaded = true;
    }

    /// <summary>
    /// The storages are already filled at this point, so only the other factories take part, as in
    /// the phases that follow.
    /// </summary>
    public IEnumerator<Wait?> WaitFactoriesInternalPolyFill(Action? onCompleteCallback)
    {
        LogPhase(nameof(PolyFillInternally), "begin...");
        foreach (var factory in OtherFactories) yield return Wait.For(factory.PolyFillInternally());
        onCompleteCallback?.Invoke();
        LogPhase(nameof(PolyFillInternally), "done.");
        IsPolyFilledInternally = true;
    }

    /// <summary>
    /// Must follow the internal filling of all factories, not just of the same one, which is why it
    /// is a loop of its own.
    /// </summary>
    public IEnumerator<Wait?> WaitFactoriesExternalPolyFill(Action? onCompleteCallback)
    {
        LogPhase(nameof(PolyFillExternally), "begin...");
        foreach (var factory in OtherFactories) yield return Wait.For(factory.PolyFillExternally());
        onCompleteCallback?.Invoke();
        LogPhase(nameof(PolyFillExternally), "done.");
        IsPolyFilledExternally = true;
    }

    public IEnumerator<Wait?> WaitFactoriesPostProcessingInstances(Action? onCompleteCallback)
    {
        LogPhase(nameof(PostProcessInstances), "begin...");
        // Gives control back to the runner before the first factory starts; the second one below
        // does so again between the last factory and the callback.
        yield return null;
        foreach (var factory in OtherFactories) yield return Wait.For(factory.PostProcessInstances());
        yield return null;
        onCompleteCallback?.Invoke();
        LogPhase(nameof(PostProcessInstances), "done.");
        PostPolyFillDependenciesBuilt = true;
    }

    public IEnumerator<Wait?> WaitFactoriesCompletingInstances(Action? onCompleteCallback)
    {
        LogPhase(nameof(CompleteInstances), "begin...");
        yield return null;
        foreach (var factory in OtherFactories) yield return Wait.For(factory.CompleteInstances());
        yield return null;
        onCompleteCallback?.Invoke();
        LogPhase(nameof(CompleteInstances), "done.");
        IsInitialized = true;
    }

    /// <summary>
    /// These five only start the routine and return, so the work is usually unfinished when they
    /// do. Use the callback, or wait for the matching Wait method, before starting the next phase.
    /// </summary>
    public void ReloadSavedInstances(object? settings, Action? onCompleteCallback) => StartRoutine(WaitFactoriesReloadingSavedInstances(onCompleteCallback));
    public void PolyFillInternally(Action? onCompleteCallback) => StartRoutine(WaitFactoriesInternalPolyFill(onCompleteCallback));
    public void PolyFillExternally(Action? onCompleteCallback) => StartRoutine(WaitFactoriesExternalPolyFill(onCompleteCallback));
    public void PostProcessInstances(Action? onCompleteCallback) => StartRoutine(WaitFactoriesPostProcessingInstances(onCompleteCallback));
    public void CompleteInstances(Action? onCompleteCallback) => StartRoutine(WaitFactoriesCompletingInstances(onCompleteCallback));

    /// <summary>Passes all changes to the data handler. The storages come last, because the other factories write into them.</summary>
    public void ResolveDirties()
    {
        // Runs in one go without yielding, unlike the loading phases.
        foreach (var factory in OtherFactories) factory.ResolveDirties();
        UserDataFactory.Instance.ResolveDirties();
    }

    protected override void OnAwakeRoutine() { }

    private static void LogPhase(string phase, string step) => Log.Info($"[PlayerDatabase.{phase}] {step}");
}
