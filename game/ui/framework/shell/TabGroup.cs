namespace Stellan.UI;

/// <summary>A row of tabs of which exactly one is chosen.</summary>
public sealed class TabGroup : Component
{
    private List<TabButton>? _buttons;
    private TabButton? _selected;

    /// <summary>All tabs below the object, in their order. Collected at the first use.</summary>
    public IReadOnlyList<TabButton> Buttons
    {
        get
        {
            if (_buttons != null) return _buttons;
            _buttons = Owner.AllBelow<TabButton>();
            foreach (var button in _buttons) button.Group = this;
            return _buttons;
        }
    }

    public void OnTabSelected(TabButton? value)
    {
        if (value != null && value == _selected) return;
        if (_selected != null) _selected.Deselect();
        else
            foreach (var button in Buttons)
                if (button != value) button.Deselect();
        _selected = value;
        value?.Select();
    }

    public void OnTabEnter(TabButton value) => value.Enter();

    public void OnTabExit(TabButton value) => value.Exit();

    /// <summary>Selects the tab at an index, or the nearest one if there is none.</summary>
    public void Select(int index) => OnTabSelected(Buttons.Count == 0 ? null : Buttons[Math.Clamp(index, 0, Buttons.Count - 1)]);

    public void Deselect()
    {
        foreach (var button in Buttons) button.Deselect();
    }

    protected override void OnStart()
    {
        if (_selected == null) Select(0);
    }

    protected override void OnDisable() => _selected = null;
}

/// <summary>One tab. It has a look for each of its three states and events that open and close its page.</summary>
public sealed class TabButton : Component, IClickHandler, IHoverHandler
{
    public enum State
    {
        Norm = 0,
        Enter = 1,
        Selected = 2,
    }

    /// <summary>Shown while the tab is neither chosen nor under the pointer.</summary>
    [Authored] public SceneObject? normRect;

    /// <summary>Shown while the pointer is on the tab. When left out, the normal look stays.</summary>
    [Authored] public SceneObject? enterRect;

    /// <summary>Shown while the tab is chosen.</summary>
    [Authored] public SceneObject? selectedRect;

    /// <summary>Raised when the tab has been chosen, by a click or by the game.</summary>
    [Authored] public BindableEvent OnSelected { get; } = new();

    /// <summary>Raised when another tab has been chosen.</summary>
    [Authored] public BindableEvent OnDeselected { get; } = new();

    public TabGroup? Group { get; internal set; }

    /// <summary>Whether a click can choose the tab. The group can always do so.</summary>
    public bool IsActive { get; set; } = true;

    public State state { get; private set; }

    public void SetState(State value)
    {
        state = value;
        if (normRect != null) normRect.ActiveSelf = value == State.Norm || (enterRect == null && value == State.Enter);
        if (normRect != null && enterRect != null) enterRect.ActiveSelf = value == State.Enter;
        if (selectedRect != null) selectedRect.ActiveSelf = value == State.Selected;
    }

    public void Select()
    {
        SetState(State.Selected);
        OnSelected.Invoke();
    }

    public void Deselect()
    {
        SetState(State.Norm);
        OnDeselected.Invoke();
    }

    public void Enter()
    {
        if (state != State.Selected) SetState(State.Enter);
    }

    public void Exit()
    {
        if (state != State.Selected) SetState(State.Norm);
    }

    public void OnTabEnter() => Group?.OnTabEnter(this);

    public void OnTabSelected() => Group?.OnTabSelected(this);

    public void OnTabExit() => Group?.OnTabExit(this);

    void IClickHandler.OnClick(PointerEvent e)
    {
        if (IsActive && CanvasGroup.Allows(Owner)) OnTabSelected();
    }

    void IHoverHandler.OnEnter(PointerEvent e)
    {
        if (IsActive) OnTabEnter();
    }

    void IHoverHandler.OnExit(PointerEvent e)
    {
        if (IsActive) OnTabExit();
    }
}
