namespace Engine;

/// <summary>A switch, a check box or a tab: on or off.</summary>
public sealed class Toggle : Control, IClickHandler
{
    private const float SlideSeconds = 0.12f;

    private bool _isOn;
    private ToggleGroup? _group;
    private float _knob;
    private Colour _onColour;

    /// <summary>
    /// Whether the toggle is on. A change raises <see cref="OnChange"/>. In a group, the toggle that is on stays on until another one is
    /// switched on.
    /// </summary>
    [Authored]
    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (value || _group is not { MayAllBeOff: false } || LifeStage == LifeStage.Made) Set(value, true);
        }
    }

    /// <summary>
    /// Group in which one toggle at a time is on. When left out, the toggle joins the group on its parent object, if there is one.
    /// </summary>
    [Authored]
    public ToggleGroup? Group
    {
        get => _group;
        set
        {
            _group?.Toggles.Remove(this);
            _group = value;
            if (LifeStage != LifeStage.Made) _group?.Join(this);
        }
    }

    /// <summary>Object that is visible only while the toggle is on.</summary>
    [Authored]
    public SceneObject? Mark { get; set; }

    /// <summary>Label that has another colour while the toggle is off.</summary>
    [Authored]
    public Label? Caption { get; set; }

    /// <summary>Colour of the caption while the toggle is off.</summary>
    [Authored]
    public Colour OffColour { get; set; } = Palette.Find("Cream");

    /// <summary>
    /// Whether the toggle is drawn as a sliding switch. If not, a panel on its object shows its state, with the style "NameOff" while it is
    /// off.
    /// </summary>
    [Authored]
    public bool IsSwitch { get; set; }

    /// <summary>Raised when the toggle is switched on or off, by the player, by code or by another toggle of its group.</summary>
    [Authored]
    public BindableEvent<bool> OnChange { get; } = new();

    protected override void OnCreate()
    {
        _knob = _isOn ? 1 : 0;
        _group ??= Owner.Parent?.Get<ToggleGroup>();
        _group?.Join(this);
        if (Caption != null) _onColour = Caption.Colour;
        ShowState();
    }

    protected override void OnDestroy() => _group?.Toggles.Remove(this);

    void IClickHandler.OnClick(PointerEvent e) => Submit();

    public override void Submit()
    {
        if (IsUsable) IsOn = !_isOn;
    }

    /// <summary>
    /// Switches the toggle without raising <see cref="OnChange"/>. The knob moves at once: it slides only when the player uses the switch.
    /// </summary>
    public void SetSilently(bool isOn)
    {
        Set(isOn, false);
        _knob = isOn ? 1 : 0;
    }

    protected internal override void Draw(Painter painter, in Rect area, float alpha)
    {
        if (!IsSwitch) return;
        if (!painter.IsRepeating) _knob = Math.Clamp(_knob + Clock.RealDelta / SlideSeconds * (_isOn ? 1 : -1), 0, 1);
        alpha *= Look == ControlLook.Off ? 0.5f : 1;
        painter.DrawPanel(PanelStyle.Find(_isOn ? "ToggleOn" : "ToggleOff"), area, alpha);
        float size = area.Height - 8;
        painter.DrawPanel(PanelStyle.Find("Knob"), new Rect(area.X + 4 + (area.Width - 8 - size) * _knob, area.Y + 4, size, size), alpha);
    }

    internal override void UpdateLook(bool isAllowed)
    {
        base.UpdateLook(isAllowed);
        if (!IsSwitch && Look != ControlLook.Off) Look = _isOn ? ControlLook.Idle : ControlLook.Off;
    }

    internal void Set(bool isOn, bool tells)
    {
        if (_isOn == isOn) return;
        _isOn = isOn;
        if (LifeStage == LifeStage.Made) return;
        ShowState();
        if (isOn) _group?.SwitchOthersOff(this, tells);
        if (tells) OnChange.Invoke(isOn);
    }

    private void ShowState()
    {
        if (Caption != null) Caption.Colour = _isOn ? _onColour : OffColour;
        if (Mark != null) Mark.ActiveSelf = _isOn;
    }
}

/// <summary>A group of toggles, of which one at a time is on.</summary>
public sealed class ToggleGroup : Component
{
    internal readonly List<Toggle> Toggles = [];

    /// <summary>Whether the toggle that is on can be switched off, so that none is on.</summary>
    [Authored]
    public bool MayAllBeOff { get; set; }

    public Toggle? Current => Toggles.Find(static t => t.IsOn);

    internal void Join(Toggle toggle)
    {
        if (Toggles.Contains(toggle)) return;
        Toggles.Add(toggle);
        if (toggle.IsOn) SwitchOthersOff(toggle, false);
    }

    internal void SwitchOthersOff(Toggle toggle, bool tells)
    {
        for (int i = 0; i < Toggles.Count; i++)
            if (Toggles[i] is { IsOn: true } other && other != toggle) other.Set(false, tells);
    }
}
