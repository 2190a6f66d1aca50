namespace Stellan.Beta;

/// <summary>
/// While the player can't pay for a single call, replaces the button for ten calls: it leads to where a ticket is available today, or says
/// that there will be new ones tomorrow.
/// </summary>
public sealed class UICallingWay : Component
{
    /// <summary>The button for one call.</summary>
    [Authored(Required = true)] public UIShrineWindowPanelBasicItem one;

    /// <summary>
    /// Objects of which one is shown: the button for ten calls, the way to a ticket, and the words that there are none today.
    /// </summary>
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
        Meaning.Set(Owner, shown);
        foreach (var place in (ReadOnlySpan<SceneObject>)[ten, way, tomorrow]) place.ActiveSelf = place == shown;
        if (_found != null) way.GetBelow<Label>()!.Text = Localization.Get("Guide.Today", _found.Title()!);
    }
}
