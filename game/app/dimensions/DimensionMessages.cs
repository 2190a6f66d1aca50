namespace Stellan.Beta;

public readonly record struct DimensionEnter(IWorld parent, int index);
public readonly record struct GameStageDimensionChangeComplete(int dimensionIndex);

/// <summary>Another event's world is shown instead of the running one's; -1: the running one's again.</summary>
public readonly record struct ConsoleDimensionOverride(int dimensionIndex);

/// <summary>The game went on into the next event's time. What begins anew with each event looks at its version.</summary>
public readonly record struct NextEventBegun;
