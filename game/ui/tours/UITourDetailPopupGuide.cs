namespace Stellan.Beta;

/// <summary>Marks the lane's page while the current guide is about this lane.</summary>
public sealed class UITourDetailPopupGuide : Component, IPingReceiver
{
    /// <summary>Shown while the guide is about this lane.</summary>
    [Authored(Required = true)] public SceneObject target;

    /// <summary>Raised when a character of the guide's lane has changed level.</summary>
    [Authored] public BindableEvent onCharacterLevelUpEvent { get; } = new();

    private bool _isDirty;

    private UITourDetailDisplay Display => Owner.GetAbove<UITourDetailDisplay>()!;

    private bool IsConcerned => ProjectManager.I.Guide.Current?.Condition == Display.GameSlot.Id;

    public void Refresh()
    {
        bool wasDirty = _isDirty;
        _isDirty = false;
        if (wasDirty && Display.IsActive) target.ActiveSelf = IsConcerned;
    }

    protected override void OnEnable()
    {
        _isDirty = true;
        this.Listen<CharacterLevelChangedEvent>(OnLevelChanged);
    }

    protected override void OnFrame() => Refresh();

    private bool OnLevelChanged(CharacterLevelChangedEvent message)
    {
        if (!Display.IsActive || !IsConcerned || !Display.GameSlot.CharacterIds.Contains(message.CharacterId)) return false;
        onCharacterLevelUpEvent.Invoke();
        return true;
    }
}
