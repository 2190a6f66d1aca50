namespace Stellan.Beta;

/// <summary>Compares the party's score at the level above with the recommended score.</summary>
public sealed class AdvisedScore : Component
{
    /// <summary>The party to compare. When left out, it is the party of the lane that does best at this level.</summary>
    [Authored] public LoadoutContextHolder? party;

    /// <summary>Show the party's score at this level, and the word before it.</summary>
    [Authored] public Label? own, word;

    /// <summary>Shows the recommended score. It is coloured if the party's own score isn't shown.</summary>
    [Authored] public Label? advised;

    /// <summary>
    /// Whether the party is only remembered from the last trial and is chosen later. Its score is then too low only if the best party
    /// doesn't reach the recommended one either.
    /// </summary>
    [Authored] public bool isChosenLater;

    private readonly Ticker _looks = new(0.25);
    private GameStageContextHolder? _level;
    private Colour _usual;

    protected override void OnStart()
    {
        _level = Owner.GetAbove<GameStageContextHolder>();
        _usual = (own ?? advised)!.Colour;
    }

    protected override void OnFrame()
    {
        if (_level?.Context?.TargetStageLevel is not { } level || !_looks.Tick()) return;
        if ((party == null ? FreeLands.FindParty(level) : party.Context?.Instance?.GetCharacters()) is not { } places) return;
        Character[] heroes = [.. places.OfType<Character>()];
        var worth = PartyWorth.At(level);
        int score = worth.ScoreOf(heroes);
        bool isLow = score < level.RecommendedBattleScore, hasBetter = isLow && isChosenLater && TrialFill.GetBestScore(level) >= level.RecommendedBattleScore;
        (own ?? advised)!.Colour = hasBetter ? _usual : ScoreOutlook.ColourOf(score, level.RecommendedBattleScore, _usual);
        if (own != null) own.Text = $"{score:N0}";
        if (word == null) return;
        // The same party has a lower score at a level whose foes last longer, so the words name the time limit as the reason.
        if (!hasBetter && worth.IsTooSlow(heroes)) word.SetKey("Score.InTime", TimeSpan.FromSeconds(level.TimeLimit).ToString(@"m\:ss", CultureInfo.InvariantCulture));
        else word.SetKey(hasBetter ? "Score.LastParty" : "Score.Here");
    }
}
