namespace Stellan.Beta;

/// <summary>Colours the score that the level above advises while the party's is lower.</summary>
public sealed class AdvisedScore : Component
{
    /// <summary>Shows the party.</summary>
    [Authored(Required = true)] public LoadoutContextHolder? party;

    /// <summary>Shows the score that is advised.</summary>
    [Authored(Required = true)] public Label? label;

    /// <summary>Its colour then.</summary>
    [Authored] public Colour tooHigh;

    private GameStageContextHolder? _level;
    private Colour _usual;

    protected override void OnStart()
    {
        _level = Owner.GetAbove<GameStageContextHolder>();
        _usual = label!.Colour;
    }

    protected override void OnFrame()
    {
        bool isTooHigh = _level?.Context?.TargetStageLevel is { } level && party!.Context is { } context && context.BattleScore < level.RecommendedBattleScore;
        label!.Colour = isTooHigh ? tooHigh : _usual;
    }
}
