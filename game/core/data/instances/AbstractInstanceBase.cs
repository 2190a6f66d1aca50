using Corvane.EngineTools.InstanceFactorySystem;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>
/// Something that the player owns, on a scene object of its own. Its factory creates it, initializes it in three steps and disposes of it.
/// All changes of a frame are saved together at the frame's end.
/// </summary>
public abstract class AbstractInstanceBase<TInstance, TDefinition, TSaveData> : Component, IInstance<TDefinition, TSaveData>
    where TDefinition : AbstractInstanceDefinition<TDefinition>
    where TSaveData : class, IInstanceSaveData
{
    private TDefinition _definition = null!;
    private TSaveData _saveData = null!;
    private bool _isDisposed;

    public string Id => _saveData.InstanceId;

    public TDefinition Definition => _definition;

    public TSaveData SaveData => _saveData;

    public bool IsDirty { get; private set; }

    public abstract IContext? Context { get; }

    /// <summary>Whether changes are saved at all.</summary>
    public abstract bool IsPersistent { get; }

    public TSaveData GetSaveDataInternally() => _saveData;

    public void SetSaveDataInternally(TSaveData newSaveData)
    {
        _saveData = newSaveData;
        _definition = GetDefinitionInternally(newSaveData.DefinitionId);
    }

    /// <summary>Marks the instance to be saved. Has no effect on instances that aren't persistent.</summary>
    public void SetDirty()
    {
        if (IsPersistent && !_isDisposed) IsDirty = true;
    }

    /// <summary>Saves the instance now, even if nothing has changed.</summary>
    public void Save()
    {
        IsDirty = false;
        if (IsPersistent) SaveInternally();
    }

    /// <summary>Called once, by the factory.</summary>
    public void Dispose()
    {
        ObjectDisposedException.ThrowIf(_isDisposed, Id);
        _isDisposed = true;
        // The object exists until the frame ends. Until then it must neither save itself nor send events.
        Enabled = false;
        OnDispose();
        // A save at the end of the frame would restore the deleted data.
        IsDirty = false;
        Owner.Destroy();
    }

    /// <summary>First step of the initialization, for what depends only on the definition and the saved data.</summary>
    public abstract void InitializeStandaloneProperties();

    /// <summary>Second step of the initialization, for what depends on other instances; all of them exist by now.</summary>
    public abstract void InitializeRelativeProperties();

    /// <summary>Last step of the initialization, when all instances are connected.</summary>
    public abstract void CompleteProperties();

    protected abstract TDefinition GetDefinitionInternally(string definitionId);

    protected abstract void SaveInternally();

    /// <summary>Called at the end of each frame, before changes are saved.</summary>
    protected virtual void OnLateUpdate() { }

    protected virtual void OnDispose() { }

    /// <summary>
    /// Saves changes at the end of the frame. If an override doesn't call it, they are saved with the next flush instead.
    /// </summary>
    protected override void OnLateFrame()
    {
        OnLateUpdate();
        if (IsDirty) Save();
    }

    /// <summary>Marks the instance again after a failed write, so that the next frame repeats it.</summary>
    protected void OnSaveFailed() => SetDirty();
}
