namespace Stellan.Beta;

/// <summary>The score with which players in a range of scores start the next season.</summary>
public sealed class ArenaTierFallbackData
{
    /// <summary>Highest score at the end of a season for which this rule is valid.</summary>
    [Authored] public long scoreMax;

    /// <summary>Score at the start of the next season.</summary>
    [Authored] public long scoreFallback;

    public bool ContainsScore(long score) => score <= scoreMax;

    public long GetScoreFallback() => scoreFallback;
}
