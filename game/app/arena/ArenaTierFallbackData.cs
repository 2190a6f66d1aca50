namespace Stellan.Beta;

/// <summary>Where a season's score starts in the next one.</summary>
public sealed class ArenaTierFallbackData
{
    /// <summary>Holds for scores up to this one.</summary>
    [Authored] public long scoreMax;

    /// <summary>The new season's first score.</summary>
    [Authored] public long scoreFallback;

    public bool ContainsScore(long score) => score <= scoreMax;
}
