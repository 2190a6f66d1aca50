namespace Stellan.Beta;

public sealed class ArenaTier : EmptyAsset
{
    /// <summary>The tier of a score.</summary>
    public static ArenaTier? GetTier(long score) => null;
}
