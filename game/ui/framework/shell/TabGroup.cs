namespace Stellan.UI;

/// <summary>A row of tabs of which exactly one is chosen.</summary>
public sealed class TabGroup : Component
{
    private List<TabButton>? _buttons;
    private TabButton? _selected;

    /// <summary>All below it, in their order; gathered at first use.</summary>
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

    /// <summary>The nearest one where there is none of that place.</summary>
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

/// <summary>One tab: three looks and what it opens and closes.</summary>
public sealed class TabButton : Component, IClickHandler, IHoverHandler
{
    public enum State
    {
        Norm = 0,
        Enter = 1,
        Selected = 2,
    }

    /// <summary>Shown while nothing happens.</summary>
    [Authored] public SceneObject? normRect;

    /// <summary>Shown under the pointer; the normal look when left out.</summary>
    [Authored] public SceneObject? enterRect;

    /// <summary>Shown while it is chosen.</summary>
    [Authored] public SceneObject? selectedRect;

    /// <summary>The tab was chosen, by a click or by the game.</summary>
    [Authored] public BindableEvent OnSelected { get; } = new();

    /// <summary>Another one was chosen.</summary>
    [Authored] public BindableEvent OnDeselected { get; } = new();

    public TabGroup? Group { get; internal set; }

    /// <summary>Whether the pointer may choose it; its group always can.</summary>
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
        if (IsActive) OnTabSelected();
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
