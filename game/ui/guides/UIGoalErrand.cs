namespace Stellan.Beta;

/// <summary>
/// Adds a suggestion to home's panel with the next goal. While the goal takes time, it leads to the mail, where gifts may be waiting. While
/// the goal waits for new keys or lasts for weeks, it leads to something else that the player can do today. If the goal needs shrine
/// tickets, it leads to where the player can get one.
/// </summary>
public sealed class UIGoalErrand : Component
{
    /// <summary>The suggestion, and what the panel shows otherwise.</summary>
    [Authored(Required = true)] public SceneObject errand, usual;

    /// <summary>Names the suggestion.</summary>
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
        // The goal doesn't notice when the player gets or spends keys, so its listeners are informed here.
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
