namespace Stellan.Beta;

/// <summary>Boxes were stamped.</summary>
public readonly record struct StampProgressEvent(string StampId);

/// <summary>Rewards are about to be given. The boxes count as taken.</summary>
public readonly record struct StampConsumeEvent(string StampId);

/// <summary>The card is on its next sheet, or the last one has begun again.</summary>
public readonly record struct StampCycleEvent(string StampId);
