namespace Stellan.Beta;

/// <summary>Sent when boxes have got stamps.</summary>
public readonly record struct StampProgressEvent(string StampId);

/// <summary>Sent when rewards are about to be given. Their boxes already count as taken.</summary>
public readonly record struct StampConsumeEvent(string StampId);

/// <summary>Sent when the card has moved on to the next sheet, or the last sheet has started again.</summary>
public readonly record struct StampCycleEvent(string StampId);
