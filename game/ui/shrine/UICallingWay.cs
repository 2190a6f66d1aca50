namespace Stellan.Beta;

/// <summary>While not even one call can be paid, the place of ten leads to where a ticket is to be had today, or says that new ones come tomorrow.</summary>
public sealed class UICallingWay : Component
{
    /// <summary>Calls one.</summary>
    [Authored(Required = true)] public UIShrineWindowPanelBasicItem one;

    /// <summary>One of them is shown: ten calls, the way to a ticket, and that there is none.</summary>
    [Authored(Required = true)] public SceneObject ten, way, tomorrow;

    private readonly Ticker _looks = new(1);
    private News? _found;

    public void Go() => _found?.Open();

    protected override void OnEnable() => Look();

    protected override void OnFrame()
    {
        if (_looks.Tick()) Look();
    }

    private void Look()
    {
        _looks.Restart();
        _found = one.CanPay ? null : Callings.Find();
        var shown = _found != null ? way : Callings.AreOver ? tomorrow : ten;
        if (!shown.ActiveSelf) Pointer.IgnoreLate(Owner);
        foreach (var place in (ReadOnlySpan<SceneObject>)[ten, way, tomorrow]) place.ActiveSelf = place == shown;
        if (_found != null) way.GetBelow<Label>()!.Text = Localization.Get("Guide.Today", _found.Title()!);
    }
}
