/// <summary>
/// Copies reward definitions and builds them from amounts by id. Null input gives null, but an
/// empty list clones to an empty array.
/// </summary>
public static class RewardDefinitionExtensions
{
    public static RewardDefinition? Clone(this RewardDefinition? prototype) => prototype == null ? null : new RewardDefinition(prototype);

    /// <summary>
    /// Null entries stay null and keep their positions.
    /// </summary>
    public static RewardDefinition?[]? Clone(this IReadOnlyList<RewardDefinition?>? rewards) => rewards == null ? null : [.. rewards.Select(static r => r.Clone())];

    /// <summary>Returns null if there are no entries.</summary>
    public static RewardDefinition[]? ToRewardDefinitions(this IReadOnlyDictionary<string, int>? data) =>
        data is { Count: > 0 } ? [.. data.Select(static p => new RewardDefinition(p.Key, p.Value))] : null;
}
