namespace Stellan.Beta;

/// <summary>Home's panel with the next goal. After the last one it goes.</summary>
public sealed class UIHomeGoal : Component
{
    /// <summary>Shows who asks, or what it is about.</summary>
    [Authored(Required = true)] public Image? face;

    /// <summary>How far it is, where there is something to count; else why it is worth it; and that it is reached.</summary>
    [Authored(Required = true)] public SceneObject? bar, words, done;

    /// <summary>What it brings.</summary>
    [Authored(Required = true)] public SceneObject? reward;

    private ProjectManager.GuideModule? _module;

    private GuideAssetInstance? Current => _module!.Current;

    public void Go() => Current?.Navigate();

    protected override void OnCreate()
    {
        _module = ProjectManager.I.Guide;
        _module.onPropertyChanged += Refresh;
        Refresh();
    }

    protected override void OnDestroy() => _module!.onPropertyChanged -= Refresh;

    private void Refresh()
    {
        var goal = Current;
        Owner.ActiveSelf = goal is { IsComplete: false };
        if (goal == null) return;
        face!.Sprite = goal.Icon ?? goal.Asset.decoration.face;
        bool isCounted = goal.Max > 1;
        (done!.ActiveSelf, bar!.ActiveSelf, words!.ActiveSelf) = (goal.IsAchieved, !goal.IsAchieved && isCounted, !goal.IsAchieved && !isCounted);
        reward!.ActiveSelf = goal.rewardAmount > 0;
    }
}
