using Corvane.Halcyte.Components;

namespace Stellan.Beta;

/// <summary>A band of arena scores: its badge, the lands its battles are fought in, what they pay and how they move the score.</summary>
public sealed class ArenaTier : AbstractAsset
{
    /// <summary>What one outcome does to the score.</summary>
    public sealed class ArenaTierScoringFormula
    {
        /// <summary>The change against a rival of the same score.</summary>
        [Authored] public int scoreBonusBase;

        /// <summary>The lowest change, and the highest.</summary>
        [Authored] public int[] scoreBonusRange = [0, 0];
    }

    /// <summary>How a session moves the score.</summary>
    public sealed class ArenaTierScoringFormulaBase
    {
        /// <summary>So much of the rival's lead in score is added to the change.</summary>
        [Authored] public float rankScoreFactor;

        /// <summary>One for each number of won duels, from none on.</summary>
        [Authored] public float[] gameScoreFactors = [];

        /// <summary>How the score moves after a victory.</summary>
        [Authored] public ArenaTierScoringFormula victory = new();

        /// <summary>How the score moves after a defeat.</summary>
        [Authored] public ArenaTierScoringFormula defeat = new();
    }

    /// <summary>Its place among the tiers.</summary>
    [Authored] public int level;

    /// <summary>The badge that stands for the tier.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Lies behind the badge.</summary>
    [Authored] public Sprite? background;

    /// <summary>Text key of the name.</summary>
    [Authored(Required = true), TextKey] public string nameKey = "";

    /// <summary>The land of each duel, in their order.</summary>
    [Authored] public ThemeGameObject[] themes = [];

    /// <summary>The lowest and the highest score of the band.</summary>
    [Authored] public long scoreMin, scoreMax;

    /// <summary>A defeat never takes the score below it.</summary>
    [Authored] public long defeatScoreMin;

    /// <summary>How a session moves the score.</summary>
    [Authored] public ArenaTierScoringFormulaBase scoringFormula = new();

    /// <summary>Paid for reaching the tier.</summary>
    [Authored] public RewardDefinition[] tierUpRewards = [];

    /// <summary>What a won session pays.</summary>
    [Authored] public RewardDefinition[] victoryRewards = [];

    /// <summary>What a lost one pays.</summary>
    [Authored] public RewardDefinition[] defeatRewards = [];

    private static ArenaTier[] Tiers => SettingHub.I.arena.tiers;

    public override string ID => nameKey;

    /// <summary>The tier of a score: the first below 1, the last where no band fits. Null while no tiers are authored.</summary>
    public static ArenaTier? GetTier(long score) =>
        Tiers.Length == 0 ? null : score < 1 ? Tiers[0] : Array.Find(Tiers, t => t.ValidateScore(score)) ?? Tiers[^1];

    /// <summary>Where a score stands in its tier's band, from 0 to 1.</summary>
    public static float GetScoreNormal(long score) =>
        GetTier(score) is { } tier && tier.scoreMax > tier.scoreMin ? Math.Clamp((score - tier.scoreMin) / (float)(tier.scoreMax - tier.scoreMin), 0, 1) : 0;

    public bool ValidateScore(long score) => scoreMin <= score && score <= scoreMax;

    public void GetVictoryScore(long playerScore, long rivalScore, int victoryCount, int defeatCount, out long newScore) =>
        newScore = playerScore + Change(scoringFormula.victory, playerScore, rivalScore, victoryCount);

    public void GetDefeatScore(long playerScore, long rivalScore, int victoryCount, int defeatCount, out long newScore) =>
        newScore = Math.Max(playerScore + Change(scoringFormula.defeat, playerScore, rivalScore, victoryCount), defeatScoreMin);

    public void GetTierUpRewards(out CurrencyExpression[]? rewards) => rewards = tierUpRewards.ToCurrencyExpression();

    public void GetVictoryRewards(long playerScore, long rivalScore, out CurrencyExpression[]? rewards) => rewards = victoryRewards.ToCurrencyExpression();

    public void GetDefeatRewards(long playerScore, long rivalScore, out CurrencyExpression[]? rewards) => rewards = defeatRewards.ToCurrencyExpression();

    /// <summary>-1 when it isn't among the tiers.</summary>
    public int GetIndex() => Array.IndexOf(Tiers, this);

    /// <summary>The one below; itself at the bottom.</summary>
    public ArenaTier GetPrevTier() => GetIndex() is > 0 and var index ? Tiers[index - 1] : this;

    /// <summary>The one above; itself at the top.</summary>
    public ArenaTier GetNextTier() => GetIndex() is >= 0 and var index && index < Tiers.Length - 1 ? Tiers[index + 1] : this;

    private int Change(ArenaTierScoringFormula outcome, long playerScore, long rivalScore, int victoryCount)
    {
        float change = scoringFormula.gameScoreFactors[victoryCount] * (scoringFormula.rankScoreFactor * (rivalScore - playerScore) + outcome.scoreBonusBase);
        return (int)Math.Min(Math.Max(change, outcome.scoreBonusRange[0]), outcome.scoreBonusRange[1]);
    }
}
