namespace Stellan.Beta;

/// <summary>On home's panel with the next goal: while that waits for new keys or lasts for weeks, it names something that can be done today, and leads there.</summary>
public sealed class UIGoalErrand : Component
{
    private const float SecondsBetweenLooks = 1;

    /// <summary>Stands in place of what the panel usually says.</summary>
    [Authored(Required = true)] public SceneObject errand, usual;

    /// <summary>Names it.</summary>
    [Authored(Required = true)] public Label text;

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
        _found = ProjectManager.I.Guide.Current is { IsAchieved: false } goal && goal.Asset.spec.data.IsSpent ? Errands.Find() : null;
        (errand.ActiveSelf, usual.ActiveSelf) = (_found != null, _found == null);
        if (_found != null) text.Text = Localization.Get("Guide.Today", _found.Title()!);
    }
}
