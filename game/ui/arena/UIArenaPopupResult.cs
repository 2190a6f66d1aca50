namespace Stellan.Beta;

/// <summary>Shows how a session has ended, and how it has changed score and tier, until the player closes it.</summary>
public abstract class UIArenaPopupResult : UIArenaPopupComponent
{
    /// <summary>Parts of the result that are shown one after another, each for its own outcome.</summary>
    [Authored] public UIArenaPopupResultWrap[] wraps = [];

    /// <summary>Raised when the result is reset before a session.</summary>
    [Authored] public BindableEvent onInitializeEvent { get; } = new();

    /// <summary>Raised if the player has reached a higher tier.</summary>
    [Authored] public BindableEvent onTierUpEvent { get; } = new();

    /// <summary>Raised if the player is still in the same tier.</summary>
    [Authored] public BindableEvent onTierKeepEvent { get; } = new();

    /// <summary>Raised if the player has fallen to a lower tier.</summary>
    [Authored] public BindableEvent onTierDownEvent { get; } = new();

    /// <summary>Fills the result. Called when the popup shows it.</summary>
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

/// <summary>A part of a result. Fields that are left out aren't shown.</summary>
public sealed class UIArenaPopupResultWrap : Component
{
    /// <summary>Show the number of won and of lost duels.</summary>
    [Authored] public Label? victoryCountText, defeatCountText;

    /// <summary>Show the score before and after the session, and the difference.</summary>
    [Authored] public Label? lastScoreText, newScoreText, scoreDiffText;

    /// <summary>Show the tier before and after the session, and the next higher one.</summary>
    [Authored] public ArenaTierView? lastTierView, newTierView, nextTierView;

    /// <summary>Shows how far the new score has come within its tier, from 0 to 1.</summary>
    [Authored] public ProgressBar? nextTierNormal;

    /// <summary>Show the session's rewards.</summary>
    [Authored] public CurrencyContextHolder[] resultRewardViews = [];

    /// <summary>Raised with the number of won duels.</summary>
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

/// <summary>Shows one of several pictures, depending on the number of won duels.</summary>
public sealed class UIArenaPopupResultGameScoreSubView : Component
{
    /// <summary>The pictures, beginning with the one for no won duel. Some may be left out.</summary>
    [Authored] public SceneObject?[] views = [];

    public void Invoke(int gameScore)
    {
        for (int i = 0; i < views.Length; i++)
            if (views[i] is { } view) view.ActiveSelf = i == gameScore;
    }
}
