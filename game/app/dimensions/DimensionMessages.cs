namespace Stellan.Beta;

public readonly record struct DimensionEnter(IWorld parent, int index);
public readonly record struct GameStageDimensionChangeComplete(int dimensionIndex);

/// <summary>Sent when another event's world replaces that of the running event; -1 if the running event's is shown again.</summary>
public readonly record struct ConsoleDimensionOverride(int dimensionIndex);

/// <summary>Sent when the next event has begun during the game. Features that start anew with each event then check its version.</summary>
public readonly record struct NextEventBegun;
