namespace Stellan.Beta;

/// <summary>Home's panel with the next goal. Hidden after the last one.</summary>
public sealed class UIHomeGoal : Component, IPingReceiver
{
    /// <summary>Shows who sets the goal, or what the goal is about.</summary>
    [Authored(Required = true)] public Image face;

    /// <summary>The progress, if the goal counts something, or else the reason why it is worthwhile.</summary>
    [Authored(Required = true)] public SceneObject bar, words;

    /// <summary>The headings that say that the goal comes next, and that it has been reached.</summary>
    [Authored(Required = true)] public SceneObject next, done;

    /// <summary>
    /// Shows how many levels of a land have been won. Used if the goal is one of these levels, or a lane that one of them opens.
    /// </summary>
    [Authored(Required = true)] public ProgressBar way;

    /// <summary>Shows the same in words.</summary>
    [Authored(Required = true)] public Label wayText;

    /// <summary>The goal's reward.</summary>
    [Authored(Required = true)] public SceneObject reward;

    private ProjectManager.GuideModule _module = null!;

    private LessonFight? _hurdle;

    private GuideAssetInstance? Current => _module.Current;

    /// <summary>The fight for which the current lesson waits, because the party is too weak for it.</summary>
    private LessonFight? Hurdle => (Current?.Core as AbstractTutorialGuide)?.Hurdle;

    /// <summary>The land in which the goal is won, and the level there, from 0.</summary>
    private (GameStageDefinition Land, int Level)? Way => Current?.Asset.spec.data switch
    {
        ILandLevelGoal goal when !goal.Land.GetLevel(goal.Level).IsLevelCleared() => (goal.Land, goal.Level),
        ILaneGoal { Lane.Id: var id } when !GameSlotFactory.Instance.Instances[id].IsUnlocked && GameSlotUnlockFlowMonitor.Instance.GetSlotUnlockTrial(id, out var trial) =>
            (trial!.GetStage()!.Definition, trial.StageLevel),
        _ => null,
    };

    /// <summary>Takes the reward. The second click of a double click is ignored, because it would be meant for the next goal.</summary>
    public void Take()
    {
        if (!Pointer.IsSecondClick()) Current?.Complete();
    }

    /// <summary>Leads to where the goal can be reached. The second click of a double click is ignored.</summary>
    public void Go()
    {
        if (!Pointer.IsSecondClick()) Current?.Navigate();
    }

    protected override void OnCreate()
    {
        _module = ProjectManager.I.Guide;
        _module.onPropertyChanged += Refresh;
        this.Listen<GameStageLevelClearedChangedEvent>(RefreshAfter);
        this.Listen<GameSlotUnlockedEvent>(RefreshAfter);
        this.Listen<GameSlotSetStageEvent>(RefreshAfter);
        this.Listen<LanguageChanged>(RefreshAfter);
        Refresh();
    }

    protected override void OnFrame()
    {
        if (Hurdle != _hurdle) Refresh();
    }

    protected override void OnDestroy() => _module.onPropertyChanged -= Refresh;

    private bool RefreshAfter<TMessage>(TMessage _)
    {
        Refresh();
        return true;
    }

    private void Refresh()
    {
        var goal = Current;
        _hurdle = Hurdle;
        Owner.ActiveSelf = goal is { IsComplete: false };
        if (goal == null) return;
        face.Sprite = goal.Icon ?? goal.Asset.decoration.face;
        bool isCounted = goal.Max > 1, isOnWay = ShowWay();
        (next.ActiveSelf, done.ActiveSelf) = (!goal.IsAchieved, goal.IsAchieved);
        // The tower can't be climbed without a fight.
        next.Get<Label>()!.SetKey(goal is { Asset.spec.data: SectorClearGuideData { sectorType: not SectorType.Tower } } ? "Guide.NextCollect" : "Guide.Next");
        done.Get<Label>()!.SetKey(goal.AchievedKey);
        way.Owner.ActiveSelf = !goal.IsAchieved && isOnWay;
        bar.ActiveSelf = !goal.IsAchieved && isCounted && !isOnWay;
        words.ActiveSelf = goal.IsAchieved || !isCounted && !isOnWay;
        reward.ActiveSelf = goal.rewardAmount > 0;
    }

    /// <summary>
    /// Shows the progress towards a goal in a land, and returns whether there is any. A fight that is still too hard comes first. If
    /// nothing has been won in the land yet, the reason for the goal is shown instead.
    /// </summary>
    private bool ShowWay()
    {
        if (_hurdle is { Score: var score, Advised: var advised })
        {
            (way.Max, way.Value) = (advised, score);
            wayText.Text = Localization.Get("Guide.Score", $"{score:N0}", $"{advised:N0}");
            return true;
        }
        if (Way is not var (land, level) || GameStageFactory.Instance.Instances[land.Id].LevelCleared + 1 is not (> 0 and var won)) return false;
        (way.Max, way.Value) = (level + 1, won);
        wayText.Text = string.Create(CultureInfo.InvariantCulture, $"{Localization.Get(land.GetLevel(0).NameKey)} {won} / {level + 1}");
        return true;
    }
}
