namespace Stellan.Beta;

/// <summary>Colours the score that the level above advises while the party's is lower.</summary>
public sealed class AdvisedScore : Component
{
    /// <summary>Shows the party; the strongest of the lanes counts when left out.</summary>
    [Authored] public LoadoutContextHolder? party;

    /// <summary>Gets its colour from the comparison.</summary>
    [Authored(Required = true)] public Label label;

    /// <summary>Says the party's score, where nothing else does.</summary>
    [Authored] public Label? own;

    /// <summary>The colour while the party is weaker than advised.</summary>
    [Authored] public Colour tooHigh;

    private GameStageContextHolder? _level;
    private Colour _usual;
    private int? _shown;

    protected override void OnStart()
    {
        _level = Owner.GetAbove<GameStageContextHolder>();
        _usual = label.Colour;
    }

    protected override void OnFrame()
    {
        int? score = FindScore();
        bool isTooHigh = _level?.Context?.TargetStageLevel is { } level && score < level.RecommendedBattleScore;
        label.Colour = isTooHigh ? tooHigh : _usual;
        if (own == null || score == _shown) return;
        _shown = score;
        own.Text = (score ?? 0).ToString("N0", CultureInfo.InvariantCulture);
    }

    /// <summary>Null while the party isn't known.</summary>
    private int? FindScore()
    {
        if (party != null) return party.Context?.BattleScore;
        int best = 0;
        foreach (var lane in GameSlotFactory.Instance.Instances.Values)
            if (lane.Definition.context == GameSlotFactory.Instance.tourContext) best = Math.Max(best, lane.BattleScore);
        return best;
    }
}
