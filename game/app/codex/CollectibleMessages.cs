/*
 * Announces finished raises of a race's entries and changed codex totals.
 */
namespace Stellan.Beta;

public readonly record struct CollectibleCollectionLevelUpComplete(string raceId);
public readonly record struct CollectibleManagerPropertyChanged;
