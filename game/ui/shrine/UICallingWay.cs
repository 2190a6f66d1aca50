namespace Stellan.Beta;

/// <summary>While not even one call can be paid, the place of ten leads to where a ticket is to be had today, or says that new ones come tomorrow.</summary>
public sealed class UICallingWay : Component
{
    private const float SecondsBetweenLooks = 1;

    /// <summary>Calls one.</summary>
    [Authored(Required = true)] public UIShrineWindowPanelBasicItem one;

    /// <summary>One of them is shown: ten calls, the way to a ticket, and that there is none.</summary>
    [Authored(Required = true)] public SceneObject ten, way, tomorrow;

    private News? _found;
    private float _secondsToLook;

    public void Go() => _found?.Open();

    protected override void OnEnable() => Look();

    protected override void OnFrame()
    {
        if ((_secondsToLook -= Clock.RealDelta) <= 0) Look();
    }

    private void Look()
    {
        _secondsToLook = SecondsBetweenLooks;
        _found = one.CanPay ? null : Callings.Find();
        var shown = _found != null ? way : Callings.AreOver ? tomorrow : ten;
        if (!shown.ActiveSelf) Pointer.IgnoreLate(Owner);
        foreach (var place in (ReadOnlySpan<SceneObject>)[ten, way, tomorrow]) place.ActiveSelf = place == shown;
        if (_found != null) way.GetBelow<Label>()!.Text = Localization.Get("Guide.Today", _found.Title()!);
    }
}
