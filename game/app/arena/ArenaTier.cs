using Corvane.Halcyte.Components;

namespace Stellan.Beta;

/// <summary>
/// A range of arena scores: its badge, the lands in which its battles take place, their rewards and their effect on the score.
/// </summary>
public sealed class ArenaTier : AbstractAsset
{
    /// <summary>Effect of one result, victory or defeat, on the score.</summary>
    public sealed class ArenaTierScoringFormula
    {
        /// <summary>Change of the score against a rival who has the same score.</summary>
        [Authored] public int scoreBonusBase;

        /// <summary>Lowest and highest change of the score.</summary>
        [Authored] public int[] scoreBonusRange = [0, 0];
    }

    /// <summary>Effect of a session on the score.</summary>
    public sealed class ArenaTierScoringFormulaBase
    {
        /// <summary>Part of the difference between the rival's and the player's score that is added to the change.</summary>
        [Authored] public float rankScoreFactor;

        /// <summary>Factors of the change by the number of duels won, starting with 0.</summary>
        [Authored] public float[] gameScoreFactors = [];

        /// <summary>Change of the score after a victory.</summary>
        [Authored] public ArenaTierScoringFormula victory = new();

        /// <summary>Change of the score after a defeat.</summary>
        [Authored] public ArenaTierScoringFormula defeat = new();
    }

    /// <summary>Position among the tiers.</summary>
    [Authored] public int level;

    /// <summary>The tier's badge.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Picture behind the badge.</summary>
    [Authored] public Sprite? background;

    /// <summary>Text key of the name.</summary>
    [Authored(Required = true), TextKey] public string nameKey = "";

    /// <summary>The land of each duel, in the order of the duels.</summary>
    [Authored] public ThemeGameObject[] themes = [];

    /// <summary>Lowest and highest score of the tier.</summary>
    [Authored] public long scoreMin, scoreMax;

    /// <summary>Lowest score that a player can have after a defeat.</summary>
    [Authored] public long defeatScoreMin;

    /// <summary>Effect of a session on the score.</summary>
    [Authored] public ArenaTierScoringFormulaBase scoringFormula = new();

    /// <summary>Rewards for reaching the tier.</summary>
    [Authored] public RewardDefinition[] tierUpRewards = [];

    /// <summary>Rewards for a session that was won.</summary>
    [Authored] public RewardDefinition[] victoryRewards = [];

    /// <summary>Rewards for a session that was lost.</summary>
    [Authored] public RewardDefinition[] defeatRewards = [];

    private static ArenaTier[] Tiers => SettingHub.I.arena.tiers;

    public override string ID => nameKey;

    public int Level => level;

    public Sprite? Icon => icon;

    public Sprite? Background => background;

    public string NameKey => nameKey;

    public IReadOnlyList<ThemeGameObject> Themes => themes;

    /// <summary>
    /// Returns the tier of a score: the first tier for scores below 1, and the last one if no tier contains the score. Null if no tiers are
    /// authored.
    /// </summary>
    public static ArenaTier? GetTier(long score) =>
        Tiers.Length == 0 ? null : score < 1 ? Tiers[0] : Array.Find(Tiers, t => t.ValidateScore(score)) ?? Tiers[^1];

    /// <summary>Returns the position of a score within its tier, from 0 to 1.</summary>
    public static float GetScoreNormal(long score) =>
        GetTier(score) is { } tier && tier.scoreMax > tier.scoreMin ? Math.Clamp((score - tier.scoreMin) / (float)(tier.scoreMax - tier.scoreMin), 0, 1) : 0;

    public long GetScoreMin() => scoreMin;

    public long GetScoreMax() => scoreMax;

    public long GetDefeatScoreMin() => defeatScoreMin;

    public bool ValidateScore(long score) => scoreMin <= score && score <= scoreMax;

    public void GetVictoryScore(long playerScore, long rivalScore, int victoryCount, int defeatCount, out long newScore) =>
        newScore = playerScore + Change(scoringFormula.victory, playerScore, rivalScore, victoryCount);

    public void GetDefeatScore(long playerScore, long rivalScore, int victoryCount, int defeatCount, out long newScore) =>
        newScore = Math.Max(playerScore + Change(scoringFormula.defeat, playerScore, rivalScore, victoryCount), defeatScoreMin);

    public void GetTierUpRewards(out CurrencyExpression[]? rewards) => rewards = tierUpRewards.ToCurrencyExpression();

    public void GetVictoryRewards(long playerScore, long rivalScore, out CurrencyExpression[]? rewards) => rewards = victoryRewards.ToCurrencyExpression();

    public void GetDefeatRewards(long playerScore, long rivalScore, out CurrencyExpression[]? rewards) => rewards = defeatRewards.ToCurrencyExpression();

    /// <summary>Returns the tier's index; -1 if the settings don't contain the tier.</summary>
    public int GetIndex() => Array.IndexOf(Tiers, this);

    /// <summary>Returns the tier below; the lowest tier returns itself.</summary>
    public ArenaTier GetPrevTier() => GetIndex() is > 0 and var index ? Tiers[index - 1] : this;

    /// <summary>Returns the tier above; the highest tier returns itself.</summary>
    public ArenaTier GetNextTier() => GetIndex() is >= 0 and var index && index < Tiers.Length - 1 ? Tiers[index + 1] : this;

    private int Change(ArenaTierScoringFormula outcome, long playerScore, long rivalScore, int victoryCount)
    {
        float change = scoringFormula.gameScoreFactors[victoryCount] * (scoringFormula.rankScoreFactor * (rivalScore - playerScore) + outcome.scoreBonusBase);
        return (int)Math.Min(Math.Max(change, outcome.scoreBonusRange[0]), outcome.scoreBonusRange[1]);
    }
}
