namespace Stellan.Beta;

/// <summary>On home's panel with the next goal: while that takes its time it leads to the mail, where gifts wait, and while it waits for new keys or lasts for weeks to something else that can be done today. Without tickets it leads to where one can be had.</summary>
public sealed class UIGoalErrand : Component
{
    /// <summary>Stands in place of what the panel usually says.</summary>
    [Authored(Required = true)] public SceneObject errand, usual;

    /// <summary>Names it.</summary>
    [Authored(Required = true)] public Label text;

    private readonly Ticker _looks = new(1);
    private News? _found;
    private (GuideAssetInstance? Goal, bool IsOutOfKeys) _told;

    public void Go() => _found?.Open();

    protected override void OnEnable() => Look();

    protected override void OnFrame()
    {
        if (_looks.Tick()) Look();
    }

    private void Look()
    {
        _looks.Restart();
        var goal = ProjectManager.I.Guide.Current;
        // Keys come and go without the goal's doing, also before home is there.
        var now = (goal, goal is { IsAchieved: false, Asset.spec.data.IsOutOfKeys: true });
        if (now != _told)
        {
            _told = now;
            goal?.InvokePropertyChanged();
        }
        _found = goal is not { IsAchieved: false, Asset.spec: { category: ContentCategory.Guide } spec } ? null
            : Errands.Mail.Title() != null ? Errands.Mail
            : !spec.data.IsSpent ? null
            : (spec.data is SummonGuideData ? Callings.Find() : null) ?? Errands.Find();
        (errand.ActiveSelf, usual.ActiveSelf) = (_found != null, _found == null);
        if (_found != null) text.Text = Localization.Get("Guide.Today", _found.Title()!);
    }
}
