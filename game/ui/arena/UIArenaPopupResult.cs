namespace Stellan.Beta;

/// <summary>Shows how a session ended, and what it did to score and tier, until the player has seen it.</summary>
public abstract class UIArenaPopupResult : UIArenaPopupComponent
{
    /// <summary>What the result shows one after another, each for its own outcome.</summary>
    [Authored] public UIArenaPopupResultWrap[] wraps = [];

    /// <summary>All is as before a session.</summary>
    [Authored] public BindableEvent onInitializeEvent { get; } = new();

    /// <summary>The player has reached a higher tier.</summary>
    [Authored] public BindableEvent onTierUpEvent { get; } = new();

    /// <summary>The player is still in the same tier.</summary>
    [Authored] public BindableEvent onTierKeepEvent { get; } = new();

    /// <summary>The player has fallen to a lower tier.</summary>
    [Authored] public BindableEvent onTierDownEvent { get; } = new();

    /// <summary>The popup shows it now.</summary>
    public void Activate()
    {
        long lastScore = Parent.Registry.PlayerScore, newScore = Parent.NewScore;
        ArenaTier lastTier = ArenaTier.GetTier(lastScore)!, newTier = ArenaTier.GetTier(newScore)!;
        wraps.Set(Parent.VictoryCount, Parent.DefeatCount, lastScore, newScore, newScore - lastScore, lastTier, newTier, Parent.ResultRewards);
        (newTier.level.CompareTo(lastTier.level) switch { > 0 => onTierUpEvent, < 0 => onTierDownEvent, _ => onTierKeepEvent }).Invoke();
    }

    public void Confirm() => Parent.Confirm();

    protected override void OnInitialize() => onInitializeEvent.Invoke();
}

public sealed class UIArenaPopupVictoryResult : UIArenaPopupResult;

public sealed class UIArenaPopupDefeatResult : UIArenaPopupResult;

/// <summary>A block of a result. Parts that are left out aren't shown.</summary>
public sealed class UIArenaPopupResultWrap : Component
{
    /// <summary>Won and lost duels.</summary>
    [Authored] public Label? victoryCountText, defeatCountText;

    /// <summary>The score before and after, and the change.</summary>
    [Authored] public Label? lastScoreText, newScoreText, scoreDiffText;

    /// <summary>The tier before and after, and the one above.</summary>
    [Authored] public ArenaTierView? lastTierView, newTierView, nextTierView;

    /// <summary>How far the new score is through its tier, from 0 to 1.</summary>
    [Authored] public ProgressBar? nextTierNormal;

    /// <summary>What the session gave.</summary>
    [Authored] public CurrencyContextHolder[] resultRewardViews = [];

    /// <summary>Gets the number of won duels.</summary>
    [Authored] public BindableEvent<int> gameScoreDiffEvent { get; } = new();

    public void Set(int victoryCount, int defeatCount, long lastScore, long newScore, long scoreDiff, ArenaTier? lastTier, ArenaTier? newTier, IReadOnlyList<CurrencyExpression>? resultRewards)
    {
        Write(victoryCountText, victoryCount);
        Write(defeatCountText, defeatCount);
        Write(lastScoreText, lastScore);
        Write(newScoreText, newScore);
        Write(scoreDiffText, scoreDiff);
        lastTierView?.Set(lastTier);
        newTierView?.Set(newTier);
        nextTierView?.Set(newTier?.GetNextTier());
        if (nextTierNormal != null) nextTierNormal.Value = ArenaTier.GetScoreNormal(newScore);
        resultRewardViews.Set(resultRewards);
        gameScoreDiffEvent.Invoke(victoryCount);

        static void Write(Label? label, long value)
        {
            if (label != null) label.Text = $"{value:N0}";
        }
    }
}

public static class UIArenaPopupResultWrapExtensions
{
    public static void Set(this UIArenaPopupResultWrap[] wraps, int victoryCount, int defeatCount, long lastScore, long newScore, long scoreDiff, ArenaTier? lastTier, ArenaTier? newTier,
        IReadOnlyList<CurrencyExpression>? resultRewards)
    {
        foreach (var wrap in wraps) wrap.Set(victoryCount, defeatCount, lastScore, newScore, scoreDiff, lastTier, newTier, resultRewards);
    }
}

/// <summary>Shows one picture of several: the one whose place is the number of won duels.</summary>
public sealed class UIArenaPopupResultGameScoreSubView : Component
{
    /// <summary>From no won duel on; some may be left out.</summary>
    [Authored] public SceneObject?[] views = [];

    public void Invoke(int gameScore)
    {
        for (int i = 0; i < views.Length; i++)
            if (views[i] is { } view) view.ActiveSelf = i == gameScore;
    }
}
