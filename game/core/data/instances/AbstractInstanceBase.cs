using Corvane.EngineTools.InstanceFactorySystem;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>
/// One thing that the player owns, on an object of its own. Its factory makes it, sets it up in three steps and
/// disposes it. However often it changes in a frame, it saves itself once, late in that frame.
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

    /// <summary>After a change of the saved values. Things that are not kept never become dirty.</summary>
    public void SetDirty()
    {
        if (IsPersistent && !_isDisposed) IsDirty = true;
    }

    /// <summary>Saves now, changed or not.</summary>
    public void Save()
    {
        IsDirty = false;
        if (IsPersistent) SaveInternally();
    }

    /// <summary>Only its factory calls this, once.</summary>
    public void Dispose()
    {
        ObjectDisposedException.ThrowIf(_isDisposed, Id);
        _isDisposed = true;
        // It exists until the frame ends, and must neither save itself again nor speak.
        Enabled = false;
        OnDispose();
        // Its object goes at the end of the frame. A late save would bring the deleted values back.
        IsDirty = false;
        Owner.Destroy();
    }

    /// <summary>Set-up that needs nothing but its own definition and saved values.</summary>
    public abstract void InitializeStandaloneProperties();

    /// <summary>Set-up that needs other instances: all exist by now.</summary>
    public abstract void InitializeRelativeProperties();

    /// <summary>Last set-up, when all instances are related.</summary>
    public abstract void CompleteProperties();

    protected abstract TDefinition GetDefinitionInternally(string definitionId);

    protected abstract void SaveInternally();

    /// <summary>Before the late frame's save.</summary>
    protected virtual void OnLateUpdate() { }

    protected virtual void OnDispose() { }

    /// <summary>A subclass that replaces this saves itself only when the next flush begins.</summary>
    protected override void OnLateFrame()
    {
        OnLateUpdate();
        if (IsDirty) Save();
    }

    /// <summary>A write that failed is tried again with the next frame's changes.</summary>
    protected void OnSaveFailed() => SetDirty();
}
