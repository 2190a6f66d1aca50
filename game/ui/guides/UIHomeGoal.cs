namespace Stellan.Beta;

/// <summary>Home's panel with the next goal. After the last one it goes.</summary>
public sealed class UIHomeGoal : Component, IPingReceiver
{
    /// <summary>Shows who asks, or what it is about.</summary>
    [Authored(Required = true)] public Image? face;

    /// <summary>How far it is, where there is something to count; else why it is worth it; and that it is reached.</summary>
    [Authored(Required = true)] public SceneObject? bar, words, done;

    /// <summary>How far a land's levels are won, where the goal is one of them.</summary>
    [Authored(Required = true)] public ProgressBar? way;

    /// <summary>The same in numbers.</summary>
    [Authored(Required = true)] public Label? wayText;

    /// <summary>What it brings.</summary>
    [Authored(Required = true)] public SceneObject? reward;

    private ProjectManager.GuideModule? _module;

    private GuideAssetInstance? Current => _module!.Current;

    public void Go() => Current?.Navigate();

    protected override void OnCreate()
    {
        _module = ProjectManager.I.Guide;
        _module.onPropertyChanged += Refresh;
        PingSystem.Listen<GameStageLevelClearedChangedEvent>(this, OnLevelWon);
        Refresh();
    }

    protected override void OnDestroy()
    {
        PingSystem.Unlisten<GameStageLevelClearedChangedEvent>(this, OnLevelWon);
        _module!.onPropertyChanged -= Refresh;
    }

    private bool OnLevelWon(GameStageLevelClearedChangedEvent message)
    {
        if (Current?.Asset.spec.data is not ILandGoal goal || goal.Land.Id != message.GameStageId) return false;
        Refresh();
        return true;
    }

    private void Refresh()
    {
        var goal = Current;
        Owner.ActiveSelf = goal is { IsComplete: false };
        if (goal == null) return;
        face!.Sprite = goal.Icon ?? goal.Asset.decoration.face;
        bool isCounted = goal.Max > 1, isOnWay = ShowWay(goal.Asset.spec.data as ILandGoal);
        done!.ActiveSelf = goal.IsAchieved;
        way!.Owner.ActiveSelf = !goal.IsAchieved && isOnWay;
        bar!.ActiveSelf = !goal.IsAchieved && isCounted;
        words!.ActiveSelf = !goal.IsAchieved && !isCounted && !isOnWay;
        reward!.ActiveSelf = goal.rewardAmount > 0;
    }

    /// <summary>A land where nothing is won yet is worth a word instead.</summary>
    private bool ShowWay(ILandGoal? goal)
    {
        if (goal == null || GameStageFactory.Instance.Instances[goal.Land.Id].LevelCleared + 1 is not (> 0 and var won)) return false;
        (way!.Max, way.Value) = (goal.Level + 1, won);
        wayText!.Text = string.Create(CultureInfo.InvariantCulture, $"{won} / {goal.Level + 1}");
        return true;
    }
}
