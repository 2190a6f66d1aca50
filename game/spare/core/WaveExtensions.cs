/// <summary>
/// Copies waves and enemy entries through their copy constructors, which decide how deep each copy
/// goes. Null gives null throughout, and the list versions also turn an empty list into null, so
/// callers must expect null instead of a zero length.
/// </summary>
public static class GameStageLevelWavesExtensions
{
    public static GameStageLevelWaves? Clone(this GameStageLevelWaves? waves) => waves == null ? null : new GameStageLevelWaves(waves);
}

public static class GameStageLevelWaveExtensions
{
    public static GameStageLevelWave? Clone(this GameStageLevelWave? wave) => wave == null ? null : new GameStageLevelWave(wave);

    /// <summary>Returns null if there are no entries.</summary>
    public static GameStageLevelWave[]? Clone(this IReadOnlyList<GameStageLevelWave>? waves) =>
        waves is { Count: > 0 } ? [.. waves.Select(static w => new GameStageLevelWave(w))] : null;
}

/// <summary>
/// The list version uses the single Clone for each entry, so null enemies keep their places.
/// </summary>
public static class EnemyCharacterSpawnDataExtensions
{
    public static EnemyCharacterSpawnData? Clone(this EnemyCharacterSpawnData? character) => character == null ? null : new EnemyCharacterSpawnData(character);

    /// <summary>Returns null if there are no entries.</summary>
    public static EnemyCharacterSpawnData?[]? Clone(this IReadOnlyList<EnemyCharacterSpawnData?>? characters) =>
        characters is { Count: > 0 } ? [.. characters.Select(static c => c.Clone())] : null;
}
