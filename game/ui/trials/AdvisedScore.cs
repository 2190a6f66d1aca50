namespace Stellan.Beta;

/// <summary>Compares what the party is worth at the level above with the score that is advised there.</summary>
public sealed class AdvisedScore : Component
{
    /// <summary>Shows the party; the lane that does best there counts when left out.</summary>
    [Authored] public LoadoutContextHolder? party;

    /// <summary>Gets the party's score as it counts there, and the word before it.</summary>
    [Authored] public Label? own, word;

    /// <summary>The advised score: it gets the colour where the party's own isn't shown.</summary>
    [Authored] public Label? advised;

    /// <summary>The party was remembered from the last trial and is chosen later: too low is only what the best one doesn't reach either.</summary>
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
        // The same party is worth less at the next level, only because its foes last longer: nobody would see why.
        if (!hasBetter && worth.IsTooSlow(heroes)) word.SetKey("Score.InTime", TimeSpan.FromSeconds(level.TimeLimit).ToString(@"m\:ss", CultureInfo.InvariantCulture));
        else word.SetKey(hasBetter ? "Score.LastParty" : "Score.Here");
    }
}
