namespace Corvane.EngineTools.GameDataSystem;

public static class GamePropertyDataExtensions
{
    public static GamePropertyData? Clone(this GamePropertyData? data) => data == null ? null : new GamePropertyData(data);

    /// <summary>Returns a deep copy of the list; null if it is empty.</summary>
    public static GamePropertyData[]? Clone(this IReadOnlyList<GamePropertyData>? data) =>
        data is not { Count: > 0 } ? null : [.. data.Select(static d => new GamePropertyData(d))];
}
